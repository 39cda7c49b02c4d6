// @vitest-environment happy-dom
import { act } from 'react';
import { afterEach, expect, it } from 'vitest';
import { getOwnMember } from '@/data/store/accounts/currentAccount.records';
import { fetchWorkspace } from '@/data/store/accounts/workspace.records';
import { changeLanguage, getLanguage } from '@/i18n';
import { userProfileRoute } from '@/shell/routes';
import { allByRole, byRole, namesByRole, press, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { emma, PASSWORD, signedIn, world } from '@/testing/signedIn';
import { ProfileScreen } from './ProfileScreen';

afterEach(() => act(() => changeLanguage('en')));

const open = async (state = world()) => {
  const { app } = await signedIn(state);
  await app.fetch(fetchWorkspace());
  const place = { path: userProfileRoute.path, pathname: '/user/profile/my-parameters' };
  const drawn = await drawInApp(app, <ProfileScreen />, place);
  await settle();
  return { app, me: state.users.get(emma.id)!, ...drawn };
};
const pressAndWait = async (name: string, role = 'button') => {
  await press(byRole(role, name));
  await settle();
  await settle();
};
const page = () => document.body.textContent;

it('opens on the information, where a new name is that of the own member, too', async () => {
  const { app, history } = await open();
  expect(history.location().pathname).toBe('/user/profile/informations');
  await pressAndWait('First name Emma');
  await type(byRole('textbox', 'First name'), 'Emmeline');
  await pressAndWait('Confirm');
  expect(app.select(getOwnMember()).ownMember?.name).toBe('Emmeline Hart');
});

it('says what is wrong with a buzz address or its password, and stays for the next try', async () => {
  const { me } = await open();
  await pressAndWait('Notifications');
  await pressAndWait(`Personal Buzz ${emma.email}`);
  await type(byRole('textbox', 'Personal Buzz'), 'emma@home');
  expect(page()).toContain('This email address is not valid');
  await type(byRole('textbox', 'Personal Buzz'), 'emma@home.example');
  await type(byRole('textbox', 'Password'), 'wrong');
  await pressAndWait('Confirm');
  expect(page()).toContain('The entered password is incorrect.');

  await type(byRole('textbox', 'Password'), PASSWORD);
  await pressAndWait('Confirm');
  expect(me.emailAddresses.at(-1)?.email).toBe('emma@home.example');
  await pressAndWait('Resend');
  expect(page()).toContain('The verification email has been sent');
  expect(namesByRole('button')).not.toContain('Resend');
});

it('changes the language before the answer, and back after a refusal', async () => {
  const { app } = await open();
  const saved = app.store.root.getEntity().preferences?.fullUiLanguage;
  await pressAndWait('Language');
  await press(allByRole('combobox')[0]!.element);
  const refusal = Promise.withResolvers<Response>();
  app.network.fetch = () => refusal.promise;
  await pressAndWait('Français (Canada)', 'radio');
  await expect.poll(getLanguage).toBe('fr-CA');
  await act(async () => refusal.resolve(Response.json({}, { status: 400 })));
  await expect.poll(getLanguage).toBe(saved);
});

it('deletes a device once, however often that is confirmed', async () => {
  const state = world();
  const device = { id: 'phone', name: 'Phone', dateJoined: '2026-03-04T12:00:00Z', lastSession: null };
  const { app, me } = await open(state);
  me.devices = [{ ...device, isVerified: true, secret: '' }];
  await pressAndWait('Badges', 'tab');
  await pressAndWait('Information', 'tab');
  await pressAndWait('Multi-Factor Authentication');
  await pressAndWait('Phone');
  expect(page()).toContain('Created on');
  expect(page()).not.toContain('Last session on');

  await pressAndWait('Remove Phone');
  const { fetch } = app.network;
  const way = Promise.withResolvers<void>();
  let requests = 0;
  app.network.fetch = async (...call) => {
    requests += 1;
    await way.promise;
    return fetch(...call);
  };
  await pressAndWait('Confirm');
  await pressAndWait('Confirm');
  way.resolve();
  await settle();
  await settle();
  expect([requests, me.devices, namesByRole('button').includes('Phone')]).toEqual([1, [], false]);
});

it('lets nothing be typed while the phone is offline', async () => {
  const { setConnected } = await open();
  await setConnected(false);
  expect(page()).toContain('Emma');
  expect(namesByRole('button')).not.toContain('First name Emma');
});
