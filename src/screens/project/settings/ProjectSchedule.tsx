import { StyleSheet, View } from 'react-native';
import type { Day } from '@/data/model/server';
import { moveProject } from '@/data/store/tasks/gantt.records';
import { formatDate, getDateObjFromDateString } from '@/data/time/dates';
import { dayNumber } from '@/data/time/days';
import { l, t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { useModifiers, useSelectors } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { DatePicker } from '@/ui/pickers/DatePicker';
import { fontSizes, scaling } from '@/ui/theme';
import { getProjectSchedule } from './schedule';
import { isAdministrator, type SectionProps } from './settingsProject';

const CONFIRMATION_DELAY = 10_000;

/** When a project starts and ends. Another day for either moves all of its tasks. */
export const ProjectSchedule = ({ project }: SectionProps) => {
  const { firstDay, lastDay } = useSelectors([getProjectSchedule(project.id)]);
  const { run, modifying } = useModifiers([moveProject]);
  const globalMessage = useGlobalMessage();

  const askToMove = (from: Day, to: Date, moveStart: boolean) => {
    const daysCount = dayNumber(to) - dayNumber(from);
    if (daysCount === 0) return;
    const date = l('date.formats.shortDMY', to);
    const move = { projectId: project.id, daysCount, moveStart, deadline: formatDate(to) };
    globalMessage.display({
      message: moveStart
        ? t('projectSettings.moveFromConfirm', { fromDate: date })
        : t('projectSettings.moveToConfirm', { toDate: date }),
      button: { label: t('common.validateLabel'), action: () => run('moveProject', move) },
      autoCloseDelay: CONFIRMATION_DELAY,
    });
  };

  const renderRow = (label: string, day: Day | undefined, moveStart: boolean) => (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <DatePicker
        aria-label={label}
        date={getDateObjFromDateString(day)}
        placeholder={t('projectSettings.noDate')}
        highlighteWeekend
        // A second move would be counted from days that the first one is about to change.
        disabled={!isAdministrator(project) || !day || modifying.moveProject}
        containerStyle={styles.picker}
        onDateChange={(date) => day && askToMove(day, date, moveStart)}
      />
    </View>
  );

  return (
    <>
      {renderRow(t('projectSettings.dateFrom'), firstDay, true)}
      {renderRow(t('projectSettings.dateTo'), lastDay, false)}
    </>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scaling.moderateScale(10) },
  label: { flex: 1, fontSize: fontSizes.XL },
  picker: { width: '70%' },
});
