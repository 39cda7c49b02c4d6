import type { Store } from '@/data/manager/storeTypes';
import { prepareCalendarDays } from '@/data/model/calendar';
import type { PersonalCalendar } from '@/data/model/members';
import type { CalendarDay, Id, OffPeriod } from '@/data/model/server';
import { UserWorkHours } from '@/data/time';
import { idsOf } from '../idLists';
import { withWeekDay } from '../weekDays';
import { getAccountMembers } from './accountMembers';
import { getUserId } from './currentUser';

interface CalendarChange {
  day?: CalendarDay;
  /** A new off period, or a known one as it is now. */
  offDay?: OffPeriod;
  removedOffDayId?: Id;
}

function withChange(store: Store, known: PersonalCalendar, { day, offDay, removedOffDayId }: CalendarChange) {
  const stored = store.collections.get('offdays');
  // Those that came without a calendar have no ids beside them, and are in no collection yet.
  const before = known.offDays ?? stored.getEntities(known.offDaysIds);
  const all = offDay ? [...before, offDay] : before;
  stored.setEntities(all);
  const ids = new Set(idsOf(all));
  const offDays = stored.getEntities([...ids].filter((id) => id !== removedOffDayId));
  const calendar =
    known.calendar && day
      ? { ...known.calendar, days: prepareCalendarDays(withWeekDay(known.calendar, day).days) }
      : known.calendar;
  return {
    ...(calendar && { calendar }),
    offDays,
    offDaysIds: idsOf(offDays),
    workHours: new UserWorkHours(calendar?.days, offDays),
  };
}

/** A person's time is one: it changes on the member, on the user behind it, and on the root if that is the user. */
export function changeMemberCalendar(store: Store, memberId: Id, change: CalendarChange) {
  const members = store.collections.get('members');
  const member = members.getEntity(memberId);
  if (!member) return;
  const { relatedUser, calendar } = member;
  members.setEntity({
    id: memberId,
    ...withChange(store, member, change),
    relatedUser: relatedUser && {
      ...relatedUser,
      ...withChange(store, { calendar, ...relatedUser }, change),
    },
  });
  if (relatedUser && relatedUser.id === getUserId(store)) changeRootCalendar(store, change);
}

export function changeUserCalendar(store: Store, change: CalendarChange) {
  const userId = getUserId(store);
  const own = getAccountMembers(store).find(({ relatedUser }) => relatedUser?.id === userId);
  if (own) changeMemberCalendar(store, own.id, change);
  else changeRootCalendar(store, change);
}

function changeRootCalendar(store: Store, change: CalendarChange) {
  store.root.setEntity(withChange(store, store.root.getEntity(), change));
}
