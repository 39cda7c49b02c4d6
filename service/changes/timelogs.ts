import { getCompletionFromTotals, getLargestEstimate, getTaskTotals, widenSchedule } from '@/data/rules';
import { PLANNING_MODES } from '@/data/time';
import type { Project, State, Task } from '../state';
import { workHoursOf } from './plans';
import { planAround, replan } from './schedule';
import { setCompletion } from './taskCompletion';

/** After a change of timelogs: the schedule holds the time planned, the completion follows from the time left. */
export const settleTimelogs = (state: State, project: Project, task: Task) => {
  const { tasks, workHours } = planAround(state, project, task);
  const planned = tasks[0]!;
  const { timelogInHours } = getTaskTotals({ ...planned, timeUnit: task.timeUnit }, task.timelogs, workHours);
  const wider = widenSchedule(planned, task.timelogs, workHours, !project.isPro);
  replan(state, project, task, { ...wider, ...wider.gantt });
  if (!timelogInHours.isComputedCompletion) return;
  const completion = getCompletionFromTotals(timelogInHours);
  if (task.completion === 100 && completion < 100) task.isImportant = false;
  setCompletion(state, task, completion);
};

/** An unplanned task becomes as long as its largest estimate. */
export const stretch = (project: Project, task: Task) => {
  if (task.planningMode !== null && task.planningMode !== PLANNING_MODES.LENGTH) return;
  const length = getLargestEstimate(task.timelogs, workHoursOf(project));
  if (length) Object.assign(task, { planningMode: PLANNING_MODES.LENGTH, ...length });
};
