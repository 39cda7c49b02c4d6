import { instant, type State, type Task, type Timelog } from '../state';
import { placeTask } from './taskOrder';

const isEstimate = ({ periodDate, estimated, remaining }: Timelog) =>
  periodDate === null && (estimated !== null || remaining !== null);

/** Whoever estimates the whole task lets its completion follow from the time that is left. */
export const isComputed = (task: Task) => task.timelogs.some(isEstimate);

/** Sets the completion and moves the task between the open and the completed ones of its list. */
export const complete = (state: State, task: Task, completion: number) => {
  const wasCompleted = task.completion === 100;
  const isCompleted = completion === 100;
  task.completion = completion;
  task.lastModifiedCompletion = instant(state);
  if (wasCompleted === isCompleted) return;
  task.completedAt = isCompleted ? instant(state) : null;
  if (isCompleted) for (const timelog of task.timelogs.filter(isEstimate)) timelog.remaining = 0;
  placeTask(state, task, state.tasklists.get(task.tasklist)!);
};
