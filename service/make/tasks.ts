import type * as Server from '@/data/model/server';
import { instant, newId, type State, type Task, type Tasklist, type Timelog } from '../state';

/** A task, last of its kind in its list: among the important, the other open or the completed ones. */
export const addTask = (
  state: State,
  tasklist: Tasklist,
  given: Partial<Omit<Task, 'project' | 'tasklist'>> & { name: string; createdBy: Server.Id },
): Task => {
  const project = state.projects.get(tasklist.project)!;
  project.lastNumber += 1;
  const at = given.createdAt ?? instant(state);
  const task: Task = {
    id: newId(state, 'task'),
    project: project.id,
    tasklist: tasklist.id,
    number: project.lastNumber,
    description: '',
    completion: 0,
    isImportant: false,
    isConfidential: false,
    isAnchor: false,
    isMilestone: false,
    completedAt: given.completion === 100 ? at : null,
    planningMode: null,
    isAnytime: null,
    length: null,
    unit: null,
    start: null,
    finish: null,
    reminderOffset: null,
    reminderDate: null,
    recurringRule: null,
    recurringTask: null,
    recurringInstanceId: null,
    createdAt: at,
    lastModified: at,
    lastModifiedCompletion: null,
    lastModifiedActions: null,
    lastModifiedTimelog: null,
    lastModifiedAttachments: null,
    lastModifiedComments: null,
    lastSeen: {},
    reminders: {},
    members: [],
    labels: [],
    timelogs: [],
    comments: [],
    actions: [],
    attachments: [],
    meeting: null,
    customValues: [],
    timeUnit: null,
    globalEstimation: null,
    estimated: null,
    achieved: null,
    remaining: null,
    pricing: noTaskPricing,
    ...given,
  };
  state.tasks.set(task.id, task);
  if (task.completion === 100) tasklist.completed.push(task.id);
  else if (task.isImportant) tasklist.open.splice(importantCount(state, tasklist), 0, task.id);
  else tasklist.open.push(task.id);
  tasklist.gantt.push(task.id);
  project.gantt.push(task.id);
  return task;
};

const noTaskPricing: Server.TaskPricing = {
  initialRevenue: null,
  initialFixedRevenue: null,
  initialCost: null,
  initialFixedCost: null,
  plannedRevenue: null,
  plannedFixedRevenue: null,
  plannedCost: null,
  plannedFixedCost: null,
  achievedRevenue: null,
  achievedFixedRevenue: null,
  achievedCost: null,
  achievedFixedCost: null,
};

/** How many important tasks stand on top of a list. */
export const importantCount = (state: State, tasklist: Tasklist): number => {
  const first = tasklist.open.findIndex((id) => !state.tasks.get(id)?.isImportant);
  return first < 0 ? tasklist.open.length : first;
};

/** A member's time on a task; in one period when it is given one, else over the whole task. */
export const addTimelog = (
  state: State,
  task: Task,
  given: Partial<Timelog> & { memberId: Server.Id },
): Timelog => {
  const timelog: Timelog = {
    id: newId(state, 'timelog'),
    periodType: given.periodDate ? 'd' : null,
    periodDate: null,
    unit: 'h',
    estimated: null,
    achieved: null,
    remaining: null,
    startOffset: null,
    finishOffset: null,
    achievedStartOffset: null,
    achievedFinishOffset: null,
    pricing: null,
    imputation: '',
    customValues: [],
    estimatedOccupation: null,
    achievedOccupation: null,
    ...given,
  };
  task.timelogs.push(timelog);
  return timelog;
};
