import { findChromium } from '../tools/chromium';
import { buildPage } from '../tools/page';

/** All journeys walk through one build of the client, each with a service and a browser window of its own. */
export default async () => {
  process.env.CHROME_PATH = findChromium();
  await buildPage('dist/web');
};
