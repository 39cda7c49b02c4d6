import { useState } from 'react';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import type { Id } from '@/data/model/server';
import { modifyAccountMember } from '@/data/store/accounts/members.records';
import { sendMembershipInvitation } from '@/data/store/accounts/memberships.records';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { logError } from '@/shell/logError';
import { takeRefusal, useModifiers } from '@/shell/requests';
import type { ListedMember } from './memberRights';

/** Invites members of a project to the user's workspace, and tells what came of it. */
export const useInvitations = () => {
  const globalMessage = useGlobalMessage();
  const { modify } = useModifiers([sendMembershipInvitation, modifyAccountMember]);
  const [underWay, setUnderWay] = useState<readonly Id[]>([]);

  const invite = async (member: ListedMember) => {
    setUnderWay((ids) => [...ids, member.id]);
    try {
      await modify('sendMembershipInvitation', { memberIds: [getUserMemberIdIfExisting(member)] });
      globalMessage.display({
        message: t('projectSettings.memberInvitedMessage', { memberName: member.name }),
      });
    } catch (error) {
      if (takeRefusal(error, 'forbidden'))
        globalMessage.display({ message: t('inviteUser.unverifiedEmailLabel'), isFailure: true });
      else logError(error);
    }
    setUnderWay((ids) => ids.filter((id) => id !== member.id));
  };

  /** For a member who has no address yet. Fails if the address was not saved. */
  const inviteAt = async (member: ListedMember, email: string) => {
    const { result } = await modify('modifyAccountMember', { member, email });
    if (result.email) await invite(member);
  };

  return { invite, inviteAt, isInviting: ({ id }: ListedMember) => underWay.includes(id) };
};
