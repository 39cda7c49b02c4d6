import type { Task } from '@/data/model';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';

/** Saves a new completion. That of some tasks follows from their timelogs: they can only be finished, after a question. */
export const useCompletionRule = (task: Task, save: (completion: number) => void) => {
  const globalMessage = useGlobalMessage();
  return (completion: number) => {
    if (completion === task.completion) return;
    if (!task.timelog?.isComputedCompletion) {
      save(completion);
    } else if (completion === 100) {
      globalMessage.say(t('globalMessage.completeTaskWithTimelogs'), {
        button: { label: t('globalMessage.confirmLabel'), action: () => save(100) },
      });
    } else {
      globalMessage.say(t('taskDetailModal.completionNeedToBeManagedOnTimelogsMessage'));
    }
  };
};
