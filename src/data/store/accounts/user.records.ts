import * as restRequests from '@/data/api';
import { modifier, type RequestContext, refetchable, selector } from '@/data/manager/records';
import { memoized } from '../memoized';
import { getUserAccountId } from './currentUser';
import { setUser } from './user';

export const getUser = selector(({ store }) => {
  const user = store.root.getEntity();
  return { user: { ...user, offDays: store.collections.get('offdays').getEntities(user.offDaysIds) } };
});

export const getUserAccountIdMemoized = memoized(({ store }) => ({ accountId: getUserAccountId(store) }));

export const getAvatarInfosMemoized = memoized(({ store }) => {
  const { id, firstName, lastName, email, profile } = store.root.getEntity();
  return { user: { id, firstName, lastName, email, avatarUrl: profile?.avatarUrl } };
});

export const fetchUser = refetchable({
  requestName: 'fetchUser',
  fetch: ({ clients }: RequestContext<void>) => restRequests.authenticate(clients.restClient),
  onSuccess: ({ store, response }) => setUser(store, response.result),
});

/** Names that are left empty are for the service to refuse. */
export const updateUser = modifier({
  requestName: 'updateUser',
  isOptimistic: true,
  modify: ({ clients, param }: RequestContext<{ firstName?: string; lastName?: string }>) =>
    restRequests.patchUser(clients.restClient, param),
  onSuccess: ({ store, param: { firstName, lastName } }) =>
    setUser(store, { ...(firstName && { firstName }), ...(lastName && { lastName }) }),
});

export const updateProfile = modifier({
  requestName: 'updateProfile',
  modify: ({ clients, param }: RequestContext<Parameters<typeof restRequests.patchProfile>[1]>) =>
    restRequests.patchProfile(clients.restClient, param),
  onSuccess: ({ store, response }) => {
    if (response) store.root.setEntity({ profile: response.result });
  },
});
