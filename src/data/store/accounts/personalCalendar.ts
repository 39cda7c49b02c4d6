import type { Store } from '@/data/manager/storeTypes';
import { prepareCalendarDays } from '@/data/model/calendar';
import type { PersonalCalendar } from '@/data/model/members';
import type { Calendar, OffPeriod } from '@/data/model/server';
import { UserWorkHours } from '@/data/time';
import { idsOf } from '../idLists';

interface Person {
  calendar?: Calendar | null;
  offDays?: readonly OffPeriod[] | null;
}

/** What the store keeps of a person's calendar. An answer without off periods says nothing about working hours. */
export const takePersonalCalendar = (store: Store, { calendar, offDays }: Person): PersonalCalendar => {
  if (!calendar || !offDays) return {};
  store.collections.get('offdays').setEntities(offDays);
  const days = prepareCalendarDays(calendar.days);
  return {
    calendar: { ...calendar, days },
    offDaysIds: idsOf(offDays),
    workHours: new UserWorkHours(days, offDays),
  };
};
