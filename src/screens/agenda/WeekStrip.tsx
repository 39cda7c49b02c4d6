import { getISOWeek } from 'date-fns/getISOWeek';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Day } from '@/data/model/server';
import { dayNumber, localDate, weekdayOf } from '@/data/time/days';
import { getLanguage, l, t, useLanguage, xdateEn, xdateFr } from '@/i18n';
import { type Glyph, Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { Throbber, throbberSizes } from '@/ui/buttons/Throbber';
import { DAY_DISC_SIZE } from '@/ui/pickers/MonthView';
import { CV_UI_COLORS, circle, fontFamilies, fontSizes, THEME_COLORS, TOUCH_SIZE } from '@/ui/theme';
import { addDays, listDays } from './months';
import { MARGIN } from './sizes';

interface DayButtonProps {
  day: Day;
  isSelected: boolean;
  isToday: boolean;
  weekday: string;
  onPick: (day: Day) => void;
}

const DayButton = memo(({ day, isSelected, isToday, weekday, onPick }: DayButtonProps) => (
  <Touchable
    isInset
    role="radio"
    aria-label={l('date.formats.longDMYWithDay', day)}
    aria-checked={isSelected}
    style={styles.day}
    onPress={() => onPick(day)}
  >
    <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={styles.small}>
      {weekday}
    </Text>
    <View style={[styles.disc, isSelected && styles.selectedDisc]}>
      <Text
        maxFontSizeMultiplier={1.3}
        style={[styles.number, isToday && styles.today, isSelected && styles.selected]}
      >
        {Number(day.slice(8))}
      </Text>
    </View>
  </Touchable>
));

const Arrow = ({ icon, label, onPress }: { icon: Glyph; label: string; onPress: () => void }) => (
  <Touchable aria-label={label} style={styles.arrow} onPress={onPress}>
    <Icon name={icon} size={fontSizes.XXXL} color={CV_UI_COLORS.EMPHASIS} />
  </Touchable>
);

interface WeekStripProps {
  selected: Day;
  today: Day;
  isLoading: boolean;
  onPick: (day: Day) => void;
}

/** The week of the day on top, from Monday. */
export const WeekStrip = memo(({ selected, today, isLoading, onPick }: WeekStripProps) => {
  useLanguage();
  const { dayNamesShort } = getLanguage().startsWith('fr') ? xdateFr : xdateEn;
  const date = localDate(dayNumber(selected), 0);
  const monday = addDays(selected, -((weekdayOf(dayNumber(selected)) + 6) % 7));
  const week = getISOWeek(date);
  return (
    <View style={styles.strip}>
      <View style={styles.row}>
        <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.title}>
          {l('date.formats.longMY', date)}
        </Text>
        <View style={styles.room}>
          {isLoading && <Throbber isVisible size={throbberSizes.SMALL} style={styles.throbber} />}
        </View>
        <Arrow
          icon="chevron-left"
          label={t('agenda.previousWeekLabel')}
          onPress={() => onPick(addDays(selected, -7))}
        />
        <Arrow
          icon="chevron-right"
          label={t('agenda.nextWeekLabel')}
          onPress={() => onPick(addDays(selected, 7))}
        />
      </View>
      <View role="radiogroup" aria-label={t('agenda.weekLabel', { number: week })} style={styles.row}>
        <Text aria-hidden maxFontSizeMultiplier={1.2} style={[styles.small, styles.week]}>
          {week}
        </Text>
        {listDays({ start: monday, finish: addDays(monday, 6) }).map((day, index) => (
          <DayButton
            key={index}
            day={day}
            isSelected={day === selected}
            isToday={day === today}
            weekday={dayNamesShort[(index + 1) % 7]!}
            onPick={onPick}
          />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  strip: { paddingBottom: 4, backgroundColor: CV_UI_COLORS.GREY_98 },
  row: { flexDirection: 'row', alignItems: 'center' },
  title: {
    flexShrink: 1,
    marginHorizontal: MARGIN,
    fontSize: fontSizes.XLX,
    fontFamily: fontFamilies.MAIN_BOLD,
  },
  room: { flexGrow: 1, alignItems: 'flex-start' },
  throbber: { height: TOUCH_SIZE },
  arrow: { width: TOUCH_SIZE, height: TOUCH_SIZE, alignItems: 'center', justifyContent: 'center' },
  small: { fontSize: fontSizes.LXL, color: THEME_COLORS.TEXT_MUTED },
  week: {
    alignSelf: 'flex-end',
    width: DAY_DISC_SIZE,
    marginBottom: 8,
    paddingLeft: 6,
    textAlign: 'center',
    fontFamily: fontFamilies.MAIN_ITALIC,
  },
  day: { flex: 1, minHeight: TOUCH_SIZE, alignItems: 'center', justifyContent: 'center' },
  disc: { ...circle(DAY_DISC_SIZE), alignItems: 'center', justifyContent: 'center' },
  selectedDisc: { backgroundColor: CV_UI_COLORS.EMPHASIS },
  number: { fontSize: fontSizes.XL },
  today: { color: CV_UI_COLORS.EMPHASIS_EXTRA_DARK, fontFamily: fontFamilies.MAIN_BOLD },
  selected: { color: CV_UI_COLORS.WHITE },
});
