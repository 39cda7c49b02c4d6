import type { StyleProp, ViewStyle } from 'react-native';
import type { Id } from '@/data/model/server';
import { createAction } from '@/data/store/tasks/actions.records';
import { t } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { SubmitBar } from '@/ui/forms/SubmitBar';
import { useTaskFrame } from '../openTask';

interface AddActionFieldProps {
  /** Who is in charge of the new action, by the id that requests name. */
  memberId?: Id;
  /** The list locks its rows while the field has the focus. */
  setDisableTouching: (isLocked: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

export const AddActionField = ({ memberId, setDisableTouching, style }: AddActionFieldProps) => {
  const { ofTask } = useTaskFrame();
  const { run, isConnected } = useApiData({ modifiers: [createAction] });
  return (
    <SubmitBar
      icon="send"
      placeholder={t('taskDetailModal.whoTab.addActionPlaceholder')}
      keptAs={`new action ${ofTask.taskId} ${memberId}`}
      disabled={!isConnected}
      onFocusChange={setDisableTouching}
      onSubmit={(name) => run('createAction', { ...ofTask, name, memberId })}
      style={style}
    />
  );
};
