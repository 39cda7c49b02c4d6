import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { Icon } from '../basics/Icon';
import { Touchable } from '../basics/Touchable';
import { CV_UI_COLORS, scaling } from '../theme';
import type { ShownTask } from './rowTask';
import { CARD_RADIUS } from './sizes';
import type { TaskHandlers } from './taskRowProps';

const { moderateScale } = scaling;
const { EMPHASIS, GREY_84, GREY_90, WHITE } = CV_UI_COLORS;

interface ImportantToggleProps extends Pick<TaskHandlers, 'onIsImportantTaskToggle'> {
  task: ShownTask;
  disabled: boolean;
}

export const ImportantToggle = ({ task, disabled, onIsImportantTaskToggle }: ImportantToggleProps) => {
  const { isImportant } = task;
  const toggle = () =>
    onIsImportantTaskToggle({ projectId: task.project, taskId: task.id, isImportant: !isImportant });
  return (
    <Touchable
      role="switch"
      aria-label={t('accessibility.importantLabel', { name: task.name ?? '' })}
      aria-checked={isImportant}
      needsConnection
      disabled={disabled}
      style={[styles.toggle, isImportant && styles.important]}
      onPress={toggle}
    >
      <Icon name="arrow-upward" size={moderateScale(20)} color={isImportant ? WHITE : GREY_90} />
    </Touchable>
  );
};

const styles = StyleSheet.create({
  // Its card cuts nothing off, so that a finger reaches it from the margin too.
  toggle: {
    justifyContent: 'center',
    borderTopLeftRadius: CARD_RADIUS,
    borderBottomLeftRadius: CARD_RADIUS,
    borderRightWidth: 1,
    borderRightColor: GREY_84,
  },
  important: { backgroundColor: EMPHASIS, borderRightColor: EMPHASIS },
});
