import { t } from '@/i18n';
import { suggestEmailFormat } from '@/ui/forms/suggestEmailFormat';
import { errorTypes, type ValidationResult, validateEmailRegexp } from '@/ui/forms/validation';

/** What stands under a field for an address. */
export const checkEmail = (email: string): ValidationResult | undefined => {
  if (!validateEmailRegexp(email)) return { type: errorTypes.ERROR, message: t('errorLabel.email') };
  const suggestedEmail = suggestEmailFormat(email);
  if (!suggestedEmail) return undefined;
  const message = t('errorLabel.suggestingEmailMessage', { suggestedEmail });
  return { type: errorTypes.WARNING, message, param: suggestedEmail };
};
