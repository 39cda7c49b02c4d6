import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getTimelogBoundaries } from '@/data/model';
import type { TimeUnit } from '@/data/model/server';
import { isUnitFixed } from '@/data/rules/memberTime';
import type { ComputedTimelog } from '@/data/rules/timelogs';
import { dispatchTimelog } from '@/data/store/tasks/dispatch.records';
import { updateTimelogUnit } from '@/data/store/tasks/timelogs.records';
import { timeUnitsKeys } from '@/data/time';
import { t, useLanguage } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { useApiData, useModifier } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { IconButton } from '@/ui/buttons/IconButton';
import {
  CV_UI_COLORS,
  fontFamilies,
  fontSizes,
  layoutSizes,
  scaling,
  THEME_COLORS,
  TOUCH_SIZE,
} from '@/ui/theme';
import { type MemberTime, ownerOf } from '@/ui/timelogs/memberTime';
import { TIMELOG_INPUT_HEIGHT, TimelogInput } from '@/ui/timelogs/TimelogInput';
import { useOpenTask } from '../openTask';
import type { Ask } from '../useConfirmation';
import type { Assignee } from './assignees';
import { MARGIN } from './layout';
import { periodLabel, removalQuestion } from './periods';
import { RemoveButton } from './RemoveButton';

const { moderateScale, withText } = scaling;
const { days, hours } = timeUnitsKeys;

const OF_WHOLE_TASK = ['ESTIMATED', 'TOTAL', 'PLAN', 'ACHIEVED', 'REMAINING'] as const;
const OF_PERIOD = ['PLAN', 'ACHIEVED'] as const;
const fieldsOf = ({ periodType }: ComputedTimelog) => (periodType ? OF_PERIOD : OF_WHOLE_TASK);

const HEAD = withText(TOUCH_SIZE);
const PADDING = moderateScale(4);
const GAP = moderateScale(8);

export const getTimelogRowHeight = (timelog: ComputedTimelog, editable: boolean) =>
  (editable || timelog.periodType ? HEAD : 0) +
  fieldsOf(timelog).length * TIMELOG_INPUT_HEIGHT +
  2 * PADDING +
  GAP;

interface MemberTimelogRowProps {
  member: Assignee;
  timelog: ComputedTimelog;
  unit: TimeUnit;
  /** The unit of those who have no timelog yet is the list's. */
  onUnit: (unit: TimeUnit) => void;
  ask: Ask;
}

/** A member's time on the whole task, or in one period. */
export const MemberTimelogRow = memo(({ member, timelog, unit, onUnit, ask }: MemberTimelogRowProps) => {
  useLanguage();
  const { task, project, editable } = useOpenTask();
  const time = {
    project,
    task,
    member,
    timelog: getTimelogBoundaries(timelog, project.calendar.workHours, task),
  };
  const label = periodLabel(timelog);
  return (
    <View
      role="group"
      aria-label={`${member.name}, ${label || t('taskDetailModal.whoTab.timelogLabel')}`}
      style={styles.card}
    >
      {timelog.periodType ? (
        <View style={styles.head}>
          {editable && <RemovePeriod time={time} label={label} ask={ask} />}
          <Text
            numberOfLines={2}
            maxFontSizeMultiplier={1.3}
            style={[styles.period, !editable && styles.inactive]}
          >
            {label}
          </Text>
        </View>
      ) : (
        editable && <SwitchUnit time={time} unit={unit} onUnit={onUnit} />
      )}
      {fieldsOf(timelog).map((field) => (
        <TimelogInput key={field} {...time} field={field} timelogUnit={unit} />
      ))}
    </View>
  );
});

/** A week or a month goes with all its days. */
const RemovePeriod = ({ time, label, ask }: { time: MemberTime; label: string; ask: Ask }) => {
  const { run } = useModifier(dispatchTimelog);
  const { timelog } = time;
  const period = { periodType: timelog.periodType!, periodDate: timelog.periodDate! };
  return (
    <RemoveButton
      aria-label={t('accessibility.removeLabel', { name: label })}
      onPress={() =>
        ask(t(removalQuestion(timelog)), () =>
          run({ ...ownerOf(time), ...period, estimated: null, achieved: null }),
        )
      }
    />
  );
};

const SwitchUnit = ({
  time,
  unit,
  onUnit,
}: { time: MemberTime } & Pick<MemberTimelogRowProps, 'unit' | 'onUnit'>) => {
  const { run, modifying, isConnected } = useApiData({ modifiers: [updateTimelogUnit] });
  const globalMessage = useGlobalMessage();
  const { member } = time;

  const switchUnit = () => {
    if (isUnitFixed(member.timelogs)) {
      return globalMessage.say(t('taskDetailModal.whoTab.unavailableSwitch'));
    }
    const other = unit === days ? hours : days;
    if (member.timelogs.length > 0) run('updateTimelogUnit', { ...ownerOf(time), unit: other });
    onUnit(other);
  };
  return (
    <View style={[styles.head, styles.end]}>
      <IconButton
        iconDef="swap-horiz"
        size="S"
        theme="SECONDARY_GREY"
        label={t('taskDetailModal.whoTab.switchUnitButtonLabel')}
        disabled={!isConnected || modifying.updateTimelogUnit}
        onPress={switchUnit}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  card: {
    marginHorizontal: MARGIN,
    paddingHorizontal: moderateScale(10),
    paddingVertical: PADDING,
    borderRadius: layoutSizes.TEXT_INPUT_SMALL_RADIUS,
    backgroundColor: CV_UI_COLORS.GREY_98,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: moderateScale(10), height: HEAD },
  end: { justifyContent: 'flex-end' },
  period: { flex: 1, fontFamily: fontFamilies.MAIN_BOLD, fontSize: fontSizes.XL },
  inactive: { color: THEME_COLORS.TEXT_INACTIVE },
});
