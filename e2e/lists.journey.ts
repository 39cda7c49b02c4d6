import { expect, it } from 'vitest';
import { sendBuzz } from '../service/changes/buzzes';
import { aProject, emma, world } from '../service/testing';
import { openClient } from './client';

it('draws the next rows of a list in a browser that is never idle', async () => {
  const projects = Array.from({ length: 60 }, (_, index) => aProject({ name: `Shed ${index + 1}` }));
  const { page } = await openClient(
    { world: world({ projects }) },
    { user: emma, prepare: (page) => page.addInitScript('window.requestIdleCallback = () => 1') },
  );
  await page.getByRole('link', { name: 'Shed 20', exact: true }).waitFor();
});

it('brings the buttons behind a row out for a mouse, and hides them again', async () => {
  const state = world();
  sendBuzz(state, [emma.id], { buzzType: 'ix', fromUser: null, title: 'One' });
  const device = { viewport: { width: 390, height: 844 }, locale: 'en-GB' };
  const { page } = await openClient({ world: state }, { user: emma, at: '/user/buzzs', device });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const isOut = () => expect.poll(async () => (await button('Delete One').boundingBox())!.x < 390);
  await button('Delete One').waitFor();
  expect(await button('Show actions').count()).toBe(0);
  await isOut().toBe(false);

  await page.getByRole('link', { name: 'One' }).hover();
  await button('Show actions').click();
  await isOut().toBe(true);
  await button('Hide actions').click();
  await isOut().toBe(false);
});
