import { expect, it } from 'vitest';
import { openClient } from './client';

it('starts without a complaint and shows the way to sign in', async () => {
  const { page, complaints } = await openClient();
  await page.getByText('Log in', { exact: true }).waitFor();
  expect(complaints).toEqual([]);
});
