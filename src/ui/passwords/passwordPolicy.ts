import { t } from '@/i18n';
import { errorTypes, type ValidationResult, validatePasswordRegexp } from '../forms/validation';

const MIN_LENGTH = 8;

/** What is wrong with a new password, if anything. */
export const validatePassword1 = (newPassword: string, oldPassword = ''): ValidationResult | null => {
  if (!validatePasswordRegexp(newPassword)) {
    const words = [
      t('passwordValidation.passwordError'),
      MIN_LENGTH,
      t('passwordValidation.passwordErrorPolicy'),
    ];
    return { type: errorTypes.ERROR, message: words.join(' ') };
  }
  if (newPassword !== oldPassword) return null;
  return { type: errorTypes.ERROR, message: t('passwordValidation.identicalPasswordError') };
};

/** The message for a password that was typed differently the second time; empty when both agree. */
export const validatePassword2 = (password: string, confirmation: string) =>
  password === confirmation ? '' : t('passwordValidation.passwordDifferent');
