// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { byRole, press, type } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aUser, emma, signedIn, world } from '@/testing/signedIn';
import { emptyContact, isComplete, toInvitation } from './contact';
import { SponsorshipsScreen } from './SponsorshipsScreen';

const ada = { ...emptyContact, firstName: ' Ada', lastName: 'King', email: 'Ada@Engines.example' };

it.each([
  [{}, true],
  [{ firstName: '  ' }, false],
  [{ lastName: '' }, false],
  [{ email: '' }, false],
  [{ email: 'ada@engines.example ' }, false],
  [{ email: 'ada@gmial.com' }, false],
])('can send a contact with %j: %s', (change, canSend) => {
  expect(isComplete({ ...ada, ...change })).toBe(canSend);
});

it('sends the address in lower case, the rest as typed, and nothing that is empty', () => {
  const always = { firstName: ' Ada', lastName: 'King', email: 'ada@engines.example' };
  const more = { position: 'Analyst', teamSize: '1to5', message: ' Have a look ' };
  expect(toInvitation({ ...ada, message: '  ' })).toStrictEqual(always);
  expect(toInvitation({ ...ada, ...more })).toStrictEqual({ ...always, ...more });
});

const tom = aUser();

it.each([
  ['the own address', emma.email.toUpperCase(), "You can't use your own email address", ''],
  ['somebody who has an account', tom.email, 'account', tom.email],
])('says why it does not recommend to %s, and keeps the form', async (_, email, reason, kept) => {
  const { app } = await signedIn(world({ users: [tom] }));
  await drawInApp(app, <SponsorshipsScreen />);
  await press(byRole('button', 'Sponsor now'));
  await type(byRole('textbox', 'First name'), 'Ada');
  await type(byRole('textbox', 'Last name'), 'King');
  await type(byRole('textbox', 'Professional email address'), email);
  await press(byRole('button', 'Send sponsorship request'));
  await settle();
  expect(document.body.textContent).toContain(reason);
  expect(document.body.textContent).toContain('Hello Ada King,');
  expect(byRole('textbox', 'Professional email address')).toHaveProperty('value', kept);
});
