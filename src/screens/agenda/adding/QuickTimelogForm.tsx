import { StyleSheet, View } from 'react-native';
import { getEndDate, getStartDate } from '@/data/rules/taskDates';
import { formatDate, getDateObjFromDateString } from '@/data/time';
import { t } from '@/i18n';
import { useSelector } from '@/shell/requests';
import { IconButton } from '@/ui/buttons/IconButton';
import { FormLabel } from '@/ui/forms/FormLabel';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { DatePicker } from '@/ui/pickers/DatePicker';
import { scaling } from '@/ui/theme';
import { AMOUNT_FIELD_HEIGHT } from '@/ui/timelogs/AmountField';
import { QuickTimelogInput } from '@/ui/timelogs/QuickTimelogInput';
import { Choice } from './Choice';
import { getProjectOptions } from './choices';
import { FormFrame, type FormProps } from './FormFrame';
import { useQuickTimelog } from './useQuickTimelog';

const FIELDS = [
  { amount: 'estimated', field: 'ESTIMATED' },
  { amount: 'achieved', field: 'ACHIEVED' },
] as const;

export const QuickTimelogForm = ({ owner, day, onClose }: FormProps) => {
  const { projectOptions } = useSelector(getProjectOptions({ owner, onlyPro: true }));
  const form = useQuickTimelog(owner, day);
  const { project, task } = form;
  return (
    <FormFrame title={t('agenda.quickAddTimelogModal.modalTitle')} save={form.save} onClose={onClose}>
      <Choice
        label={t('agenda.quickAddTimelogModal.projectSectionLabel')}
        placeholder={t('agenda.quickAddTimelogModal.projectPlaceholder')}
        options={projectOptions}
        value={form.projectId}
        onChange={form.chooseProject}
      />
      <Choice
        label={t('agenda.quickAddTimelogModal.taskSectionLabel')}
        placeholder={t('agenda.quickAddTimelogModal.taskPlaceholder')}
        options={form.taskOptions}
        value={task?.id}
        load={form.projectLoad}
        disabled={!form.projectId}
        onChange={form.chooseTask}
      />
      <FormLabel>{t('agenda.quickAddTimelogModal.periodSectionLabel')}</FormLabel>
      <DatePicker
        clearable
        highlighteWeekend
        markedPeriod
        placeholder={t('agenda.quickAddTimelogModal.periodPlaceholder')}
        date={getDateObjFromDateString(form.day)}
        startDate={getStartDate(task)}
        endDate={getEndDate(task)}
        colorPeriod={project?.projectColor || project?.color || undefined}
        disabled={!task}
        onDateChange={(date) => form.chooseDay(formatDate(date))}
        onClear={form.clearDay}
      />
      <View style={styles.amounts}>
        <IconButton
          iconDef="swap-horiz"
          size="S"
          aria-label={t('agenda.quickAddTimelogModal.switchUnitLabel')}
          disabled={!form.day}
          style={styles.switch}
          onPress={form.switchUnit}
        />
        {FIELDS.map(({ amount, field }) => (
          <View key={amount}>
            <FormLabel>{t(`agenda.quickAddTimelogModal.${amount}SectionLabel`)}</FormLabel>
            <QuickTimelogInput
              field={field}
              value={form.texts[amount]}
              timelogUnit={form.unit}
              disabled={!form.canType[amount]}
              updateValue={(text) => form.type(amount, text)}
            />
          </View>
        ))}
      </View>
      <WhenLoaded isInline load={form.taskLoad} placeholder={null} />
    </FormFrame>
  );
};

const styles = StyleSheet.create({
  amounts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    // With large texts the amounts stand one under the other.
    justifyContent: 'flex-end',
    columnGap: scaling.moderateScale(10),
  },
  switch: { height: AMOUNT_FIELD_HEIGHT, marginRight: 'auto' },
});
