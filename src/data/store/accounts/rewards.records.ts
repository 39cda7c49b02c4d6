import * as restRequests from '@/data/api';
import { fetcher, modifier, type RequestContext, selector } from '@/data/manager/records';

export const fetchRewardsCategories = fetcher({
  requestName: 'fetchRewardsCategories',
  fetch: ({ clients }: RequestContext<void>) => restRequests.getRewardsCategories(clients.restClient),
  onSuccess: ({ store, response }) => store.root.setEntity({ rewardsCategories: response.result }),
});

export const getRewardsCategories = selector(({ store }) => ({
  rewardsCategories: store.root.getEntity().rewardsCategories,
}));

export const sendReward = modifier({
  requestName: 'sendReward',
  modify: ({ clients, param }: RequestContext<restRequests.NewReward>) =>
    restRequests.postReward(clients.restClient, param),
});
