import type { MemberCore } from '@/data/model/server';

/** The id under which projects and tasks know a member: the one in the user's own account, if there is a user. */
export const getUserMemberIdIfExisting = (member: Pick<MemberCore, 'id' | 'relatedUser'>) =>
  member.relatedUser?.userMember || member.id;
