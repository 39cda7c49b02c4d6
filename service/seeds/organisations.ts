import type * as Server from '@/data/model/server';
import { newId, type Organisation, type State } from '../state';
import { daysOf } from './days';

export const addOrganisation = (
  state: State,
  settings: Partial<Server.CustomSettings> = {},
): Organisation => {
  const { ago } = daysOf(state);
  const organisation: Organisation = {
    id: newId(state, 'organisation'),
    createdAt: ago(700),
    updatedAt: ago(40),
    customSettings: {
      iconUrl: null,
      redirectUrl: null,
      color: null,
      noGradientColor: false,
      sessionTimeoutInMinutes: null,
      useSingleSessionPerUser: false,
      makeMfaMandatory: false,
      hrIdSeen: false,
      ...settings,
    },
    customFields: [],
    accounts: [],
  };
  state.organisations.set(organisation.id, organisation);
  return organisation;
};
