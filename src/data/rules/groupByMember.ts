import type { Timelog } from '@/data/model';

/** The timelogs of each member, in the order in which the members first appear. */
export function groupByMember<T extends Pick<Timelog, 'memberId'>>(timelogs: readonly T[]) {
  const members = new Map<T['memberId'], T[]>();
  for (const timelog of timelogs) {
    const ofMember = members.get(timelog.memberId);
    if (ofMember) ofMember.push(timelog);
    else members.set(timelog.memberId, [timelog]);
  }
  return [...members.values()];
}
