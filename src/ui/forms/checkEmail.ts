import type { Member } from '@/data/model';
import { t } from '@/i18n';
import { suggestEmailFormat } from './suggestEmailFormat';
import { errorTypes, isEmailWrong, type ValidationResult } from './validation';

/** What stands under a field for an address. `allEmails` are those that others have. */
export const checkEmail = (
  email: string,
  allEmails: readonly string[] = [],
  currentEmail?: string,
): ValidationResult | undefined => {
  const error = isEmailWrong({
    email,
    allEmails,
    currentEmail,
    errorEmailFormatMessage: t('errorLabel.email'),
    errorEmailDuplicateMessage: t('errorLabel.emailAlreadyUsed'),
  });
  if (error) return { type: errorTypes.ERROR, message: error };
  const suggestedEmail = suggestEmailFormat(email);
  if (!suggestedEmail) return undefined;
  const message = t('errorLabel.suggestingEmailMessage', { suggestedEmail });
  return { type: errorTypes.WARNING, message, param: suggestedEmail };
};

/** No two members share an address, whatever its capitals. */
export const checkMemberEmail = (
  text: string,
  members: readonly Pick<Member, 'email'>[],
  currentEmail?: string | null,
) =>
  checkEmail(
    text.toLowerCase(),
    members.flatMap(({ email }) => email?.toLowerCase() ?? []),
    currentEmail?.toLowerCase(),
  );
