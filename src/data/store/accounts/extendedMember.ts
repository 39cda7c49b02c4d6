import type { Store } from '@/data/manager/storeTypes';
import type { Badge, BadgeProgress, Member } from '@/data/model';
import { derived } from '../derived';

export interface UserBadge extends BadgeProgress {
  /** Missing while the catalogue is not loaded. */
  badge?: Badge;
}
export interface ExtendedMember extends Omit<Member, 'badges'> {
  badges: UserBadge[];
}

const withBadge = derived(
  (progress: BadgeProgress, found: { badge: Badge | undefined }): UserBadge => ({
    ...progress,
    ...found,
  }),
);

const withBadges = derived(
  (member: Member, found: { badges: UserBadge[] }): ExtendedMember => ({
    ...member,
    ...found,
  }),
);

export const getBadges = ({ collections }: Store, progress: readonly BadgeProgress[] | undefined) =>
  (progress ?? []).map((entry) =>
    withBadge(entry, { badge: collections.get('badges').getEntity(entry.badgeId) }),
  );

/** A member with the badges that the earned ones belong to. */
export const getExtendedMember = <Found extends Member | null | undefined>(store: Store, member: Found) =>
  (member && withBadges(member, { badges: getBadges(store, member.badges) })) as
    | ExtendedMember
    | Exclude<Found, Member>;
