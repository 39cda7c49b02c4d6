import * as currentUserApi from '@/data/api/currentUser';
import { fetcher, modifier, type RequestContext, selector } from '@/data/manager/records';

export const fetchRewardsCategories = fetcher({
  requestName: 'fetchRewardsCategories',
  fetch: ({ clients }: RequestContext<void>) => currentUserApi.getRewardsCategories(clients.restClient),
  onSuccess: ({ store, response }) => store.root.setEntity({ rewardsCategories: response.result }),
});

export const getRewardsCategories = selector(({ store }) => ({
  rewardsCategories: store.root.getEntity().rewardsCategories,
}));

export const sendReward = modifier({
  requestName: 'sendReward',
  modify: ({ clients, param }: RequestContext<currentUserApi.NewReward>) =>
    currentUserApi.postReward(clients.restClient, param),
});
