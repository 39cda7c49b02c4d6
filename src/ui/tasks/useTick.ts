import type { Task } from '@/data/model';
import type { TaskHandlers } from './taskRowProps';
import { useCompletionRule } from './useCompletionRule';

/** How long rows keep their places after the last tick: none moves away under a finger that ticks one after the other. */
export const TICKED_STAY = 450;

/** The tick of a row. */
export const useTick = (task: Task, handleCompletionCheck: TaskHandlers['handleCompletionCheck']) => {
  const isCompleted = task.completion === 100;
  const setCompletion = useCompletionRule(task, (completion) =>
    handleCompletionCheck(task.project, task.id, completion === 100),
  );
  return { isCompleted, tick: () => setCompletion(isCompleted ? 0 : 100) };
};
