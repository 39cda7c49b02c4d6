import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Member } from '@/data/model';
import { permissionLevel } from '@/data/model/permissions';
import type { Level } from '@/data/model/server';
import { byName } from '@/i18n/alphabet';
import type { AvailableMember } from '@/ui/members/memberOptions';

/** The people of a project, then those whom its administrator may bring in from the account. */
export function getAvailableMembers(
  level: Level | undefined,
  ofProject: readonly Member[],
  ofAccount: readonly Member[],
): AvailableMember[] {
  const inside = new Set(ofProject.map(getUserMemberIdIfExisting));
  const outside = (level === permissionLevel.administrator ? ofAccount : []).filter(
    (member) => !inside.has(getUserMemberIdIfExisting(member)),
  );
  return [...[...ofProject].sort(byName), ...outside.sort(byName)].map((member, index) => ({
    member,
    isSeparator: index === ofProject.length - 1,
  }));
}
