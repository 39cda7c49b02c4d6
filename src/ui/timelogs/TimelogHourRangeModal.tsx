import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '@/i18n';
import { ThemedButton } from '../buttons/ThemedButton';
import { FormLabel } from '../forms/FormLabel';
import { ModalScreen } from '../modals/ModalScreen';
import { HourPicker } from '../pickers/HourPicker';
import { scaling } from '../theme';
import {
  isBeyondBounds,
  isOutsideOpeningHours,
  type RangeField,
  rangeKeys,
  rangeRules,
  storedRange,
} from './hourRange';
import type { MemberTime } from './memberTime';
import type { RowTimelog } from './timelogFields';

const { moderateScale } = scaling;

interface RangeFormProps extends Omit<MemberTime, 'member'> {
  field: RangeField;
  /** Gets the hours and the amount that they cover. */
  onConfirm: (
    values: Pick<RowTimelog, (typeof rangeKeys)[RangeField]['start' | 'finish' | 'amount']>,
  ) => void;
}

/** It lives as long as the window is open, so that every opening starts from the stored hours. */
const RangeForm = ({ project, task, timelog, field, onConfirm }: RangeFormProps) => {
  const [range, setRange] = useState(() => storedRange(field, timelog));
  const { start, finish } = range;
  const { workHours } = project.calendar;
  const { withStart, withFinish, amountOf } = rangeRules(field, timelog, workHours);
  const keys = rangeKeys[field];

  const picker = (end: 'start' | 'finish', label: string) => (
    <>
      <FormLabel>{label}</FormLabel>
      <HourPicker
        clearable
        placeholder={label}
        offset={range[end]}
        isEndHour={end === 'finish'}
        optionIsDisabled={(option) => isBeyondBounds(task, option)}
        optionIsHighlighted={(option) => project.isPro && isOutsideOpeningHours(task, workHours, option)}
        onHourChange={(offset) => setRange((end === 'start' ? withStart : withFinish)(range, offset))}
        onClear={() => setRange({ ...range, [end]: undefined })}
      />
    </>
  );
  return (
    <>
      {picker('start', t('taskDetailModal.whoTab.timelogOffset.startHourPlaceholder'))}
      {picker('finish', t('taskDetailModal.whoTab.timelogOffset.endHourPlaceholder'))}
      <ThemedButton
        title={t('confirmModal.confirmLabel')}
        width="50%"
        disabled={start === undefined || finish === undefined}
        onPress={() =>
          onConfirm({ [keys.amount]: amountOf(start!, finish!), [keys.start]: start, [keys.finish]: finish })
        }
        style={styles.confirm}
      />
    </>
  );
};

interface TimelogHourRangeModalProps extends RangeFormProps {
  isOpen: boolean;
  onClose: () => void;
}

/** Takes the time of a day as hours from and to. */
export const TimelogHourRangeModal = ({
  isOpen,
  onClose,
  onConfirm,
  ...form
}: TimelogHourRangeModalProps) => (
  <ModalScreen
    isVisible={isOpen}
    animationType="slide"
    title={t('timelogInputs.periodButtonLabel')}
    closeIcon="arrow-back"
    onClose={onClose}
    contentStyle={styles.content}
  >
    <RangeForm
      {...form}
      onConfirm={(values) => {
        if (isOpen) onConfirm(values);
        onClose();
      }}
    />
  </ModalScreen>
);

const styles = StyleSheet.create({
  content: { padding: moderateScale(20), gap: moderateScale(5) },
  confirm: { marginTop: moderateScale(30) },
});
