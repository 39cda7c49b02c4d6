import { updateTaskIsAnchor } from '@/data/store/tasks/fields.records';
import { isPlanned } from '@/data/time';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { useApiData } from '@/shell/requests';
import { Checkbox } from '@/ui/toggles/Checkbox';
import { useOpenTask } from '../openTask';
import { Section } from './Section';

export const MilestoneSection = () => {
  const { ofTask, task, editable } = useOpenTask();
  const { run, isConnected } = useApiData({ modifiers: [updateTaskIsAnchor] });
  const globalMessage = useGlobalMessage();
  const label = t('taskDetailModal.whenTab.anchorLabel');
  const hasPlan = isPlanned(task.planningMode);
  return (
    <Section
      label={label}
      aside={
        <Checkbox
          theme="BLUE_SQUARE"
          aria-label={label}
          selected={task.isAnchor}
          disabled={!editable || !isConnected || !hasPlan}
          onPress={({ value: isAnchor }) => run('updateTaskIsAnchor', { ...ofTask, isAnchor })}
          onDisabledPress={
            hasPlan ? undefined : () => globalMessage.say(t('taskDetailModal.whenTab.anchorNotPlanned'))
          }
        />
      }
    />
  );
};
