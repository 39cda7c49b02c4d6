import type { Store } from '@/data/manager/storeTypes';
import type { Task } from '@/data/model';
import type { Id } from '@/data/model/server';
import { cascade } from '@/data/rules/cascade';
import { getLargestEstimate } from '@/data/rules/largestEstimate';
import { hasMoved, type Schedule, scheduleOf } from '@/data/rules/planEdits';
import { computeTimelog } from '@/data/rules/timelogs';
import { getCompletionFromTotals } from '@/data/rules/totals';
import { widenSchedule } from '@/data/rules/widenSchedule';
import { PLANNING_MODES } from '@/data/time';
import { placeByCompletion } from './completion';
import { getProjectWorkHours, getTreeNodesFromTask, readPlan, updateBounds } from './gantt';
import { type CreatedTimelogs, storeMoves } from './moves';
import { updateTaskTimelogTotals } from './totals';

interface TaskChange {
  /** The parts of its plan that are to be different. */
  plan?: Partial<Schedule & Pick<Task, 'isAnchor'>>;
  /** With a plan whose answer may name the task's timelogs. */
  createdTimelogs?: CreatedTimelogs;
  /** The completion that somebody has given it. */
  completion?: number;
  /** Its timelogs are no longer the same. They are stored already. */
  hasNewTimelogs?: boolean;
  /** The estimates over the whole task are no longer the same: one without dates becomes as long as the largest. */
  hasNewEstimate?: boolean;
}

/**
 * The queue of all that can move a task. A change that moves no neighbour in the user's order may do so in another, so
 * what it has written doesn't tell whom it may overtake.
 */
export const planQueue = ({ projectId }: { projectId: Id }) => `plan ${projectId}`;

/**
 * Works out all that follows from a change of a task: its schedule, completion and totals, the moves of the tasks that
 * links tie to it with their timelogs and totals, and everybody's bounds. Without a change, totals and bounds alone.
 */
export function settleTask(store: Store, taskId: Id, change: TaskChange = {}) {
  const getTask = () => store.collections.get('tasks').getEntity(taskId)!;
  const before = getTask();
  if (!before) return;
  const { plan, createdTimelogs, completion, hasNewTimelogs, hasNewEstimate } = change;

  if (completion !== undefined) complete(store, before, completion);
  if (plan) {
    const { start = before.gantt.start, finish = before.gantt.finish, ...fields } = plan;
    replan(store, { ...getTask(), ...fields, gantt: { ...before.gantt, start, finish } }, createdTimelogs);
  }
  if (hasNewEstimate) stretch(store, getTask());
  const isTimeMoved =
    plan && !!before.timelogsIds?.length && hasMoved(scheduleOf(before), scheduleOf(getTask()));
  if (hasNewTimelogs || isTimeMoved) {
    updateTaskTimelogTotals(store, taskId);
    followProgress(store, getTask());
    holdPlannedTime(store, getTask());
  }
  updateTaskTimelogTotals(store, taskId);
  if (!plan && completion === undefined)
    updateBounds(store, before.project, getTreeNodesFromTask(store, before));
}

const getTimelogs = (store: Store, task: Task) =>
  store.collections.get('taskTimelogs').getEntities(task.timelogsIds);

function setCompletion(store: Store, { id, project }: Task, completion: number) {
  placeByCompletion(store.collections, id, project, completion);
  store.collections.get('tasks').setEntity({ id, completion });
}

/** Whoever completes a task says that nothing of it is left to do. */
function complete(store: Store, task: Task, completion: number) {
  if (completion === 100 && task.completion !== 100) {
    const estimates = getTimelogs(store, task).filter(
      ({ periodDate, estimated, remaining }) => !periodDate && (estimated ?? remaining) != null,
    );
    store.collections
      .get('taskTimelogs')
      .setEntities(estimates.map((timelog) => computeTimelog({ ...timelog, remaining: 0 })));
  }
  setCompletion(store, task, completion);
}

/** The time that members have spent and still need tells how far the task is. */
function followProgress(store: Store, task: Task) {
  if (!task.timelogInHours?.isComputedCompletion) return;
  const completion = getCompletionFromTotals(task.timelogInHours);
  if (task.completion === 100 && completion < 100) {
    store.collections.get('tasks').setEntity({ id: task.id, isImportant: false });
  }
  setCompletion(store, task, completion);
}

function stretch(store: Store, task: Task) {
  if (task.planningMode && task.planningMode !== PLANNING_MODES.LENGTH) return;
  const length = getLargestEstimate(getTimelogs(store, task), getProjectWorkHours(store, task.project));
  if (!length) return;
  store.collections.get('tasks').setEntity({ id: task.id, planningMode: PLANNING_MODES.LENGTH, ...length });
}

function holdPlannedTime(store: Store, task: Task) {
  const workHours = getProjectWorkHours(store, task.project);
  if (!workHours) return;
  const isPersonal = store.collections.get('projects').getEntity(task.project)?.isPro === false;
  replan(store, widenSchedule(task, getTimelogs(store, task), workHours, isPersonal));
}

/** Without the project's calendar nothing can be worked out: the task is stored as it is. */
function replan(store: Store, changed: Task, createdTimelogs?: CreatedTimelogs) {
  const tasks = store.collections.get('tasks');
  if (changed.isAnytime && !tasks.getEntity(changed.id)?.isAnytime) unfreezeLinks(store, changed);
  const workHours = getProjectWorkHours(store, changed.project);
  if (!workHours) return tasks.setEntity(changed);
  const connected = getTreeNodesFromTask(store, changed);
  const moved = cascade(readPlan(store, workHours, connected), changed);
  storeMoves(store, workHours, moved, createdTimelogs);
  updateBounds(store, changed.project, connected, [changed.id]);
}

/** A task planned at any time keeps no lags in worked time. */
function unfreezeLinks({ collections }: Store, task: Task) {
  const links = collections.get('links');
  const ofProject = links.getEntities(collections.get('projects').getEntity(task.project)?.linksIds);
  links.setEntities(
    ofProject
      .filter(({ taskFrom, taskTo }) => taskFrom === task.id || taskTo === task.id)
      .map(({ id }) => ({ id, frozenLength: null, frozenUnit: null })),
  );
}
