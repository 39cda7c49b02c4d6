import type { Id } from '@/data/model/server';
import { createMemberOffDay, removeMemberOffDay } from '@/data/store/accounts/memberCalendars.records';
import { createUserOffDay, removeUserOffDay } from '@/data/store/accounts/userCalendar.records';
import type { Timeslot } from '@/data/time';
import { useModifiers } from '@/shell/requests';
import type { Owner } from './owner';

/** Changes somebody's time off. Both tell whether it was saved. */
export const useOffPeriods = ({ isUser, memberId, accountMemberId, keeper }: Owner) => {
  const { run, modifying } = useModifiers([
    createUserOffDay,
    removeUserOffDay,
    createMemberOffDay,
    removeMemberOffDay,
  ]);
  const ofMember = { memberId, accountMemberId, ...keeper };
  return {
    create: (period: { start: Timeslot; finish: Timeslot; description: string }) =>
      isUser ? run('createUserOffDay', period) : run('createMemberOffDay', { ...ofMember, ...period }),
    remove: (offDayId: Id) =>
      isUser ? run('removeUserOffDay', { offDayId }) : run('removeMemberOffDay', { ...ofMember, offDayId }),
    isRemovingOwn: modifying.removeUserOffDay,
  };
};
