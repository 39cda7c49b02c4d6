import { getLargestEstimate } from '@/data/rules/largestEstimate';
import { hasMoved } from '@/data/rules/planEdits';
import { getCompletionFromTotals, getTaskTotals } from '@/data/rules/totals';
import { widenSchedule } from '@/data/rules/widenSchedule';
import { PLANNING_MODES } from '@/data/time';
import type { Project, State, Task } from '../state';
import { workHoursOf } from './plans';
import { planAround, type Replanned, replan, scheduled } from './schedule';
import { setCompletion } from './taskCompletion';

/** Where members have estimated the whole task, its completion follows from the time that is left. */
export const followProgress = (state: State, project: Project, task: Task) => {
  const { timelogInHours } = getTaskTotals(scheduled(task.id, task), task.timelogs, workHoursOf(project));
  if (!timelogInHours.isComputedCompletion) return;
  const completion = getCompletionFromTotals(timelogInHours);
  if (task.completion === 100 && completion < 100) task.isImportant = false;
  setCompletion(state, task, completion);
};

/** After a change of timelogs: the completion follows them, and the schedule holds the time planned. */
export const settleTimelogs = (state: State, project: Project, task: Task) => {
  followProgress(state, project, task);
  const { tasks, workHours } = planAround(state, project, task);
  const wider = widenSchedule(tasks[0]!, task.timelogs, workHours, !project.isPro);
  replan(state, project, task, { ...wider, ...wider.gantt });
};

/** Somebody has changed the plan: the task may no longer hold its timelogs. */
export const changePlan = (state: State, project: Project, task: Task, changes: Partial<Replanned>) => {
  const before = { ...task };
  replan(state, project, task, { ...task, ...changes });
  if (task.timelogs.length > 0 && hasMoved(before, task)) settleTimelogs(state, project, task);
};

/** An unplanned task becomes as long as its largest estimate. */
export const stretch = (project: Project, task: Task) => {
  if (task.planningMode !== null && task.planningMode !== PLANNING_MODES.LENGTH) return;
  const length = getLargestEstimate(task.timelogs, workHoursOf(project));
  if (length) Object.assign(task, { planningMode: PLANNING_MODES.LENGTH, ...length });
};
