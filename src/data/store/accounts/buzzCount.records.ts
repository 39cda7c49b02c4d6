import * as buzzsApi from '@/data/api/buzzs';
import { type RequestContext, refetchable } from '@/data/manager/records';

export const fetchUnseenBuzzCount = refetchable({
  requestName: 'fetchUnseenBuzzCount',
  fetch: ({ clients }: RequestContext<void>) => buzzsApi.getNotificationsUnseenCount(clients.restClient),
  onSuccess: ({ store, response }) => store.root.setEntity({ unseenBuzzCount: response.result.unseenCount }),
});
