import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { listen } from '../service/listen';
import { expo } from './expo';

const [system, ...options] = process.argv.slice(2);
const { SERVICE_PORT: port = '4190', EXPO_PUBLIC_API_URL: otherService, ANDROID_HOME: sdk } = process.env;

/** On Android the loopback address is the phone's own. The emulator may still be to come. */
const leadPortHere = () => {
  const reverse = ['reverse', `tcp:${port}`, `tcp:${port}`];
  const adb = spawn(sdk ? join(sdk, 'platform-tools', 'adb') : 'adb', ['wait-for-device', ...reverse]);
  const advise = () => console.warn(`The phone reaches the service after: adb ${reverse.join(' ')}`);
  once(adb, 'exit').then(([code]) => code && advise(), advise);
  process.on('exit', () => adb.kill());
};

if (!otherService) {
  await once(listen(process.env), 'listening');
  if (system === 'android') leadPortHere();
}
// With the network, which the native build needs.
await expo([`run:${system}`, ...options], {
  EXPO_OFFLINE: undefined,
  EXPO_PUBLIC_API_URL: otherService || `http://127.0.0.1:${port}`,
});
process.exit();
