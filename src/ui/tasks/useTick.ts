import type { Task } from '@/data/model';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import type { TaskHandlers } from './taskRowProps';

const MESSAGE_DELAY = 5000;

/** The tick of a row. The completion of some tasks follows from their timelogs: that takes a question, or more. */
export const useTick = (task: Task, handleCompletionCheck: TaskHandlers['handleCompletionCheck']) => {
  const globalMessage = useGlobalMessage();
  const isCompleted = task.completion === 100;
  const set = (complete: boolean) => handleCompletionCheck(task.project, task.id, complete);

  const tick = () => {
    if (!task.timelog?.isComputedCompletion) {
      set(!isCompleted);
    } else if (isCompleted) {
      const message = t('taskDetailModal.completionNeedToBeManagedOnTimelogsMessage');
      globalMessage.display({ message, autoCloseDelay: MESSAGE_DELAY });
    } else {
      globalMessage.display({
        message: t('globalMessage.completeTaskWithTimelogs'),
        button: { label: t('globalMessage.confirmLabel'), action: () => set(true) },
        autoCloseDelay: MESSAGE_DELAY,
      });
    }
  };
  return { isCompleted, tick };
};
