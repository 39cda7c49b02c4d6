import { View } from 'react-native';
import { COMPLETION_CHECKBOX_SIZE, CompletionCheckbox } from './CompletionCheckbox';
import type { ShownTask } from './rowTask';
import type { TaskRowProps } from './taskRowProps';
import { useTick } from './useTick';

type TaskTickProps = Pick<TaskRowProps, 'isEditable' | 'handleCompletionCheck'> & {
  task: ShownTask;
};

/** Completes a task. Those who may not do that see the same room left empty, so that rows stay in line. */
export const TaskTick = ({ task, isEditable, handleCompletionCheck }: TaskTickProps) => {
  const { isCompleted, tick } = useTick(task, handleCompletionCheck);
  if (!isEditable) return <View style={{ width: COMPLETION_CHECKBOX_SIZE }} />;
  return <CompletionCheckbox aria-label={task.name ?? ''} selected={isCompleted} onPress={tick} />;
};
