import { once } from 'node:events';
import { listen } from '../service/listen';
import { buildPage } from './page';

const folder = 'dist/web';
await buildPage(folder);
const server = listen({ ...process.env, SERVICE_PAGE: folder });
await once(server, 'listening');
console.log(`Open that address in a browser and sign in as
  emma.hart@tidewell.example
  ${process.env.SERVICE_PASSWORD ?? 'Local-only-1!'}`);
