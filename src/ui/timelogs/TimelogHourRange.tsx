import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { updateTimelog } from '@/data/store/tasks/timelogs.records';
import { t } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { Text } from '../basics/Text';
import { IconButton } from '../buttons/IconButton';
import { hourLabel } from '../pickers/hourLabel';
import { fontSizes, TOUCH_SIZE } from '../theme';
import { type RangeField, rangeKeys, storedRange } from './hourRange';
import { type MemberTime, ownerOf } from './memberTime';
import { TimelogHourRangeModal } from './TimelogHourRangeModal';
import { fieldLabels } from './timelogFields';

interface TimelogHourRangeProps extends MemberTime {
  field: RangeField;
  cannotEdit: boolean;
}

/** The hours in which the planned or the achieved time of a day lies. */
export const TimelogHourRange = ({ cannotEdit, ...time }: TimelogHourRangeProps) => {
  const { field, timelog } = time;
  const { run } = useApiData({ modifiers: [updateTimelog] });
  const [isOpen, setOpen] = useState(false);
  const { start, finish } = storedRange(field, timelog);
  const keys = rangeKeys[field];
  const ofTimelog = { ...ownerOf(time), timelogId: timelog.id! };
  const label = t(fieldLabels[field]);

  return (
    <View style={styles.row}>
      {start !== undefined && (
        <View>
          <Hour offset={start} />
          {finish !== undefined && <Hour offset={finish} />}
        </View>
      )}
      {!cannotEdit && start !== undefined && (
        <IconButton
          iconDef="close"
          aria-label={`${t('taskDetailModal.whoTab.timelogOffset.removalLabel')}, ${label}`}
          theme="BLACK_NO_BORDER"
          size="S"
          style={styles.button}
          onPress={() => run('updateTimelog', { ...ofTimelog, [keys.start]: null, [keys.finish]: null })}
        />
      )}
      {!cannotEdit && (
        <IconButton
          iconDef="schedule"
          aria-label={`${t('timelogInputs.periodButtonLabel')}, ${label}`}
          theme="BLACK_NO_BORDER"
          style={styles.button}
          onPress={() => setOpen(true)}
        />
      )}
      <TimelogHourRangeModal
        {...time}
        isOpen={isOpen}
        onClose={() => setOpen(false)}
        onConfirm={(values) => run('updateTimelog', { ...ofTimelog, ...values })}
      />
    </View>
  );
};

const Hour = ({ offset }: { offset: number }) => (
  <Text maxFontSizeMultiplier={1.3} style={styles.hour}>
    {hourLabel(offset)}
  </Text>
);

const styles = StyleSheet.create({
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  // Side by side, neither can reach beyond its box. A narrow phone takes some of it back.
  button: { width: TOUCH_SIZE, flexShrink: 1, justifyContent: 'center' },
  hour: { fontSize: fontSizes.LXL, textAlign: 'right' },
});
