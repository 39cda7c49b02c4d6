import { validateEmailRegexp } from '@/ui/forms/validation';

/** A text that is an address serves as the name and as the address. */
export const describeNewMember = (text: string, nameLength = text.length) => ({
  memberName: text.slice(0, nameLength),
  ...(validateEmailRegexp(text) && { memberEmail: text }),
});
