import { expect, it } from 'vitest';
import { openClient } from './client';

it('starts without a complaint and without the other screens, and shows the way to sign in', async () => {
  const { page, complaints } = await openClient();
  await page.getByText('Log in', { exact: true }).waitFor();
  const loaded = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  const screens = loaded.flatMap((name) => /\w+Screen(?=-\w+\.js$)/.exec(name) ?? []);
  expect(screens).toEqual(['LoginScreen']);
  expect(complaints).toEqual([]);
});
