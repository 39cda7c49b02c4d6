import { defineCollection, type Filled } from './collection';
import type * as Server from './server';
import { without } from './without';

export type SpecialField = Filled<Server.SpecialField, 'choices'>;
export type CustomValue = Server.CustomValue;

/** An organisation: what the accounts of one customer share. */
export interface Subscription extends Omit<Filled<Server.Organisation, 'customSettings'>, 'accounts'> {
  customFields: SpecialField[];
  accountIds?: Server.Id[];
  applicationIds?: Server.Id[];
}
const withChoices = (field: Server.SpecialField) => (field.choices ? field : { ...field, choices: [] });
const trim = without(['plan', 'accounts']);
export const subscriptionsDef = defineCollection<
  Subscription,
  { plan: unknown; accounts: unknown; customFields: Server.SpecialField[] }
>()({
  key: 'subscriptions',
  idKey: 'id',
  entitySetter: ({ customFields, ...subscription }) =>
    ({
      ...trim(subscription),
      ...(customFields && { customFields: customFields.map(withChoices) }),
    }) as Subscription,
  blank: { customSettings: {}, customFields: [] },
});

type ArchivedSpecialField = Server.ArchivedField;
export const archivedSpecialFieldsDef = defineCollection<ArchivedSpecialField>()({
  key: 'archivedSpecialFields',
  idKey: 'id',
});

/** Its secret is for whoever has created it, and is never stored. */
export type ApiApplication = Omit<Server.ApiApplication, 'clientSecret'>;
export const subscriptionApiApplicationsDef = defineCollection<ApiApplication, { clientSecret: string }>()({
  key: 'subscriptionApiApplications',
  idKey: 'id',
  entitySetter: ({ clientSecret: _, ...application }) => application as ApiApplication,
});

export const SPECIAL_FIELDS_TYPES = {
  TEXT: 'text',
  NUMERIC: 'numeric',
  CHOICES: 'choices',
  MULTI: 'multi',
  DATE: 'date',
  BOOLEAN: 'boolean',
} as const;
export const CUSTOM_FIELDS_INPUTS_LENGTHS = { FIELD_LABEL: 35, FIELD_VALUE: 1000 } as const;

export const APPLICATION_CLIENT_TYPES = { CONFIDENTIAL: 'confidential', PUBLIC: 'public' } as const;
export const APPLICATION_GRANT_TYPES = {
  AUTHORIZATION_CODE: 'authorization-code',
  IMPLICIT: 'implicit',
  PASSWORD: 'password',
  CLIENT_CREDENTIALS: 'client-credentials',
  OPENID_HYBRID: 'openid-hybrid',
} as const;
export const APPLICATION_ALGORITHM_TYPES = {
  NO_ALGORITHM: '',
  RS256_ALGORITHM: 'RS256',
  HS256_ALGORITHM: 'HS256',
} as const;
