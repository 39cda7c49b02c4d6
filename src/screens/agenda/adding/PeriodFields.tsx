import { StyleSheet, View } from 'react-native';
import { formatDate, getDateObjFromDateString } from '@/data/time';
import { t } from '@/i18n';
import { FormLabel } from '@/ui/forms/FormLabel';
import { DatePicker } from '@/ui/pickers/DatePicker';
import { HourPicker } from '@/ui/pickers/HourPicker';
import { scaling } from '@/ui/theme';
import { type Period, withEndDay, withEndHour, withStartDay, withStartHour } from './period';

const ends = [
  { end: 'start', withDay: withStartDay, withHour: withStartHour },
  { end: 'end', withDay: withEndDay, withHour: withEndHour },
] as const;

interface PeriodFieldsProps {
  period: Period;
  onChange: (period: Period) => void;
  disabled: boolean;
  highlighteWeekend?: boolean;
}

export const PeriodFields = ({ period, onChange, disabled, highlighteWeekend }: PeriodFieldsProps) =>
  ends.map(({ end, withDay, withHour }) => (
    <View key={end}>
      <FormLabel>{t(`agenda.addOffday.${end}SectionLabel`)}</FormLabel>
      <View style={styles.row}>
        <DatePicker
          placeholder={t(`agenda.addOffday.${end}DatePlaceholder`)}
          date={getDateObjFromDateString(period.days?.[end])}
          highlighteWeekend={highlighteWeekend}
          disabled={disabled}
          containerStyle={styles.field}
          onDateChange={(date) => onChange(withDay(period, formatDate(date)))}
        />
        <HourPicker
          clearable
          placeholder={t(`agenda.addOffday.${end}HourPlaceholder`)}
          offset={period.hours?.[end]}
          disabled={disabled || !period.days}
          containerStyle={styles.field}
          onHourChange={(offset) => onChange(withHour(period, offset))}
          onClear={() => onChange({ days: period.days })}
        />
      </View>
    </View>
  ));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: scaling.moderateScale(10) },
  field: { flexGrow: 1, flexBasis: scaling.withText(125) },
});
