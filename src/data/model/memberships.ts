import { defineCollection } from './collection';
import type * as Server from './server';

type IncomingFields = { member: { id: Server.Id } | Server.Id | null };

/** An invitation to work together. */
export interface Membership extends Omit<Server.Membership, 'member'> {
  member: Server.Id | null;
}

export const membershipsDef = defineCollection<Membership, IncomingFields>()({
  key: 'memberships',
  idKey: 'id',
});

/** The invitation of somebody who has no user account yet, which the service rewards. */
export interface Sponsorship extends Omit<Server.Sponsorship, 'member'> {
  member: Server.Id | null;
}

export const sponsorshipsDef = defineCollection<Sponsorship, IncomingFields>()({
  key: 'sponsorships',
  idKey: 'id',
});
