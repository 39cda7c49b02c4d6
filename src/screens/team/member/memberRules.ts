import { inviteStatus, type Member } from '@/data/model';
import { type TextKey, t } from '@/i18n';
import { checkEmail } from '@/ui/forms/checkEmail';
import { errorTypes, isEmailWrong, type ValidationResult } from '@/ui/forms/validation';

const { created, pending, accepted } = inviteStatus;

type Status = number | null | undefined;

export const isAwaited = (status: Status) => status === created || status === pending;

export function deletionQuestion(membershipStatus: Status) {
  if (isAwaited(membershipStatus)) return 'memberDetailModal.confirmDeletePendingLabel' satisfies TextKey;
  if (membershipStatus === accepted) return 'memberDetailModal.confirmDeleteAcceptedLabel' satisfies TextKey;
  return 'memberDetailModal.confirmDeleteLabel' satisfies TextKey;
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

/** No two members share an address, whatever its capitals. */
export function checkMemberEmail(
  text: string,
  members: readonly Pick<Member, 'email'>[],
  currentEmail?: string | null,
): ValidationResult | undefined {
  const email = text.toLowerCase();
  const message = isEmailWrong({
    email,
    allEmails: members.flatMap((member) => member.email?.toLowerCase() ?? []),
    currentEmail: currentEmail?.toLowerCase(),
    errorEmailFormatMessage: t('errorLabel.email'),
    errorEmailDuplicateMessage: t('errorLabel.emailAlreadyUsed'),
  });
  return message ? { type: errorTypes.ERROR, message } : checkEmail(email);
}
