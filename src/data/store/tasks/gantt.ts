import type { Steps } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Link, Task, TaskGantt, TaskPayload } from '@/data/model';
import type { Id } from '@/data/model/server';
import { updateAnchorBounds } from '@/data/rules/anchorBounds';
import { pushSuccessors } from '@/data/rules/cascade';
import { applyPlanningMode, type Plan } from '@/data/rules/plan';
import { computeTaskBoundariesFromTimelog } from '@/data/rules/timelogBounds';
import type { WorkHours } from '@/data/time';
import { idsOf } from '../idLists';
import { inSteps } from '../inSteps';
import { shareIds } from '../share';
import { storeMoves } from './moves';

const NO_LINKS: TaskGantt['links'] = [];
const NO_IDS: Id[] = [];
const orNone = (ids?: Id[]) => (ids?.length ? shareIds(ids) : NO_IDS);

/** Missing while the project or its calendar is not loaded. */
export const getProjectWorkHours = (store: Store, projectId: Id): WorkHours | undefined =>
  store.collections.get('projects').getEntity(projectId)?.calendar?.workHours;

/**
 * Stores tasks as they come from the service. They keep their bounds until `initAnchors` corrects these: what a load
 * finds unchanged must stay the same record.
 */
export function initSingleGanttTasks(store: Store, tasks: readonly (TaskPayload & Partial<Task>)[]) {
  const stored = store.collections.get('tasks');
  stored.setEntities(
    tasks.map((task) => {
      const known = stored.getEntity(task.id)?.gantt;
      const { start, finish, predecessors, successors, maxStart, minFinish } = task;
      const gantt: TaskGantt = {
        start: (start === undefined ? known?.start : start) ?? null,
        finish: (finish === undefined ? known?.finish : finish) ?? null,
        predecessors: orNone(predecessors ?? known?.predecessors),
        successors: orNone(successors ?? known?.successors),
        links: known?.links ?? NO_LINKS,
        maxTimelogsStart: (maxStart === undefined ? known?.maxTimelogsStart : maxStart) ?? null,
        minTimelogsFinish: (minFinish === undefined ? known?.minTimelogsFinish : minFinish) ?? null,
      };
      return { ...task, gantt: known ? { ...known, ...gantt } : gantt };
    }),
  );
}

/** Takes the tasks out of all links and derives their schedule again. */
export function setSingleGanttTasks(store: Store, projectId: Id, tasks: readonly Task[]) {
  const workHours = getProjectWorkHours(store, projectId);
  const unlinked = tasks.map((task) => {
    const { start, finish, maxTimelogsStart, minTimelogsFinish } = task.gantt;
    const alone = { predecessors: NO_IDS, successors: NO_IDS, links: NO_LINKS };
    return { ...task, gantt: { start, finish, ...alone, maxTimelogsStart, minTimelogsFinish } };
  });
  store.collections
    .get('tasks')
    .setEntities(workHours ? unlinked.map((task) => applyPlanningMode(task, workHours)) : unlinked);
}

const withId = (ids: Id[], id: Id) => (ids.includes(id) ? ids : ids.concat(id));

function withSuccessor(gantt: TaskGantt, { id, taskTo }: Link): TaskGantt {
  const links = gantt.links.some((link) => link.id === id)
    ? gantt.links
    : gantt.links.filter((link) => link.taskTo !== taskTo).concat({ id, taskTo });
  return { ...gantt, successors: withId(gantt.successors, taskTo), links };
}

/** Enters links into the tasks at both ends. */
export function initGanttLinks(store: Store, links: readonly Link[]) {
  const tasks = store.collections.get('tasks');
  const changed = new Map<Id, TaskGantt>();
  const ganttOf = (id: Id) => changed.get(id) ?? tasks.getEntity(id)?.gantt;
  for (const link of links) {
    const { taskFrom, taskTo } = link;
    const from = ganttOf(taskFrom);
    const to = ganttOf(taskTo);
    if (!from || !to) continue;
    changed.set(taskFrom, withSuccessor(from, link));
    changed.set(taskTo, { ...to, predecessors: withId(to.predecessors, taskFrom) });
  }
  tasks.setEntities([...changed].map(([id, gantt]) => ({ id, gantt })));
}

/** Enters the link and pushes the successors that now start too early. */
export function addLinkToGantt(store: Store, projectId: Id, link: Link) {
  initGanttLinks(store, [link]);
  const workHours = getProjectWorkHours(store, projectId);
  const task = store.collections.get('tasks').getEntity(link.taskFrom);
  if (!workHours || !task) return;
  const plan = readPlan(store, workHours, getTreeNodesFromTask(store, task));
  storeMoves(store, workHours, pushSuccessors(plan, task));
}

export function removeLinkFromGantt(store: Store, _projectId: Id, { taskFrom, taskTo }: Link) {
  const tasks = store.collections.get('tasks');
  const from = tasks.getEntity(taskFrom);
  const to = tasks.getEntity(taskTo);
  if (!from || !to) return;
  const successors = from.gantt.successors.filter((id) => id !== taskTo);
  const links = from.gantt.links.filter((link) => link.taskTo !== taskTo);
  const predecessors = to.gantt.predecessors.filter((id) => id !== taskFrom);
  tasks.setEntities([
    { id: taskFrom, gantt: { ...from.gantt, successors, links } },
    { id: taskTo, gantt: { ...to.gantt, predecessors } },
  ]);
}

/** The ids of all tasks that links connect to the task, itself first. */
export function getTreeNodesFromTask(store: Store, task: Pick<Task, 'id'>): Id[] {
  const tasks = store.collections.get('tasks');
  const reached = new Set<Id>();
  const waiting = [task.id];
  for (let id = waiting.pop(); id !== undefined; id = waiting.pop()) {
    const next = reached.has(id) ? undefined : tasks.getEntity(id);
    if (!next) continue;
    reached.add(id);
    const { successors = [], predecessors = [] } = next.gantt ?? {};
    waiting.push(...[...successors, ...predecessors].reverse());
  }
  return [...reached];
}

/** The listed tasks with the links between them. */
export function readPlan(store: Store, workHours: WorkHours, tasksIds: readonly Id[]): Plan<Task> {
  const links = store.collections.get('links');
  const tasks = store.collections
    .get('tasks')
    .getEntities(tasksIds)
    .filter((task) => task.gantt);
  return {
    tasks,
    workHours,
    links: tasks.flatMap(({ id, gantt }) =>
      gantt.successors.map((successor) => ({
        ...links.getEntity(gantt.links.find(({ taskTo }) => taskTo === successor)?.id),
        taskFrom: id,
        taskTo: successor,
      })),
    ),
  };
}

/** Works out again what anchored tasks leave to the listed ones. Gives the ids of those for which that differs. */
export function initAnchors(store: Store, projectId: Id, tasksIds: readonly Id[]) {
  const workHours = getProjectWorkHours(store, projectId);
  if (!workHours) return [];
  const bound = updateAnchorBounds(readPlan(store, workHours, tasksIds));
  store.collections.get('tasks').setEntities(bound.map(({ id, gantt }) => ({ id, gantt })));
  return idsOf(bound);
}

const LOOKS_IN_STEP = 500;

const isBound = ({ isAnchor, gantt }: Task) =>
  isAnchor || !!(gantt?.minStart || gantt?.maxStart || gantt?.minFinish || gantt?.maxFinish);

/** The same for a whole project, one tree of linked tasks in a step. Most have no anchor and had none: they stay. */
export function* initAnchorsInSteps(store: Store, projectId: Id, tasksIds: readonly Id[]): Steps {
  const waiting = new Set<Id>();
  const bound: Task[] = [];
  yield* inSteps(tasksIds, LOOKS_IN_STEP, (some) => {
    for (const id of some) waiting.add(id);
    bound.push(...store.collections.get('tasks').getEntities(some).filter(isBound));
  });
  for (const task of bound) {
    if (!waiting.has(task.id)) continue;
    const tree = getTreeNodesFromTask(store, task).filter((id) => waiting.delete(id));
    initAnchors(store, projectId, tree);
    if (tasksIds.length > LOOKS_IN_STEP) yield;
  }
}

/** `initAnchors` after a change. What planned time asks of a task depends on those bounds, and on the task's own plan. */
export function updateBounds(
  store: Store,
  projectId: Id,
  tasksIds: readonly Id[],
  replanned: readonly Id[] = [],
) {
  const workHours = getProjectWorkHours(store, projectId);
  if (!workHours) return;
  const tasks = store.collections.get('tasks');
  for (const task of tasks.getEntities([...initAnchors(store, projectId, tasksIds), ...replanned])) {
    const timelogs = store.collections.get('taskTimelogs').getEntities(task.timelogsIds);
    const { gantt } = computeTaskBoundariesFromTimelog(task, timelogs, workHours).computedTask;
    tasks.setEntity({ id: task.id, gantt });
  }
}
