import { inviteStatus } from '@/data/model/memberships';
import { CV_UI_COLORS } from '../theme';
import { getPersonInitials } from './initials';

const { COMPLEMENTARY, EMPHASIS_DARK, GOLD, GREY_68, GREY_86, WHITE } = CV_UI_COLORS;
const { accepted, created, pending } = inviteStatus;

/** What a badge reads of a member, of an account or of a project. */
export interface BadgeMember {
  name?: string | null;
  avatarUrl?: string | null;
  relatedUser?: { id: string } | null;
  inviteStatus?: number | null;
}

export interface BadgeSubject {
  member?: BadgeMember | null;
  /** Only their number is shown. */
  members?: readonly unknown[];
  withPlusPrefix?: boolean;
  /** A plain placeholder. */
  shadow?: boolean;
  /** A lighter one. */
  ghost?: boolean;
}

/** What the badge takes from the store: the user, and the invitation between the user and the member. */
export interface BadgeContext {
  currentUser: { id?: string; name: string; avatarUrl?: string | null };
  membershipStatus?: number;
}

interface BadgeLook {
  text?: string;
  /** The path of a stored picture, which is shown in place of the text. */
  picture?: string | null;
  background?: string;
  textColor?: string;
  outline?: string;
  /** In units of the drawing. */
  outlineWidth?: number;
  isDashed?: boolean;
}

const outlined = (outline: string): BadgeLook => ({ outline, outlineWidth: 15 });

const relationLook = (status: number | undefined): BadgeLook => {
  if (status === undefined) return outlined(COMPLEMENTARY);
  if (status === accepted) return outlined(EMPHASIS_DARK);
  if (status === pending) return { ...outlined(COMPLEMENTARY), isDashed: true };
  return {};
};

const memberLook = (member: BadgeMember, { currentUser, membershipStatus }: BadgeContext): BadgeLook => {
  const { name, relatedUser, avatarUrl: picture } = member;
  const text = getPersonInitials(name ?? '');
  if (relatedUser) {
    // Members, authors and senders each bring a copy of the user's picture, which knows nothing of a new one.
    if (relatedUser.id === currentUser.id) return { text, picture: currentUser.avatarUrl, ...outlined(GOLD) };
    return { text, picture, ...relationLook(membershipStatus) };
  }
  const look = { text, background: WHITE, textColor: COMPLEMENTARY, ...outlined(COMPLEMENTARY) };
  const isInvited = member.inviteStatus === created || member.inviteStatus === pending;
  return isInvited ? { ...look, isDashed: true } : { ...look, picture };
};

/** How a person stands to the user shows in the outline. */
export const badgeLook = (subject: BadgeSubject, context: BadgeContext): BadgeLook => {
  const { member, members, withPlusPrefix, shadow, ghost } = subject;
  if (member) return memberLook(member, context);
  if (members) return { text: `${withPlusPrefix ? '+' : ''}${members.length}` };
  if (shadow) return { background: GREY_68 };
  if (ghost) return { background: GREY_86 };
  const { name, avatarUrl } = context.currentUser;
  return { text: getPersonInitials(name), picture: avatarUrl, ...outlined(GOLD) };
};

/** Of badges whose kind sets none. */
export const defaultOutlineWidth = (dimension: number) => (dimension < 87 ? 17 - 0.08 * dimension : 10);
