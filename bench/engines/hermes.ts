import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { transformSync } from '@babel/core';
import cli from 'hermes-engine-cli/package.json' with { type: 'json' };
import type { Row } from '../compare';
import type { Recording } from '../recording';
import { bundleBenchmarks, callBenchmarks } from './bundle';

const FOLDERS: Record<string, string> = { darwin: 'osx-bin', linux: 'linux64-bin', win32: 'win64-bin' };
const HERMES = `node_modules/hermes-engine-cli/${FOLDERS[process.platform]}/hermes`;
const SCRIPT = 'dist/bench/hermes.js';

export const HERMES_NOTE = `Hermes ${cli.version}, an older release than the phones': its figures show a tendency, not their times`;

/**
 * The engine's last release as a command knows neither classes nor block scopes. The app's own preset lowers them, which
 * makes every private field a call. The phones are spared that.
 */
const lower = (code: string) =>
  transformSync(code, {
    filename: SCRIPT,
    sourceType: 'script',
    configFile: false,
    compact: false,
    presets: [['babel-preset-expo', { unstable_transformProfile: 'hermes-v0', enableBabelRuntime: false }]],
  })!.code;

/** Runs benchmarks on an older release of the phones' engine, which compiles nothing to machine code. */
export const onHermes = async (recording: Recording, names: readonly string[]): Promise<Row[]> => {
  const script = [
    readFileSync('bench/engines/standIns.js', 'utf8'),
    lower(await bundleBenchmarks()),
    `${callBenchmarks(recording, names)}.then(tellRows, tellError);`,
  ];
  mkdirSync('dist/bench', { recursive: true });
  writeFileSync(SCRIPT, script.join('\n'));
  const told = execFileSync(HERMES, ['-O', '-w', '-Xmicrotask-queue', SCRIPT], { encoding: 'utf8' });
  const { rows, errors } = JSON.parse(told);
  if (errors.length > 0) throw new Error(errors.join('\n'));
  return rows;
};
