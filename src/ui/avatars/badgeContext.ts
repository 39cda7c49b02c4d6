import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getMemberships } from '@/data/store/accounts/memberships.records';
import type { BadgeContext } from './badgeLook';

/** What a badge shows of the user and of the invitation between the user and somebody else. */
export const getBadgeContext = selector(
  ({ store, param: relatedUserId }: { store: Store; param: string | undefined }): BadgeContext => {
    const { id, firstName = '', lastName = '', profile } = store.root.getEntity();
    const currentUser = { id, name: `${firstName} ${lastName}`, avatarUrl: profile?.avatarUrl };
    if (!relatedUserId || relatedUserId === id) return { currentUser };
    const membership = getMemberships
      .select({ store, param: undefined })
      .memberships.find(({ toUser, fromUser }) => [toUser?.id, fromUser?.id].includes(relatedUserId));
    return { currentUser, membershipStatus: membership?.status };
  },
);
