import { compareTimeslots } from '@/data/time';
import { pushSuccessors } from './cascade';
import { type Edge, linkTasks } from './graph';
import { isFrozen } from './groups';
import { startAfter } from './lags';
import type { Plan, PlannedTask } from './plan';

/** On a new calendar tasks end at other times: makes all links hold again, and gives the tasks that move for it. */
export function restoreLinks<T extends PlannedTask>(plan: Plan<T>): T[] {
  const nodes = linkTasks(plan).filter((node) => node.predecessors.length + node.successors.length > 0);
  const moved = new Map<T['id'], T>();
  const now = ({ task }: { task: T }) => moved.get(task.id) ?? task;
  const isBroken = (edge: Edge<T>) => {
    const { finish } = now(edge.from).gantt;
    const next = now(edge.to);
    if (!finish) return false;
    if (!isFrozen(edge)) return compareTimeslots(finish, next.gantt.start) > 0;
    return compareTimeslots(startAfter(edge.link, finish, next, plan.workHours), next.gantt.start) !== 0;
  };
  for (const node of nodes) {
    if (!node.successors.some(isBroken)) continue;
    for (const task of pushSuccessors({ ...plan, tasks: nodes.map(now) }, now(node)))
      moved.set(task.id, task);
  }
  return [...moved.values()];
}
