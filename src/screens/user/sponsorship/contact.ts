import type { SponsorshipInvitation } from '@/data/api/invitations';
import { checkEmail } from '@/ui/forms/checkEmail';

export const TEAM_SIZES = {
  NONE: { value: '1', label: 'sponsorshipsScreen.quantity0' },
  TO5: { value: '1to5', label: 'sponsorshipsScreen.quantity5' },
  TO10: { value: '6to10', label: 'sponsorshipsScreen.quantity10' },
  TO20: { value: '11to20', label: 'sponsorshipsScreen.quantity20' },
  TO50: { value: '21to50', label: 'sponsorshipsScreen.quantity50' },
  OVER50: { value: '50+', label: 'sponsorshipsScreen.quantityOver50' },
} as const;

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
