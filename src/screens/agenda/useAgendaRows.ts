import { useDeferredValue, useMemo, useState } from 'react';
import { getOriginal } from '@/data/manager/tracking';
import type { Id } from '@/data/model/server';
import { useSelector } from '@/shell/requests';
import { type AgendaRow, createMonth, type Display, getAgenda } from './agendaRows';
import { countFrom, type Month } from './months';

/** The list grows by so many months, as soon as fewer than half of them are left at an end. */
const RESERVE = 12;

/**
 * All rows of the list. Only the months around the user follow the store. The others keep the rows that they had, so
 * that nothing moves when they are left and a year costs little more than a month.
 */
export const useAgendaRows = (memberId: Id, month: Month, display: Display) => {
  const [{ first, last }, setEnds] = useState({ first: month - RESERVE, last: month + RESERVE });
  if (month - first < RESERVE / 2) setEnds({ first: month - RESERVE, last });
  else if (last - month < RESERVE / 2) setEnds({ first, last: month + RESERVE });

  // Thousands of records: the whole of them counts as read, and the answer that brings them needn't wait for the rows.
  const selected = useSelector(getAgenda({ memberId }));
  const tasks = useDeferredValue(getOriginal(selected.tasks));
  const projects = useDeferredValue(selected.projects);
  const { memberWorkHours } = selected;

  const [months] = useState(() => new Map<Month, ReturnType<typeof createMonth>>());
  return useMemo(() => {
    const rowsOf = (shown: Month) => {
      const known = months.get(shown) ?? createMonth(shown);
      months.set(shown, known);
      if (Math.abs(shown - month) <= 1) known.follow({ tasks, projects, memberWorkHours, display });
      return known.getRows();
    };
    return ([] as AgendaRow[]).concat(...countFrom(first, last).map(rowsOf));
  }, [months, first, last, month, tasks, projects, memberWorkHours, display]);
};
