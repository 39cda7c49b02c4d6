import type { Edge, Node } from './graph';
import type { PlannedTask } from './plan';

/** Tasks that frozen links tie together: where one goes, all go. */
export interface Group {
  placements: number;
  /** What its last push came from; each push keeps its own, so that none comes back to one of its causes. */
  cause: Cause | null;
}
export interface Cause {
  group: Group;
  by: Cause | null;
}

/** A task planned at any time has no frozen lags. */
export const isFrozen = <T extends PlannedTask>({ link, from, to }: Edge<T>) =>
  link.frozenLength != null && !from.task.isAnytime && !to.task.isAnytime;

/** The group of each task, by its place in the order. */
export function groupByFrozenLinks<T extends PlannedTask>(nodes: readonly Node<T>[]) {
  const groups: Group[] = [];
  for (const first of nodes) {
    if (groups[first.index]) continue;
    const group: Group = { placements: 0, cause: null };
    const members = [first];
    groups[first.index] = group;
    for (const node of members) {
      for (const edge of [...node.predecessors, ...node.successors]) {
        const other = edge.from === node ? edge.to : edge.from;
        if (!isFrozen(edge) || groups[other.index]) continue;
        groups[other.index] = group;
        members.push(other);
      }
    }
  }
  return groups;
}

export function isCausedBy(cause: Cause | null, group: Group) {
  if (!group.cause) return false;
  for (let earlier = cause; earlier; earlier = earlier.by) if (earlier.group === group) return true;
  return false;
}
