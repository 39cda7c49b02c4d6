import type { Plan, PlanLink, PlannedTask } from './plan';

/** A task among its neighbours. */
export interface Node<T extends PlannedTask> {
  task: T;
  /** Its place in an order in which links lead forward, except where they run in a circle. */
  index: number;
  predecessors: Edge<T>[];
  successors: Edge<T>[];
}
export interface Edge<T extends PlannedTask> {
  link: PlanLink;
  from: Node<T>;
  to: Node<T>;
}

/** The tasks in the order of their links. Links to tasks that are not given are left out. */
export function linkTasks<T extends PlannedTask>({ tasks, links }: Pick<Plan<T>, 'tasks' | 'links'>) {
  // Tasks and links go by their ids at first, so that nothing depends on the order in which they are given.
  const nodes = new Map<T['id'], Node<T>>();
  for (const task of [...tasks].sort((one, other) => (one.id < other.id ? -1 : 1)))
    nodes.set(task.id, { task, index: nodes.size, predecessors: [], successors: [] });
  for (const link of links) {
    const from = nodes.get(link.taskFrom);
    const to = nodes.get(link.taskTo);
    if (from && to && from !== to) from.successors.push({ link, from, to });
  }
  for (const { successors } of nodes.values()) {
    successors.sort((one, other) => one.to.index - other.to.index);
    for (const edge of successors) edge.to.predecessors.push(edge);
  }
  const ordered = depthFirst([...nodes.values()], ({ successors }) =>
    successors.map(({ to }) => to),
  ).reverse();
  ordered.forEach((node, index) => {
    node.index = index;
  });
  return ordered;
}

/** Each item behind those that it leads to. Without recursion: a chain of tasks may be longer than the phone's stack. */
export function depthFirst<Item>(items: readonly Item[], leadsTo: (item: Item) => readonly Item[]) {
  const entered = new Set<Item>();
  const left = new Set<Item>();
  const path = [...items].reverse();
  for (let item = path.at(-1); item; item = path.at(-1)) {
    if (entered.has(item)) {
      left.add(path.pop()!);
      continue;
    }
    entered.add(item);
    for (const next of leadsTo(item)) if (!entered.has(next)) path.push(next);
  }
  return [...left];
}
