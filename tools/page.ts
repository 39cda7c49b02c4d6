import { copyFile, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { expo } from './expo';

/** Builds the client for the browser: `client.html`, and a start page that shows it in a phone's size. */
export const buildPage = async (folder: string) => {
  await rm(folder, { recursive: true, force: true });
  console.log('Building the client …');
  // Expo would name each of its files. Errors have a channel of their own.
  await expo(['export', '--platform', 'web', '--output-dir', folder], { CI: '1' }, 'ignore');
  await rename(join(folder, 'index.html'), join(folder, 'client.html'));
  await copyFile(new URL('start.html', import.meta.url), join(folder, 'index.html'));
};
