import type { Store } from '@/data/manager/storeTypes';
import { prepareCalendarDays } from '@/data/model';
import type { CalendarDay } from '@/data/model/server';
import { UserWorkHours } from '@/data/time';

/** Works out the user's hours anew from the stored calendar and off periods. */
export function updateUserWorkHours({ root, collections }: Store) {
  const { calendar, offDaysIds } = root.getEntity();
  const offDays = collections.get('offdays').getEntities(offDaysIds);
  root.setEntity({ workHours: new UserWorkHours(calendar?.days, offDays) });
}

export function setUserCalendarWeekDay(store: Store, changed: CalendarDay) {
  const { calendar } = store.root.getEntity();
  if (!calendar) return;
  const days = calendar.days.map((day) =>
    day.weekday === changed.weekday ? prepareCalendarDays([changed])[0]! : day,
  );
  store.root.setEntity({ calendar: { ...calendar, days } });
  updateUserWorkHours(store);
}
