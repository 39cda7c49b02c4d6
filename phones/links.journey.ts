import { expect, it } from 'vitest';
import { emma } from '../service/testing';
import { openClient } from './client';
import { taskLink, withHouse } from './house';
import { mountApp, unmountApp } from './runApp';

it('follows a link that starts a new activity in the living process of Android', async () => {
  const { app, device, wait, names } = await openClient('android', withHouse(), { user: emma });
  unmountApp(app);
  await wait();
  expect(names()).toEqual([]);

  Object.assign(device, { launchLink: taskLink, showsSplash: true });
  mountApp(app);
  await wait();
  expect(names()).toContain('Add an attachment');
  expect(device.showsSplash).toBe(false);
});
