import { expect, it } from 'vitest';
import type { Preferences } from '@/data/model';
import { checkBuzzAddress, isAddressVerified, isNumberOrEmpty } from './profileRules';

const address = (email: string, verified: boolean, primary = false) => ({
  id: email,
  email,
  verified,
  primary,
  primaryEmail: primary,
});
const userWith = (emailPro: Preferences['emailPro'] | undefined) => ({
  email: 'emma@work.example',
  emailAddresses: [address('old@work.example', false), address('emma@work.example', true, true)],
  preferences: { emailPro } as Preferences,
});

it.each([
  ['the primary one', 'MAIN', undefined, true],
  ['one that leaves the buzzes to the primary one', 'PRO', null, true],
  ['one of its own', 'PRO', address('desk@work.example', false), false],
  ['one of which the service says nothing', 'PRO', undefined, false],
] as const)('knows whether an address is verified: %s', (_, type, emailPro, isVerified) => {
  expect(isAddressVerified(userWith(emailPro), type)).toBe(isVerified);
});

it.each([
  ['', undefined],
  ['new@work.example', undefined],
  ['emma@work.example', undefined],
  ['desk@work.example', undefined],
  ['Tom@work.example', 'Email address already used'],
  ['tom@work', 'This email address is not valid'],
])('says of the buzz address "%s": %s', (email, message) => {
  const members = ['emma@work.example', 'desk@work.example', 'tom@work.example', null].map((email) => ({
    email,
  }));
  expect(checkBuzzAddress(email, 'PRO', userWith(address('desk@work.example', true)), members)?.message).toBe(
    message,
  );
});

it('takes for a code what reads as a number', () => {
  expect(['', '012345', ' 12 ', '-1.5', '1e3'].filter((text) => !isNumberOrEmpty(text))).toEqual([]);
  expect(['12a', '1,5', '1.2.', '1 2', '0x1f'].filter(isNumberOrEmpty)).toEqual([]);
});
