/*
 * Builds the requests for two kinds of invitation kept under `me`. Memberships concern users who
 * already have an id and can be listed, requested, answered with a status and deleted.
 * Sponsorships are sent to an email address and can be listed and sent.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import { pick } from './body';

export const getMemberships = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Membership[]>>({ url: path('me', 'memberships') });

/**
 * The body is a bare array with one object per member: `['a', 'b']` becomes `[{ member: 'a' }, {
 * member: 'b' }]`. An empty list sends an empty array, and duplicates are not removed.
 */
export const sendMembershipInvitation = (
  rest: RestClient,
  { memberIds }: { memberIds: readonly Server.Id[] },
) =>
  rest.request<Server.Envelope<Server.Membership[]>>({
    url: path('me', 'memberships'),
    method: 'POST',
    body: memberIds.map((member) => ({ member })),
  });

export const patchMembership = (
  rest: RestClient,
  { membershipId, status }: { membershipId: Server.Id; status: Server.Membership['status'] },
) =>
  rest.request<Server.Envelope<Server.Membership>>({
    url: path('me', 'memberships', value(membershipId)),
    method: 'PATCH',
    body: { status },
  });

export const deleteMembership = (rest: RestClient, { membershipId }: { membershipId: Server.Id }) =>
  rest.request<void>({ url: path('me', 'memberships', value(membershipId)), method: 'DELETE' });

export const getSponsorships = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Sponsorship[]>>({ url: path('me', 'sponsorships') });

/**
 * The email is required even when `memberId` is given.
 */
export interface SponsorshipInvitation {
  memberId?: Server.Id;
  email: string;
  firstName?: string;
  lastName?: string;
  message?: string;
  position?: string;
  teamSize?: string;
}
/**
 * `memberId` is renamed to `toUser` and so stands apart from the picked keys, which keep their
 * names.
 */
export const sendSponsorshipInvitation = (rest: RestClient, invitation: SponsorshipInvitation) =>
  rest.request<Server.Envelope<Server.Sponsorship>>({
    url: path('me', 'sponsorships'),
    method: 'POST',
    body: {
      toUser: invitation.memberId,
      ...pick(invitation, ['email', 'firstName', 'lastName', 'message', 'position', 'teamSize']),
    },
  });
