// @vitest-environment happy-dom
import { act } from 'react';
import { Text } from 'react-native';
import { expect, it, onTestFinished } from 'vitest';
import { login, logout } from '@/data/store/accounts/session.records';
import { fetchUser } from '@/data/store/accounts/user.records';
import { changeLanguage, LANGUAGES, t, useLanguage } from '@/i18n';
import { type UpdateLanguage, useUpdateLanguage } from '@/shell/language';
import { drawInApp, settle } from '@/testing/drawInApp';
import { emma, openApp, PASSWORD, signedIn, world } from '@/testing/signedIn';
import { LanguageProvider } from './LanguageProvider';

it('speaks the language of the device, then the one of the user, and keeps it after signing out', async () => {
  const state = world();
  Object.assign(state.users.get(emma.id)!.preferences, { uiLanguage: 'fr', uiDateFormat: 'BE' });
  const app = openApp((await signedIn(state)).service);
  onTestFinished(() => changeLanguage(LANGUAGES.enUS));
  await changeLanguage(LANGUAGES.frFR); // loads the texts
  await changeLanguage(LANGUAGES.enGB);

  let updateLanguage: UpdateLanguage = () => {};
  const View = () => {
    useLanguage();
    updateLanguage = useUpdateLanguage();
    return <Text>{t('sidebar.projects')}</Text>;
  };
  await drawInApp(
    app,
    <LanguageProvider restClient={app.clients.restClient}>
      <View />
    </LanguageProvider>,
  );
  const spoken = async () => {
    await settle();
    return [document.body.textContent, app.clients.restClient.getHeaders()['Accept-Language']];
  };
  expect(await spoken()).toEqual(['Projects', 'en-GB']);

  await act(() => app.modify(login, { email: emma.email, password: PASSWORD }));
  expect(await spoken()).toEqual(['Projets', 'fr-BE']);

  // A choice that is still being saved outlives an answer with the old one.
  act(() => updateLanguage(LANGUAGES.enCA));
  await act(() => app.fetch(fetchUser()));
  expect(await spoken()).toEqual(['Projects', 'en-CA']);
  await act(() => app.modify(logout));
  expect(await spoken()).toEqual(['Projects', 'en-CA']);
});
