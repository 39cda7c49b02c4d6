// @vitest-environment happy-dom
import { act } from 'react';
import { expect, it, vi } from 'vitest';
import { fetchUnseenBuzzCount, fetchWorkspace } from '@/data/store/accounts';
import { byRole, namesByRole, press } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { aProject, emma, signedIn, world } from '@/testing/signedIn';
import { HomeScreen } from './HomeScreen';

const setAppIconBadge = vi.hoisted(() => vi.fn());
vi.mock('@/platform/appIconBadge', () => ({ setAppIconBadge }));

const examples = { name: 'Project examples', projects: [aProject({ name: 'Sample' })] };

const open = async (given: Parameters<typeof world>[0]) => {
  const { app } = await signedIn(world(given));
  await app.fetch(fetchWorkspace());
  const drawn = await drawInApp(app, <HomeScreen />);
  await settle();
  return { app, ...drawn };
};
const invitation = () => namesByRole('heading').includes('New Project?');

it('invites to a first project while there is none but the example that stays closed', async () => {
  const { app } = await open({ folders: [examples] });
  expect(invitation()).toBe(true);
  await press(byRole('button', 'Project examples'));
  expect(invitation()).toBe(false);
  byRole('link', 'Sample');
  expect(await app.clients.localClient.get(`HOME_CLOSED_FOLDERS_${emma.id}`)).toBe('[]');
});

it('shows how many buzzes wait on the icon of the app, and none after the last was read', async () => {
  const { app } = await open({});
  expect(invitation()).toBe(true);
  setAppIconBadge.mockClear();
  for (const unseenCount of [3, 0]) {
    app.answer('me/notifications/unseen-count/', { unseenCount });
    await act(() => app.fetch(fetchUnseenBuzzCount()));
  }
  expect(setAppIconBadge.mock.calls).toEqual([[3], [0]]);
});
