import { View } from 'react-native';
import { permissionsRead } from '@/data/model';
import type { Reminder } from '@/data/model/server';
import {
  updateTaskReminder,
  updateTaskReminderDate,
  updateTaskUserReminder,
  updateTaskUserReminderDate,
} from '@/data/store/tasks/fields.records';
import {
  createTimeslot,
  formatDate,
  getDateObjFromDateString,
  type MaybeTimeslot,
  type Timeslot,
  timeUnitsKeys,
} from '@/data/time';
import { t } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { DatePicker } from '@/ui/pickers/DatePicker';
import { HourPicker } from '@/ui/pickers/HourPicker';
import { CustomSelect } from '@/ui/select/CustomSelect';
import { isOutsideOpeningHours } from '@/ui/timelogs/hourRange';
import { useOpenTask } from '../openTask';
import { CUSTOM, getReminderOptions } from './reminders';
import { fieldStyles, Section } from './Section';

/** One reminder for all members, and one that even a reader sets for themselves. */
export const RemindersSection = () => {
  const { ofTask, task, project, editable } = useOpenTask();
  const { run, isConnected } = useApiData({
    modifiers: [
      updateTaskReminder,
      updateTaskReminderDate,
      updateTaskUserReminder,
      updateTaskUserReminderDate,
    ],
  });
  const isReader = permissionsRead.some((level) => level === project.profileType);
  return (
    <>
      <ReminderField
        label={t('taskDetailModal.whenTab.reminderLabel')}
        value={task.reminderOffset}
        moment={task.reminderDate}
        disabled={!isConnected || !editable}
        onValue={(reminderOffset) => run('updateTaskReminder', { ...ofTask, reminderOffset })}
        onMoment={(reminderDateTimeSlot) =>
          run('updateTaskReminderDate', { ...ofTask, reminderDateTimeSlot })
        }
      />
      <ReminderField
        isJoined
        label={t('taskDetailModal.whenTab.userReminderLabel')}
        value={task.userReminderOffset}
        moment={task.userReminderDate}
        disabled={!isConnected || !(editable || isReader)}
        onValue={(userReminderOffset) => run('updateTaskUserReminder', { ...ofTask, userReminderOffset })}
        onMoment={(userReminderDateTimeSlot) =>
          run('updateTaskUserReminderDate', { ...ofTask, userReminderDateTimeSlot })
        }
      />
    </>
  );
};

interface ReminderFieldProps {
  label: string;
  value: Reminder | null | undefined;
  /** Of a custom reminder. */
  moment: MaybeTimeslot;
  disabled: boolean;
  isJoined?: boolean;
  onValue: (value: Reminder | null) => void;
  onMoment: (moment: Timeslot) => void;
}

const ReminderField = ({
  label,
  value,
  moment,
  disabled,
  isJoined,
  onValue,
  onMoment,
}: ReminderFieldProps) => {
  const { task, project } = useOpenTask();
  const setMoment = (day: string, offset: number) =>
    onMoment(createTimeslot(day, offset, timeUnitsKeys.hours));
  return (
    <Section label={label} isJoined={isJoined}>
      <CustomSelect
        clearable
        label={label}
        placeholder={t('taskDetailModal.whenTab.noReminderPlaceholder')}
        fieldTextAlign="left"
        disabled={disabled}
        value={value}
        options={getReminderOptions(value, task.planningMode).map((option) => ({
          ...option,
          label: t(`taskDetailModal.whenTab.reminderOptions.${option.value}`),
        }))}
        onOptionSelect={(option) => onValue(option ? option.value : null)}
      />
      {value === CUSTOM && (
        <View style={fieldStyles.pair}>
          <DatePicker
            placeholder={t('taskDetailModal.whenTab.reminderDatePlaceholder')}
            date={getDateObjFromDateString(moment?.date)}
            disabled={disabled}
            onDateChange={(date) => setMoment(formatDate(date), 0)}
            containerStyle={fieldStyles.day}
          />
          <HourPicker
            aria-label={t('taskDetailModal.whenTab.hourPlaceholder')}
            placeholder={t('taskDetailModal.whenTab.reminderHourPlaceholder')}
            offset={moment?.offset || undefined}
            disabled={disabled || !moment}
            optionIsHighlighted={(option) =>
              project.isPro && isOutsideOpeningHours(task, project.calendar.workHours, option)
            }
            onHourChange={(offset) => moment && setMoment(moment.date, offset)}
            containerStyle={fieldStyles.hour}
          />
        </View>
      )}
    </Section>
  );
};
