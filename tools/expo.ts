import { spawn } from 'node:child_process';
import { once } from 'node:events';

const offline = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };

type Settings = Record<string, string | undefined>;

/** Runs a command of the Expo tools to its end. */
export const expo = async (args: string[], env: Settings = {}, stdout: 'inherit' | 'ignore' = 'inherit') => {
  const child = spawn('expo', args, {
    stdio: ['inherit', stdout, 'inherit'],
    env: { ...process.env, ...offline, ...env },
  });
  const [code] = await once(child, 'close');
  if (code !== 0) throw new Error(`expo ${args[0]} ended with ${code}`);
};
