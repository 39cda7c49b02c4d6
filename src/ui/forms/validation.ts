export const errorTypes = { ERROR: 'ERROR', WARNING: 'WARNING' } as const;

/** What a form finds about a text. An error may not be confirmed, a warning may. */
export interface ValidationResult {
  type: keyof typeof errorTypes;
  message: string;
  /** A better text, which a press on the message takes over. */
  param?: string;
}

const EMAIL =
  /^(?:[^<>()[\]\\.,;:@"\s]+(?:\.[^<>()[\]\\.,;:@"\s]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$/i;

export const validateEmailRegexp = (text: string) => EMAIL.test(text);

/** The message for an address that is malformed or taken by somebody else; empty when it will do. */
export const isEmailWrong = ({
  email,
  allEmails,
  currentEmail,
  errorEmailFormatMessage,
  errorEmailDuplicateMessage = '',
}: {
  email: string;
  allEmails: readonly string[];
  currentEmail?: string;
  errorEmailFormatMessage: string;
  errorEmailDuplicateMessage?: string;
}) => {
  if (!validateEmailRegexp(email)) return errorEmailFormatMessage;
  if (email !== currentEmail && allEmails.includes(email)) return errorEmailDuplicateMessage;
  return '';
};

const PASSWORD = /^(?!\.)(?=.*\d)(?=.*[!@#$%^&*])(?=.*[A-Z])(?=.*[a-z]).{8,}$/;

export const validatePasswordRegexp = (password: string) => PASSWORD.test(password);

/** Whether an edited text is worth saving: it differs by more than the blanks around it. */
export const verifyNewValue = (newValue: string | null, oldValue: string | null, allowEmpty = false) => {
  const text = newValue?.trim() ?? '';
  return text !== (oldValue?.trim() ?? '') && (text !== '' || allowEmpty);
};
