import { PASSWORD } from '@/testing/signedIn';
import { updateLocalStorageData, updatePreferences } from '../../accounts/preferences.records';
import { fetchUser, updateProfile, updateUser } from '../../accounts/user.records';
import type { Domain } from '../histories.fixtures';

export const ownAccount: Domain = {
  changes: {
    renameUser: ({ modify, choose, name }) =>
      modify(updateUser, { [choose(['firstName', 'lastName'])]: name() }),
    allowSound: ({ modify, choose }) =>
      modify(updatePreferences, { allowSoundBuzzNotification: choose([true, false]) }),
    changeAddress: ({ modify, choose }) =>
      modify(updatePreferences, {
        [choose(['emailPro', 'emailPerso'])]: choose(['emma@home.example', '', 'hart@work.example']),
        password: PASSWORD,
      }),
    describeUser: ({ modify, choose, name }) =>
      modify(updateProfile, { [choose(['company', 'homeTown'])]: name() }),
    keepColor: ({ modify, choose }) =>
      modify(updatePreferences, { [choose(['colorToAdd', 'colorToDelete'])]: choose(['123456', 'ABCDEF']) }),
    keepOption: ({ modify, choose, name }) =>
      modify(updateLocalStorageData, {
        localStorageData: { [choose(['one', 'other'])]: { global: name() } },
      }),
  },
  load: (app) => app.fetch(fetchUser()),
  picture: ({ root }) => {
    const { firstName, lastName, preferences, profile, emailAddresses } = root.getEntity();
    return { firstName, lastName, preferences, profile, emailAddresses };
  },
};
