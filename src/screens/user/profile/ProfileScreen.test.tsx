// @vitest-environment happy-dom
import { act } from 'react';
import { afterEach, expect, it } from 'vitest';
import type { SpecialField } from '@/data/model';
import { getOwnMember } from '@/data/store/accounts/currentAccount.records';
import { fetchWorkspace } from '@/data/store/accounts/workspace.records';
import { changeLanguage, getLanguage } from '@/i18n';
import { userProfileRoute } from '@/shell/routes';
import { allByRole, byRole, namesByRole, press, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { addOrganisation, emma, PASSWORD, signedIn, world } from '@/testing/signedIn';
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
const ticks = () =>
  allByRole('checkbox').map(({ element }) => element.getAttribute('aria-checked') === 'true');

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

it('saves each notification setting by itself, and shows what the service holds', async () => {
  const { app, me } = await open();
  await pressAndWait('Notifications');
  const [sound = '', campaigns = '', mails = ''] = namesByRole('checkbox');
  const saved = () => [
    me.preferences.allowSoundBuzzNotification,
    me.preferences.allowMarketingCampaigns,
    me.profile.sendBuzzEmails,
  ];
  const steps = [
    [sound, [false, false, true]],
    [campaigns, [false, true, true]],
    [mails, [false, true, false]],
    [sound, [true, true, false]],
  ] as const;
  for (const [name, settings] of steps) {
    await pressAndWait(name, 'checkbox');
    expect([ticks(), saved()]).toEqual([settings, settings]);
  }

  app.network.fetch = async () => Response.json({}, { status: 500 });
  await pressAndWait(mails, 'checkbox');
  expect(ticks()).toEqual([true, true, false]);
  expect(page()).toContain('Not saved');
});

it("lets the user fill in the organisation's fields for members, and takes a refused value back", async () => {
  const state = world();
  const { id, customFields } = addOrganisation(state);
  state.users.get(emma.id)!.organisations.push(id);
  const field = (label: string, isMember: boolean) =>
    ({ id: label, label, isMember, fieldType: 'boolean', isVisible: true }) as SpecialField;
  customFields.push(field('First aid', true), field('Billable', false), field('Échafaudage', true));
  const own = state.members.get(emma.member)!;
  own.subscriptionCustomValues = [{ customField: 'First aid', content: true, text: null, isVisible: true }];
  const { app } = await open(state);
  await pressAndWait('Special fields');
  expect(namesByRole('checkbox')).toEqual(['Échafaudage', 'First aid']);
  expect(ticks()).toEqual([false, true]);

  await pressAndWait('Échafaudage', 'checkbox');
  expect(own.subscriptionCustomValues).toMatchObject([{}, { customField: 'Échafaudage', content: true }]);
  app.network.fetch = async () => Response.json({}, { status: 500 });
  await pressAndWait('First aid', 'checkbox');
  expect(ticks()).toEqual([true, true]);
  expect(page()).toContain('Not saved');
});

it('has a text again that is refused after its tab was left', async () => {
  const state = world();
  const { id, customFields } = addOrganisation(state);
  state.users.get(emma.id)!.organisations.push(id);
  const notes = { id: 'notes', label: 'Notes', isMember: true, fieldType: 'text', isVisible: true };
  customFields.push(notes as SpecialField);
  const { app } = await open(state);
  const { fetch } = app.network;
  app.network.fetch = async (address, init) =>
    init?.method === 'PATCH' ? Response.json({}, { status: 500 }) : fetch(address, init);
  await pressAndWait('Special fields');
  await type(byRole('textbox', 'Notes'), 'Has a key');
  await pressAndWait('Badges', 'tab');
  await pressAndWait('Information', 'tab');
  await pressAndWait('Special fields');
  expect(byRole('textbox', 'Notes')).toHaveProperty('value', 'Has a key');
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

it('asks once for the catalogue of badges when that fails, and again when the user says so', async () => {
  const { app } = await open();
  const { fetch } = app.network;
  let requests = 0;
  app.network.fetch = async (address, init) => {
    if (!String(address).endsWith('/shop/badges/')) return fetch(address, init);
    requests += 1;
    return requests === 1 ? Response.json({}, { status: 500 }) : fetch(address, init);
  };
  await pressAndWait('Badges', 'tab');
  expect([requests, page()]).toEqual([1, expect.stringContaining('This could not be loaded')]);
  await pressAndWait('Try again');
  expect([requests, page()]).toEqual([2, expect.stringContaining('Lvl. 1')]);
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
