import { inviteStatus, type Member } from '@/data/model';

const { created, pending, accepted } = inviteStatus;

type Status = number | null | undefined;

export const isAwaited = (status: Status) => status === created || status === pending;

export function deletionQuestion(membershipStatus: Status) {
  if (isAwaited(membershipStatus)) return 'memberDetailModal.confirmDeletePendingLabel';
  if (membershipStatus === accepted) return 'memberDetailModal.confirmDeleteAcceptedLabel';
  return 'memberDetailModal.confirmDeleteLabel';
}

/** Whoever can sign in keeps their own profile, and an invitation holds on to its address. */
export function profileRights(
  { relatedUser }: Pick<Member, 'relatedUser'>,
  membershipStatus: Status,
  isConnected: boolean,
) {
  const isOurs = relatedUser === null;
  const canEdit = isOurs && isConnected;
  return {
    canEdit,
    canEditEmail: canEdit && membershipStatus !== pending && membershipStatus !== accepted,
    canUpload: isOurs && !isAwaited(membershipStatus),
  };
}
