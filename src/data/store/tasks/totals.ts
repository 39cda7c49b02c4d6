import type { Store } from '@/data/manager/storeTypes';
import type { Task } from '@/data/model';

type Id = Task['id'];

const notBuilt = (): never => {
  throw new Error('Not built yet');
};

/** Works out the sums of a task's timelogs. */
export const updateTaskTimelogTotals = (_store: Store, _taskId: Id): void => notBuilt();

/** After a change of timelogs: totals, schedule and completion of the task, and what follows for its neighbours. */
export const updateTaskFromMemberTimelogs = (_store: Store, _taskId: Id): void => notBuilt();

/** An unplanned task becomes as long as its largest estimate. */
export const updateTaskDurationFromGlobalTimelog = (_store: Store, _taskId: Id): void => notBuilt();
