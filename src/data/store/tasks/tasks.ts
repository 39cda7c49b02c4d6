import type { Store } from '@/data/manager/storeTypes';
import type { Label, Member, Task, TaskPayload } from '@/data/model';
import type { MaybeTimeslot } from '@/data/time';

export interface AssignedMember extends Member {
  isUser: boolean;
  isAccountMember: boolean;
}
export interface TaskWithRelatedEntities extends Task {
  assignedMembers: AssignedMember[];
  labels: Label[];
}

const notBuilt = (): never => {
  throw new Error('Not built yet');
};

/** Spreads tasks of the service over the collections. Links and bounds follow with `initGanttLinks`, `initAnchors`. */
export const setTasks = (_store: Store, _payloads: readonly TaskPayload[]): void => notBuilt();

export const getTaskWithRelatedEntities = (_store: Store, _task: Task): TaskWithRelatedEntities => notBuilt();

/** Whether a schedule falls outside worked time; null while nothing is planned. */
export const getNewIsAnytime = (
  _store: Store,
  _projectId: Task['project'],
  _schedule: { planningMode: Task['planningMode']; start?: MaybeTimeslot; finish?: MaybeTimeslot },
): boolean | null => notBuilt();
