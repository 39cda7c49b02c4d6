import { endOfMonth } from 'date-fns/endOfMonth';
import { useEffect, useEffectEvent, useState } from 'react';
import type { Day, Id } from '@/data/model/server';
import {
  fetchAccountMembersTimelogsOnDemand,
  type TimelogOnDemand,
} from '@/data/store/accounts/agenda.records';
import { formatDate, getDateObjFromDateString } from '@/data/time';
import { logError } from '@/shell/logError';
import { failureOf, useApiData } from '@/shell/requests';
import { useComeback } from '@/shell/useComeback';

/** Months that the user only passes through are not asked for. */
const PAUSE = 500;

type DatedTimelog = TimelogOnDemand & { date: Date };
type Month = DatedTimelog[] | 'loading' | 'failed' | undefined;

/** A member's timelogs of all projects in the month that begins on a day. Each month is loaded once. */
export const useMonthLoads = (memberId: Id, start: Day) => {
  const { modify } = useApiData({ modifiers: [fetchAccountMembersTimelogsOnDemand], isInBackground: true });
  const [months, setMonths] = useState<Record<Day, Month>>({});
  const month = months[start];

  const load = async () => {
    if (month && month !== 'failed') return;
    const note = (next: Month) => setMonths((known) => ({ ...known, [start]: next }));
    const finish = formatDate(endOfMonth(getDateObjFromDateString(start)!));
    note('loading');
    try {
      const param = { memberIds: [memberId], start, finish, queryView: 'datepicker' };
      const timelogs = await modify('fetchAccountMembersTimelogsOnDemand', param);
      note(timelogs.map((timelog) => ({ ...timelog, date: getDateObjFromDateString(timelog.periodDate)! })));
    } catch (error) {
      note(failureOf(error) === 'aborted' ? undefined : 'failed');
      logError(error);
    }
  };
  const loadShown = useEffectEvent((_: Day) => load());
  useEffect(() => {
    const timer = setTimeout(() => loadShown(start), PAUSE);
    return () => clearTimeout(timer);
  }, [start]);
  useComeback(load);

  const isThere = Array.isArray(month);
  return {
    timelogs: isThere ? month : [],
    load: { status: isThere ? 'there' : (month ?? 'loading'), retry: load },
  } as const;
};
