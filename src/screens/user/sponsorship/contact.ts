import type { SponsorshipInvitation } from '@/data/api/invitations';
import { checkEmail } from '@/ui/forms/checkEmail';

export const emptyContact = {
  firstName: '',
  lastName: '',
  email: '',
  position: '',
  teamSize: '',
  message: '',
};
export type Contact = typeof emptyContact;

/** An address that looks mistyped has to be put right first, too. */
export const isComplete = ({ firstName, lastName, email }: Contact) =>
  firstName.trim() !== '' && lastName.trim() !== '' && !checkEmail(email);

export const toInvitation = ({
  email,
  position,
  teamSize,
  message,
  ...names
}: Contact): SponsorshipInvitation => ({
  ...names,
  email: email.trim().toLowerCase(),
  ...(position && { position }),
  ...(teamSize && { teamSize }),
  ...(message.trim() && { message }),
});
