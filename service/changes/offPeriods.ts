import type * as Server from '@/data/model/server';
import { compareTimeslots } from '@/data/time';
import { needed, read, text, timeslot } from '../http/body';
import { forbidden, found, wrong } from '../http/refusals';
import { texts } from '../http/texts';
import { type Member, newId, type State } from '../state';

/** Whose calendar counts for a member: a user's time is one, whichever account writes it off. */
const keeperOf = (state: State, member: Member): Member =>
  member.user === null ? member : state.members.get(state.users.get(member.user)!.member)!;

const readPeriod = (body: unknown, known?: Server.OffPeriod) => {
  const given = { ...known, ...read(body, { start: timeslot, finish: timeslot, description: text }) };
  const start = needed(given.start, 'start');
  const finish = needed(given.finish, 'finish');
  if (compareTimeslots(finish, start) <= 0) throw wrong(texts.finishBeforeStart);
  return { start, finish, description: given.description ?? '' };
};

/** What somebody else has decided or another calendar says stays. */
const ownPeriod = (keeper: Member, id: Server.Id) => {
  const period = found(keeper.offDays.find((candidate) => candidate.id === id));
  if (period.category !== 0) throw forbidden();
  return period;
};

export const addOffPeriod = (state: State, member: Member, body: unknown): Server.OffPeriod => {
  const period: Server.OffPeriod = {
    ...readPeriod(body),
    id: newId(state, 'offperiod'),
    category: 0,
    status: 1,
  };
  keeperOf(state, member).offDays.push(period);
  return period;
};

export const changeOffPeriod = (
  state: State,
  member: Member,
  id: Server.Id,
  body: unknown,
): Server.OffPeriod => {
  const period = ownPeriod(keeperOf(state, member), id);
  return Object.assign(period, readPeriod(body, period));
};

export const removeOffPeriod = (state: State, member: Member, id: Server.Id) => {
  const keeper = keeperOf(state, member);
  const period = ownPeriod(keeper, id);
  keeper.offDays = keeper.offDays.filter((candidate) => candidate !== period);
};
