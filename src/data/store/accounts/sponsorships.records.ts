import * as invitationsApi from '@/data/api/invitations';
import { fetcher, modifier, type RequestContext } from '@/data/manager/records';
import { idsOf } from '../idLists';
import { getUserAccountId } from './currentUser';

export const fetchSponsorships = fetcher({
  requestName: 'fetchSponsorships',
  fetch: ({ clients }: RequestContext<void>) => invitationsApi.getSponsorships(clients.restClient),
  onSuccess: ({ store, response: { result: sponsorships } }) => {
    const id = getUserAccountId(store);
    store.collections.get('sponsorships').setEntities(sponsorships);
    if (id) store.collections.get('accounts').setEntity({ id, sponsorshipsIds: idsOf(sponsorships) });
  },
});

export const sendSponsorshipInvitation = modifier({
  requestName: 'sendSponsorshipInvitation',
  modify: ({ clients, param }: RequestContext<invitationsApi.SponsorshipInvitation>) =>
    invitationsApi.sendSponsorshipInvitation(clients.restClient, param),
});
