import { useEffect, useMemo } from 'react';
import { useStoredText } from '@/shell/useStored';
import { TIMELOG_FIELDS } from '@/ui/timelogs/durations';
import type { Display } from './agendaRows';

const isOn = (text: string | null | undefined) => text == null || text === '1';

/** What all agendas on this device show. */
export const useDisplay = () => {
  const [tasks, setTasks] = useStoredText('DISPLAY_ASSIGNED_TASKS');
  const [timelogs, setTimelogs] = useStoredText('DISPLAY_TIMELOGS');
  const [field, setField] = useStoredText('TIMELOG_DISPLAYED_FIELD');
  useEffect(() => {
    if (field === null) setField(TIMELOG_FIELDS.PLANNED);
  }, [field, setField]);

  const display = useMemo(
    (): Display => ({
      displayAssignedTasks: isOn(tasks),
      displayTimelogs: isOn(timelogs),
      field: Object.values(TIMELOG_FIELDS).find((known) => known === field) ?? TIMELOG_FIELDS.PLANNED,
    }),
    [tasks, timelogs, field],
  );
  return {
    display,
    isRead: ![tasks, timelogs, field].includes(undefined),
    showAssignedTasks: (isShown: boolean) => setTasks(isShown ? '1' : '0'),
    showTimelogs: (isShown: boolean) => setTimelogs(isShown ? '1' : '0'),
    setField,
  };
};
