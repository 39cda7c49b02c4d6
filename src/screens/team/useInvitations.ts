import { inviteStatus } from '@/data/model';
import type { Id } from '@/data/model/server';
import {
  deleteMembership,
  patchMembership,
  sendMembershipInvitation,
} from '@/data/store/accounts/memberships.records';
import { sendVerificationEmail } from '@/data/store/accounts/session.records';
import { getUserPrimaryEmailAddress } from '@/data/store/accounts/user';
import { getUser } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { useGlobalMessage } from '@/shell/globalMessage';
import { logError } from '@/shell/logError';
import { takeRefusal, useApiData } from '@/shell/requests';

/** What can be done with one invitation, one thing at a time. */
export const useInvitations = () => {
  const globalMessage = useGlobalMessage();
  const { data, run, modify, modifying, isConnected } = useApiData({
    selectors: [getUser()],
    modifiers: [sendMembershipInvitation, patchMembership, deleteMembership, sendVerificationEmail],
  });
  const email = getUserPrimaryEmailAddress(data.user)?.email ?? '';

  const sendVerification = async () => {
    if (await run('sendVerificationEmail', { email }))
      globalMessage.say(t('globalMessage.verificationEmailSent'));
  };
  /** The service lets only those invite and accept whose own address is verified. */
  const offerVerification = (error: unknown) => {
    if (!takeRefusal(error, 'forbidden')) return logError(error);
    globalMessage.display({
      message: t('globalMessage.mustVerifyEmailAddress'),
      button: { label: t('globalMessage.sendEmailAddressVerification'), action: sendVerification },
    });
  };

  return {
    isLocked:
      !isConnected ||
      modifying.sendMembershipInvitation ||
      modifying.patchMembership ||
      modifying.deleteMembership,
    invite: (memberId: Id) =>
      modify('sendMembershipInvitation', { memberIds: [memberId] }).catch(offerVerification),
    resend: async (memberId: Id) => {
      if (!(await run('sendMembershipInvitation', { memberIds: [memberId] }))) return;
      globalMessage.display({ message: t('globalMessage.invitationResent') });
    },
    cancel: (memberId: Id) => run('deleteMembership', { memberId }),
    accept: (membershipId: Id) =>
      modify('patchMembership', { membershipId, status: inviteStatus.accepted }).catch(offerVerification),
    decline: (membershipId: Id) => run('patchMembership', { membershipId, status: inviteStatus.rejected }),
  };
};
