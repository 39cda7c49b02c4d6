import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/data/time';
import { l } from '@/i18n';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import type { MonthDay } from '@/ui/pickers/monthWeeks';
import { CV_UI_COLORS, circle, fontSizes, scaling, useProjectColors } from '@/ui/theme';
import { fillOf } from '@/ui/timelogs/circleFill';
import { DurationCircle } from '@/ui/timelogs/DurationCircle';
import type { CalendarDay } from './calendarDay';

const CELL_CONTENT = scaling.moderateScale(26);
const BAR = 2;

const mainColors = {
  TODAY: CV_UI_COLORS.EMPHASIS_DARKER,
  BLOCKED: CV_UI_COLORS.GREY_70,
  HIGHLIGHTED: CV_UI_COLORS.COMPLEMENTARY_EXTRA_LIGHT,
};

interface CalendarDayCellProps extends MonthDay, CalendarDay {
  disabled: boolean;
  onPress: () => void;
}

/** A day on a band where nobody works, over a bar where the task runs, in a ring of the member's load. */
export const CalendarDayCell = ({
  dateString,
  planned,
  worked,
  disabled,
  onPress,
  ...cell
}: CalendarDayCellProps) => {
  const { mainColor } = useProjectColors();
  const load = planned > 0 ? `, ${fillOf(planned, worked, worked).percent}%` : '';
  return (
    <Touchable
      aria-label={`${l('date.formats.longDMYWithDay', dateString)}${load}`}
      disabled={disabled}
      style={styles.cell}
      onPress={onPress}
    >
      {cell.isInTask && (
        <View
          style={[
            styles.bar,
            { backgroundColor: mainColor },
            cell.isFirstOfTask && styles.barStart,
            cell.isLastOfTask && styles.barEnd,
          ]}
        />
      )}
      <View style={[styles.band, cell.isOff && styles.off]}>
        <View style={[styles.disc, dateString === formatDate(new Date()) && styles.today]}>
          <View style={StyleSheet.absoluteFill}>
            <DurationCircle
              onlyExternalRing
              customDurationType="calendar"
              duration={planned}
              periodDuration={worked}
              periodAvailabilityDuration={worked}
            />
          </View>
          <Text maxFontSizeMultiplier={1} style={[styles.number, disabled && styles.blocked]}>
            {cell.day}
          </Text>
        </View>
      </View>
    </Touchable>
  );
};

const styles = StyleSheet.create({
  cell: { flex: 1, justifyContent: 'center' },
  bar: { position: 'absolute', left: 0, right: 0, bottom: BAR, height: BAR },
  barStart: { borderBottomLeftRadius: BAR },
  barEnd: { borderBottomRightRadius: BAR },
  band: { alignItems: 'center' },
  off: { backgroundColor: mainColors.HIGHLIGHTED },
  disc: { ...circle(CELL_CONTENT), alignItems: 'center', justifyContent: 'center' },
  today: { borderWidth: 1, borderColor: mainColors.TODAY },
  number: { fontSize: fontSizes.LXXXL },
  blocked: { color: mainColors.BLOCKED },
});
