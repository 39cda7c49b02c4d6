import { depthFirst, type Edge, type Node } from './graph';
import type { PlannedTask } from './plan';

/** Tasks that frozen links tie together: where one goes, all go. A task without such links is a group of its own. */
export interface Group<T extends PlannedTask> {
  index: number;
  members: Node<T>[];
  /** What its last push came from; each push keeps its own, so that none comes back to one of its causes. */
  cause: Cause<T> | null;
}
export interface Cause<T extends PlannedTask> {
  group: Group<T>;
  by: Cause<T> | null;
}

/** A task planned at any time has no frozen lags. */
export const isFrozen = <T extends PlannedTask>({ link, from, to }: Edge<T>) =>
  link.frozenLength != null && !from.task.isAnytime && !to.task.isAnytime;

/** The group of each task, by its place in the order. */
export function groupByFrozenLinks<T extends PlannedTask>(nodes: readonly Node<T>[]) {
  const groups: Group<T>[] = [];
  for (const first of nodes) {
    if (groups[first.index]) continue;
    const group: Group<T> = { index: first.index, members: [first], cause: null };
    groups[first.index] = group;
    for (const node of group.members) {
      for (const edge of [...node.predecessors, ...node.successors]) {
        const other = edge.from === node ? edge.to : edge.from;
        if (!isFrozen(edge) || groups[other.index]) continue;
        groups[other.index] = group;
        group.members.push(other);
      }
    }
  }
  return groups;
}

/**
 * Each group behind all that can push it. A task between two members of a frozen group both pushes it and is pushed by
 * it: it comes first, since it can be looked at again.
 */
export function inTurns<T extends PlannedTask>(
  groups: readonly Group<T>[],
  pushersOf: (node: Node<T>) => Node<T>[],
) {
  const all = [...new Set(groups)];
  const firstAsked = [...all.filter(isTied), ...all.filter((group) => !isTied(group))];
  return depthFirst(firstAsked, ({ members }) =>
    members.flatMap(pushersOf).map(({ index }) => groups[index]!),
  );
}

export const isTied = <T extends PlannedTask>({ members }: Group<T>) => members.length > 1;

export function isCausedBy<T extends PlannedTask>(cause: Cause<T> | null, group: Group<T>) {
  if (!group.cause) return false;
  for (let earlier = cause; earlier; earlier = earlier.by) if (earlier.group === group) return true;
  return false;
}
