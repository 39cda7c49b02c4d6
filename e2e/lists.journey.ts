import { expect, it } from 'vitest';
import { sendBuzz } from '../service/changes/buzzes';
import { aProject, emma, world } from '../service/testing';
import { openClient } from './client';

it('draws the next rows of a list in a browser that is never idle', async () => {
  const projects = Array.from({ length: 60 }, (_, index) => aProject({ name: `Shed ${index + 1}` }));
  const { link } = await openClient(
    { world: world({ projects }) },
    { user: emma, prepare: (page) => page.addInitScript('window.requestIdleCallback = () => 1') },
  );
  await link('Shed 20').waitFor();
});

it('brings the buttons behind a row out for a mouse, and hides them again', async () => {
  const state = world();
  sendBuzz(state, [emma.id], { buzzType: 'ix', fromUser: null, title: 'One' });
  const device = { viewport: { width: 390, height: 844 }, locale: 'en-GB' };
  const { press, button, link } = await openClient(
    { world: state },
    { user: emma, at: '/user/buzzs', device },
  );
  const isOut = () => expect.poll(async () => (await button('Delete One').boundingBox())!.x < 390);
  await button('Delete One').waitFor();
  expect(await button('Show actions').count()).toBe(0);
  await isOut().toBe(false);

  await link(/One/).hover();
  await press('Show actions');
  await isOut().toBe(true);
  await press('Hide actions');
  await isOut().toBe(false);
});
