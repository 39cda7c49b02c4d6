import { instant, type State, type Task, type Timelog } from '../state';
import { placeTask } from './taskOrder';

const isEstimate = ({ periodDate, estimated, remaining }: Timelog) =>
  periodDate === null && (estimated !== null || remaining !== null);

/** Whoever estimates the whole task lets its completion follow from the time that is left. */
export const isComputed = (task: Task) => task.timelogs.some(isEstimate);

/** Sets the completion and moves the task between the open and the completed ones of its list. */
export const setCompletion = (state: State, task: Task, completion: number) => {
  const wasCompleted = task.completion === 100;
  const isCompleted = completion === 100;
  if (task.completion !== completion) task.lastModifiedCompletion = instant(state);
  task.completion = completion;
  if (wasCompleted === isCompleted) return;
  task.completedAt = isCompleted ? instant(state) : null;
  placeTask(state, task, state.tasklists.get(task.tasklist)!);
};

/** Whoever ticks off a task says that nothing of it is left. */
export const complete = (state: State, task: Task, completion: number) => {
  if (completion === 100 && task.completion !== 100) {
    for (const timelog of task.timelogs.filter(isEstimate)) timelog.remaining = 0;
  }
  setCompletion(state, task, completion);
};
