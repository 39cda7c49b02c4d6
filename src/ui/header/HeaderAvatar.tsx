import { AvatarBadge } from '../avatars/AvatarBadge';
import type { BadgeMember } from '../avatars/badgeLook';
import { CV_UI_COLORS } from '../theme';
import { HEADER_AVATAR_SIZE } from './HeaderLayout';

/** Whose screen it is: the user's, unless a member is named. */
export const HeaderAvatar = ({ member }: { member?: BadgeMember }) => (
  <AvatarBadge member={member} dimension={HEADER_AVATAR_SIZE} borderColor={CV_UI_COLORS.WHITE} />
);
