import type { Member, User } from '@/data/model';
import { getUserPrimaryEmailAddress } from '@/data/store/accounts/user';
import { checkMemberEmail } from '@/ui/forms/checkEmail';

/** The address of the account, and those that professional and personal buzzes go to. */
export const emailTypes = { MAIN: 'MAIN', PRO: 'PRO', PERSO: 'PERSO' } as const;
export type EmailType = keyof typeof emailTypes;
export type BuzzEmailType = Exclude<EmailType, 'MAIN'>;

export const buzzEmailKeys = { PRO: 'emailPro', PERSO: 'emailPerso' } as const;

type Addressee = Partial<Pick<User, 'email' | 'emailAddresses' | 'preferences'>>;

/** A buzz address of null leaves the buzzes to the primary one. One that is missing is not known to be verified. */
export const isAddressVerified = (user: Addressee, type: EmailType) => {
  const own = type === emailTypes.MAIN ? null : user.preferences?.[buzzEmailKeys[type]];
  return (own === null ? getUserPrimaryEmailAddress(user) : own)?.verified === true;
};

/** An empty text takes the address away. Buzzes don't go to somebody else's. */
export const checkBuzzAddress = (
  email: string,
  type: BuzzEmailType,
  user: Addressee,
  members: readonly Pick<Member, 'email'>[],
) =>
  email === ''
    ? undefined
    : checkMemberEmail(
        email,
        members.filter((member) => member.email !== user.email),
        user.preferences?.[buzzEmailKeys[type]]?.email,
      );

export const isNumberOrEmpty = (text: string) => /^([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?)?$/i.test(text.trim());
