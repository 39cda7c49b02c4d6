import * as currentUserApi from '@/data/api/currentUser';
import * as organisationApi from '@/data/api/organisation';
import { fetcher, type RequestContext, selector } from '@/data/manager/records';
import { getBadges } from './extendedMember';

/** The texts come in the language of the request: each language is another load. */
export const fetchBadges = fetcher({
  requestName: 'fetchBadges',
  runtimeCache: true,
  fetch: ({ clients }: RequestContext<{ currentLocale: string } | undefined>) =>
    organisationApi.getBadges(clients.restClient),
  onSuccess: ({ store, response: { result: badges } }) => {
    store.collections.get('badges').setEntities(badges);
    store.root.setEntity({ badgeIds: badges.map(({ badgeId }) => badgeId) });
  },
});

export const fetchMyBadges = fetcher({
  requestName: 'fetchMyBadges',
  fetch: ({ clients }: RequestContext<void>) => currentUserApi.getMyBadges(clients.restClient),
  onSuccess: ({ store, response }) => store.root.setEntity({ myBadges: response.result }),
});

export const getUserBadges = selector(({ store }) => ({
  myBadges: getBadges(store, store.root.getEntity().myBadges),
}));
