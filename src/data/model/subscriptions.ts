import { defineCollection } from './collection';
import type * as Server from './server';

export type SpecialField = Server.SpecialField;
export type CustomValue = Server.CustomValue;

/** An organisation: what the accounts of one customer share. */
export interface Subscription extends Omit<Server.Organisation, 'accounts'> {
  accountIds?: Server.Id[];
  applicationIds?: Server.Id[];
}
export const subscriptionsDef = defineCollection<Subscription, { plan: unknown; accounts: unknown }>()({
  key: 'subscriptions',
  idKey: 'id',
});

export type ArchivedSpecialField = Server.ArchivedField;
export const archivedSpecialFieldsDef = defineCollection<ArchivedSpecialField>()({
  key: 'archivedSpecialFields',
  idKey: 'id',
});

export type ApiApplication = Server.ApiApplication;
export const subscriptionApiApplicationsDef = defineCollection<ApiApplication>()({
  key: 'subscriptionApiApplications',
  idKey: 'id',
});
