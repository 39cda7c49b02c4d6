// @vitest-environment happy-dom

import { act } from 'react';
import { expect, test } from 'vitest';
import { createManager, drawWith } from '@/data/manager/manager.fixtures';
import { inviteStatus } from '@/data/model';
import type { Membership } from '@/data/model/server';
import { CV_UI_COLORS } from '../theme';
import { AvatarBadge } from './AvatarBadge';
import { type BadgeSubject, badgeLook, defaultOutlineWidth } from './badgeLook';
import { getPersonInitials, getProjectInitials } from './initials';
import { toHexColor } from './ProjectAvatar';
import { AVATAR_FORMAT, getAvatarPath, getDemoAvatarPath, getHexagonalAvatarPath } from './pictureUrls';

test('pictures are delivered in the size and shape of the avatar', () => {
  const addressOf = (url: string) => url.slice(url.indexOf('/corvanta'));
  expect(addressOf(getAvatarPath('v1/abc.png', AVATAR_FORMAT[50]))).toBe(
    '/corvanta/image/upload/w_50,h_50,c_fit,b_transparent/v1/abc.png',
  );
  expect(addressOf(getHexagonalAvatarPath('v1/abc.png', AVATAR_FORMAT[200]))).toBe(
    '/corvanta/image/upload/l_hexagon_sample,fl_cutter,f_auto/w_200,h_200,c_fit,b_transparent/v1/abc.png',
  );
  expect(getDemoAvatarPath('v1/abc.png')).toMatch(/\/images\/mobile_avatars\/abc\.webp$/);
});

test.each([
  ['Jean-Luc Dupont', 'JD', 'JD'],
  ['élodie anne marie dupré', 'ÉAM', 'ÉA'],
  ['Marketing plan 2024', 'MP2', 'MP'],
  ['[Draft] (Plan)', 'DP', '[P'],
  [' ! ', '', ''],
])('%j has the initials %j as a person and %j as a project', (name, person, project) => {
  expect([getPersonInitials(name), getProjectInitials(name)]).toEqual([person, project]);
});

test.each([
  ['E5CD87', '#E5CD87'],
  ['#E5CD87', '#E5CD87'],
  ['hsl(180, 63%, 50%)', '#2fd0d0'],
  [null, CV_UI_COLORS.PROJECT_DEFAULT_COLOR],
])('a project of the colour %s is drawn in %s', (color, hex) => {
  expect(toHexColor(color)).toBe(hex);
});

const { GOLD, EMPHASIS_DARK, COMPLEMENTARY, WHITE } = CV_UI_COLORS;
const { accepted, pending, rejected } = inviteStatus;
const ann = { name: 'Ann Lee', avatarUrl: 'v1/ann.png' };
const colleague = { member: { ...ann, relatedUser: { id: '2' } } };

test.each<[string, BadgeSubject, number | undefined, object]>([
  ['the user', {}, undefined, { text: 'EM', picture: 'v1/me.png', outline: GOLD }],
  ["the user's own member", { member: { ...ann, relatedUser: { id: '1' } } }, pending, { outline: GOLD }],
  ['a colleague', colleague, accepted, { text: 'AL', picture: ann.avatarUrl, outline: EMPHASIS_DARK }],
  ['one who has not answered', colleague, pending, { outline: COMPLEMENTARY, isDashed: true }],
  ['one who was never invited', colleague, undefined, { outline: COMPLEMENTARY }],
  ['one who refused', colleague, rejected, { text: 'AL', picture: ann.avatarUrl }],
  [
    'an invited person without an account',
    { member: { ...ann, inviteStatus: pending } },
    undefined,
    { text: 'AL', background: WHITE, textColor: COMPLEMENTARY, isDashed: true },
  ],
  ['a person without an account', { member: ann }, undefined, { picture: ann.avatarUrl, background: WHITE }],
  ['further members', { members: [1, 2, 3], withPlusPrefix: true }, undefined, { text: '+3' }],
])('%s', (_, subject, membershipStatus, look) => {
  const currentUser = { id: '1', name: 'Emma Moreau', avatarUrl: 'v1/me.png' };
  const actual = badgeLook(subject, { currentUser, membershipStatus });
  expect(actual).toMatchObject(look);
  if (!('picture' in look)) return;
  expect(actual.outline).toBe('outline' in look ? look.outline : actual.outline);
});

test('small badges have a bold outline', () => {
  expect([20, 40, 87, 200].map(defaultOutlineWidth)).toEqual([15.4, 13.8, 10, 10]);
});

test('a badge finds the invitation of its member, whoever sent it', async () => {
  const manager = createManager();
  const { root, collections } = manager.getStore();
  root.setEntity({ id: '1', accountId: '9' });
  collections.get('accounts').setEntity({ id: '9', membershipsIds: ['5'] });
  collections.get('memberships').setEntity({
    id: '5',
    fromUser: { id: '2' },
    toUser: { id: '1' },
    status: accepted,
  } as Membership);
  await drawWith(manager, <AvatarBadge dimension={40} {...colleague} />);
  expect(document.querySelector(`[stroke="${EMPHASIS_DARK}"]`)).not.toBeNull();
});

test.each([
  ['load', { text: '', hasPicture: true }],
  ['error', { text: 'AL', hasPicture: false }],
])('a badge shows the initials until its picture is there: %s', async (event, expected) => {
  const member = { ...colleague.member, name: 'Ann Lee', avatarUrl: `v1/${event}.png` };
  const draw = async () => {
    await drawWith(createManager(), <AvatarBadge dimension={40} member={member} />);
    return [...document.querySelectorAll('svg')].at(-1)!;
  };
  const badge = await draw();
  expect(badge.textContent).toBe('AL');
  act(() => void badge.querySelector('image')!.dispatchEvent(new Event(event)));
  expect({ text: badge.textContent, hasPicture: !!badge.querySelector('image') }).toEqual(expected);
  // The next badge knows of a picture that was there.
  expect((await draw()).textContent).toBe(expected.text);
});
