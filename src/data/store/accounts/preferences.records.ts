/*
 * Reads and changes the user's preferences, which live on the root entity. Both changes write them
 * through `setPreferences`, so the stored form has passed `withFullUiLanguage`.
 * `updatePreferences` stores what the server answers, whereas `updateLocalStorageData` merges the
 * caller's options itself.
 */
import * as currentUserApi from '@/data/api/currentUser';
import { modifier, type RequestContext, selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Preferences } from '@/data/model';
import type * as Server from '@/data/model/server';
import { withFullUiLanguage } from './user';

const setPreferences = (store: Store, preferences: Server.Preferences) =>
  store.root.setEntity({ preferences: withFullUiLanguage(preferences) });

export const getPreferences = selector(({ store }) => ({
  preferences: store.root.getEntity().preferences ?? null,
}));

/**
 * Null means that the preferences are not loaded yet; an empty object means that they are, but
 * hold no options.
 */
export const getLocalStorageData = selector(({ store }) => {
  const { preferences } = store.root.getEntity();
  return { localStorageData: preferences ? (preferences.localStorageData ?? {}) : null };
});

type Change = Pick<
  currentUserApi.PreferenceFields,
  | 'allowMarketingCampaigns'
  | 'allowSoundBuzzNotification'
  | 'colorToDelete'
  | 'colorToAdd'
  | 'emailPro'
  | 'emailPerso'
  | 'showTimelogPricing'
  | 'password'
> & { fullUiLanguage?: string; projectId?: Server.Id };

export const updatePreferences = modifier({
  requestName: 'updatePreferences',
  modify: ({ clients, param: { fullUiLanguage, projectId, ...fields } }: RequestContext<Change>) => {
    // Splits the one value of the form into the two fields of the request: 'en-US' gives 'en' and
    // 'US', and 'fr' leaves the date format undefined. Without a language both are undefined.
    const [uiLanguage, uiDateFormat] = (fullUiLanguage?.split('-') ?? []) as [
      Preferences['uiLanguage']?,
      Preferences['uiDateFormat']?,
    ];
    return currentUserApi.patchPreferences(clients.restClient, {
      ...fields,
      uiLanguage,
      uiDateFormat,
      project: projectId,
    });
  },
  // The user's addresses follow those of the buzzes.
  outdatesLoads: ({ param }) => param.emailPro !== undefined || param.emailPerso !== undefined,
  onSuccess: ({ store, response }) => {
    if (!response) return;
    setPreferences(store, response.result);
    // A colour preference can also recolour existing items. The answer names them, and without
    // `impactedItems` the loop has nothing to do.
    const { itemIds = [], newColor } = response.impactedItems ?? {};
    const items = store.collections.get('items');
    for (const { id } of items.getEntities(itemIds)) items.setEntity({ id, color: newColor });
  },
});

/** Sends the changed options alone. */
export const updateLocalStorageData = modifier({
  requestName: 'updateLocalStorageData',
  isOptimistic: true,
  modify: ({
    clients,
    param,
  }: RequestContext<
    Pick<currentUserApi.PreferenceFields, 'isFirstTime'> & Pick<Preferences, 'localStorageData'>
  >) => currentUserApi.patchPreferences(clients.restClient, param),
  onSuccess: ({ store, param }) => {
    const { preferences } = store.root.getEntity();
    if (!preferences) return;
    // The param holds just the changed options, so the others must be carried over: { a: 1, b: 2 }
    // changed by { b: 3 } becomes { a: 1, b: 3 }.
    const localStorageData = { ...preferences.localStorageData, ...param.localStorageData };
    setPreferences(store, { ...preferences, localStorageData });
  },
});
