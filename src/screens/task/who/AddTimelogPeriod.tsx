import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Day, TimeUnit } from '@/data/model/server';
import { createTimelog } from '@/data/store/tasks/timelogs.records';
import { t, useLanguage } from '@/i18n';
import { combobox } from '@/platform/names';
import { useApiData } from '@/shell/requests';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { IconButton } from '@/ui/buttons/IconButton';
import { PickerCard } from '@/ui/pickers/PickerCard';
import { CV_UI_COLORS, fontSizes, scaling, TOUCH_SIZE } from '@/ui/theme';
import { useTaskFrame } from '../openTask';
import type { Assignee } from './assignees';
import { LoadCalendar } from './LoadCalendar';
import { MARGIN } from './layout';
import { groupingLabels, type PeriodGrouping } from './periods';
import { SelectPeriodModal } from './SelectPeriodModal';

const { moderateScale, withText } = scaling;
const { COMPLEMENTARY, EMPHASIS } = CV_UI_COLORS;
const GROUPINGS = Object.keys(groupingLabels) as PeriodGrouping[];

export const ADD_PERIOD_HEIGHT = withText(moderateScale(60));

interface AddTimelogPeriodProps {
  member: Assignee;
  unit: TimeUnit;
  groupBy: PeriodGrouping;
  onGroupBy: (groupBy: PeriodGrouping) => void;
}

/** Adds a period to a member's time, and says how long the periods of the list are. */
export const AddTimelogPeriod = memo(({ member, unit, groupBy, onGroupBy }: AddTimelogPeriodProps) => {
  useLanguage();
  const { ofTask } = useTaskFrame();
  const { run, isConnected } = useApiData({ modifiers: [createTimelog] });
  const [shown, setShown] = useState<'period' | 'grouping'>();
  const close = () => setShown(undefined);
  const isAdding = shown === 'period';
  const addLabel = t('taskDetailModal.whoTab.addTimelogBtnLabel');
  const groupingLabel = t('accessibility.periodTypeLabel');

  const isBlocked = (day: Day) => member.shownTimelogs.some(({ periodDate }) => periodDate === day);
  // The service knows days only: a week or a month begins with an empty first one.
  const add = (periodDate: Day) => {
    const memberId = getUserMemberIdIfExisting(member);
    if (isAdding) run('createTimelog', { ...ofTask, memberId, periodType: 'd', periodDate, unit });
    close();
  };

  return (
    <View style={styles.row}>
      <IconButton
        iconDef="schedule"
        label={addLabel}
        disabled={!isConnected}
        onPress={() => setShown('period')}
        style={styles.add}
      />
      <Touchable
        {...combobox(t(groupingLabels[groupBy]))}
        aria-label={groupingLabel}
        aria-expanded={shown === 'grouping'}
        style={styles.grouping}
        onPress={() => setShown('grouping')}
      >
        <Text maxFontSizeMultiplier={1.3} style={styles.groupingText}>
          {t(groupingLabels[groupBy])}
        </Text>
        <Icon name="arrow-drop-down" size={fontSizes.XXL} color={COMPLEMENTARY} />
      </Touchable>

      <PickerCard
        aria-label={groupingLabel}
        isVisible={shown === 'grouping'}
        onClose={close}
        style={styles.card}
      >
        {GROUPINGS.map((grouping) => (
          <Touchable
            key={grouping}
            role="radio"
            aria-checked={grouping === groupBy}
            style={styles.option}
            onPress={() => {
              onGroupBy(grouping);
              close();
            }}
          >
            <Text style={[styles.optionText, grouping === groupBy && styles.chosen]}>
              {t(groupingLabels[grouping])}
            </Text>
          </Touchable>
        ))}
      </PickerCard>
      {groupBy === 'd' ? (
        <PickerCard aria-label={addLabel} isVisible={isAdding} onClose={close} style={styles.card}>
          <LoadCalendar member={member} isBlocked={isBlocked} onDayPress={add} />
        </PickerCard>
      ) : (
        <SelectPeriodModal
          periodType={groupBy}
          isVisible={isAdding}
          isBlocked={isBlocked}
          onSelect={add}
          onClose={close}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: MARGIN,
    paddingBottom: moderateScale(8),
  },
  add: { flexShrink: 1 },
  grouping: { flexDirection: 'row', alignItems: 'center' },
  groupingText: { fontSize: fontSizes.XL, color: COMPLEMENTARY },
  card: { minWidth: '80%', paddingTop: moderateScale(10), paddingHorizontal: moderateScale(10) },
  option: { minHeight: TOUCH_SIZE, paddingVertical: moderateScale(15) },
  optionText: { fontSize: fontSizes.XLLX, textAlign: 'center' },
  chosen: { color: EMPHASIS },
});
