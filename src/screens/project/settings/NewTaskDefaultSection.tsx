import { StyleSheet, View } from 'react-native';
import { REMINDER_VALUES } from '@/data/model/tasks';
import {
  updateProjectAssignTaskCreatorByDefault,
  updateProjectDefaultPlanToday,
  updateProjectDefaultReminder,
  updateProjectDefaultUnit,
  updateProjectDefaultUserReminder,
} from '@/data/store/projects/settings.records';
import { timeUnitsKeys } from '@/data/time/units';
import { t } from '@/i18n';
import { useModifiers } from '@/shell/requests';
import { FormLabel } from '@/ui/forms/FormLabel';
import { CustomSelect } from '@/ui/select/CustomSelect';
import type { SelectOption } from '@/ui/select/options';
import { scaling } from '@/ui/theme';
import { Checkbox } from '@/ui/toggles/Checkbox';
import { isAdministrator, ofProject, type SectionProps } from './settingsProject';

/** A default can't name a date, nor count on a task that lasts: up to the start, when late and when completed. */
const DEFAULT_REMINDERS = REMINDER_VALUES.filter((value) => value <= 0 || value === 1000 || value === 2000);

const getUnitOptions = () => [
  { value: timeUnitsKeys.days, label: t('projectSettings.onDayDurationLabel') },
  { value: timeUnitsKeys.hours, label: t('projectSettings.onHourDurationLabel') },
];

/** What a task that is added to the project starts with. */
export const NewTaskDefaultSection = ({ project }: SectionProps) => {
  const { run } = useModifiers([
    updateProjectDefaultUnit,
    updateProjectDefaultPlanToday,
    updateProjectAssignTaskCreatorByDefault,
    updateProjectDefaultReminder,
    updateProjectDefaultUserReminder,
  ]);
  const { defaultReminderOffset = 0, defaultUserReminderOffset = 0 } = project;
  const ids = ofProject(project);
  const disabled = !isAdministrator(project);
  const reminder = {
    placeholder: t('taskDetailModal.whenTab.noReminderPlaceholder'),
    options: DEFAULT_REMINDERS.map((value) => ({
      value,
      label: t(`taskDetailModal.whenTab.reminderOptions.${value}`),
    })),
    disabled,
  };

  return (
    <>
      {project.isPro && (
        <DefaultSelect
          label={t('projectSettings.durationModalLabel')}
          placeholder={t('projectSettings.defaultUnitPlaceholder')}
          options={getUnitOptions()}
          value={project.defaultUnit}
          disabled={disabled}
          onChange={(defaultUnit) => run('updateProjectDefaultUnit', { ...ids, defaultUnit })}
        />
      )}
      <Checkbox
        theme="BLUE_SQUARE"
        label={t('projectSettings.planToday')}
        selected={project.defaultPlanToday}
        disabled={disabled}
        onPress={({ value }) => run('updateProjectDefaultPlanToday', { ...ids, defaultPlanToday: value })}
      />
      <Checkbox
        theme="BLUE_SQUARE"
        label={t('projectSettings.assignTaskCreator')}
        selected={project.assignTaskCreator}
        disabled={disabled}
        onPress={({ value }) =>
          run('updateProjectAssignTaskCreatorByDefault', { ...ids, assignTaskCreator: value })
        }
      />
      <DefaultSelect
        {...reminder}
        label={t('taskDetailModal.whenTab.reminderLabel')}
        value={defaultReminderOffset}
        onChange={(value) => run('updateProjectDefaultReminder', { ...ids, defaultReminderOffset: value })}
      />
      <DefaultSelect
        {...reminder}
        label={t('taskDetailModal.whenTab.userReminderLabel')}
        value={defaultUserReminderOffset}
        onChange={(value) =>
          run('updateProjectDefaultUserReminder', { ...ids, defaultUserReminderOffset: value })
        }
      />
    </>
  );
};

interface DefaultSelectProps<Value> {
  label: string;
  placeholder: string;
  options: readonly SelectOption<Value>[];
  value: Value | null | undefined;
  disabled: boolean;
  /** Null when there is to be no default. */
  onChange: (value: Value | null) => void;
}

const DefaultSelect = <Value,>({ onChange, ...props }: DefaultSelectProps<Value>) => (
  <View>
    <FormLabel containerStyle={styles.label}>{props.label}</FormLabel>
    <CustomSelect
      {...props}
      clearable
      fieldTextAlign="left"
      onOptionSelect={(option: SelectOption<Value> | null) => onChange(option ? option.value : null)}
    />
  </View>
);

const styles = StyleSheet.create({ label: { marginTop: 0, marginBottom: scaling.moderateScale(8) } });
