/*
 * Answers with the statistics for a range of days, either the whole set or a single one, after
 * checking the range and period in the address.
 */
import { type Range, statisticAnswers } from '../answers/statistics';
import { daysBetween } from '../calendarDays';
import { day, needed, oneOf } from '../http/body';
import { found, malformed } from '../http/refusals';
import { type Signed, signed } from '../http/requests';

/**
 * Ten times 365 days plus three leap days, so any ten calendar years fit.
 */
const TEN_YEARS = 3_653;
const period = oneOf(0, 1, 2);

const rangeOf = ({ query }: Signed): Range => {
  const [start, finish] = [
    day(needed(query.start, 'start'), 'start'),
    day(needed(query.finish, 'finish'), 'finish'),
  ];
  if (daysBetween(start, finish) > TEN_YEARS) throw malformed('the range is too long');
  // Query values are texts, so "1" becomes 1 before it is compared. A missing period counts as 0,
  // and a text that is no number becomes NaN, which equals none of the three.
  return { start, finish, period: period(Number(query.period_type ?? 0), 'period_type') };
};

export const statisticRequests = [
  signed('GET me/statistics/', (ask) => ({ result: statisticAnswers(ask, rangeOf(ask)) })),

  signed('GET me/statistics/:statistic/', (ask) => ({
    result: found(statisticAnswers(ask, rangeOf(ask), ask.path.statistic)[0]),
  })),
];
