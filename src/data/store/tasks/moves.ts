import type { Store } from '@/data/manager/storeTypes';
import type { Task, Timelog } from '@/data/model';
import { shiftTimelogs } from '@/data/rules/timelogShift';
import { getTaskTotals } from '@/data/rules/totals';
import type { WorkHours } from '@/data/time';
import { idsOf } from '../idLists';
import { newTemporaryId } from './temporaryIds';

/** The timelogs that the answer to a plan names. */
export type CreatedTimelogs = readonly Timelog[] | 'awaited';

/**
 * Stores tasks with their new plans and totals; the time planned on their periods moves along.
 * `created` are the timelogs that the service has made for the first of them. It does not tell those of the others.
 */
export function storeMoves(
  store: Store,
  workHours: WorkHours,
  tasks: readonly Task[],
  created?: CreatedTimelogs,
) {
  const storedTasks = store.collections.get('tasks');
  const storedTimelogs = store.collections.get('taskTimelogs');
  const timelogs: Timelog[] = [];
  // A day keeps its id when the change runs again, although a load may have brought other days since.
  const stem = store.once(newTemporaryId);
  const moved = tasks.map((task, index) => {
    const before = storedTasks.getEntity(task.id);
    const own = storedTimelogs.getEntities(task.timelogsIds);
    const shifted =
      before &&
      shiftTimelogs({
        before,
        after: task,
        timelogs: own,
        workHours,
        newId: ({ memberId, periodType, periodDate }) => {
          // Requests name such a timelog by its day.
          const unnamed = { id: `${stem} ${task.id} ${memberId} ${periodType} ${periodDate}` };
          if (index > 0 || !created) return unnamed.id;
          if (created === 'awaited') return store.newId(newTemporaryId);
          const same = created.find((one) => one.memberId === memberId && one.periodDate === periodDate);
          return store.newId(newTemporaryId, same ?? unnamed);
        },
      });
    if (!shifted) return { ...task, ...getTaskTotals(task, own, workHours) };
    timelogs.push(...shifted.timelogs);
    const totals = getTaskTotals(shifted.task, shifted.timelogs, workHours);
    return { ...shifted.task, ...totals, timelogsIds: idsOf(shifted.timelogs) };
  });
  storedTimelogs.setEntities(timelogs);
  storedTasks.setEntities(moved);
}
