import { buildPage } from '../tools/page';
import { agendaBench } from './agenda.bench';
import type { Row } from './compare';
import { BENCHMARKS, run } from './engines/benchmarks';
import { HERMES_NOTE, onHermes } from './engines/hermes';
import { inSlowBrowser } from './engines/slowBrowser';
import { flingBench } from './fling.bench';
import { memoryBench } from './memory.bench';
import { record } from './record';
import { screenBench } from './screen.bench';
import { startBench } from './start.bench';
import { taskBench } from './task.bench';

const describe = ({ unit, value, yardstick, limit, isAbsolute, because }: Row) => {
  const format = (amount: number) => `${amount.toFixed(unit === 'ms' || unit === 'MB' ? 2 : 0)} ${unit}`;
  const ratio = yardstick ? value / yardstick : undefined;
  const isRelative = ratio !== undefined && !isAbsolute;
  const isOutOfReach = isAbsolute && yardstick !== undefined && yardstick > limit;
  const isOver = !isOutOfReach && (isRelative ? ratio : value) > limit;
  return {
    measured: format(value),
    yardstick: yardstick === undefined ? '' : format(yardstick),
    ratio: ratio?.toFixed(2) ?? '',
    limit: isOutOfReach ? 'none: the yardstick takes more' : isRelative ? limit : format(limit),
    '': isOver ? ['too much', because].filter(Boolean).join(': ') : '',
  };
};

const show = (title: string, rows: Row[]) => {
  console.log(title);
  console.table(Object.fromEntries(rows.map((row) => [row.name, describe(row)])));
};

const ENGINES = { node: run, hermes: onHermes, browser: inSlowBrowser };
const SCREENS = {
  start: startBench,
  screens: screenBench,
  fling: flingBench,
  agenda: agendaBench,
  task: taskBench,
};

// `npm run bench -- project hermes` runs that benchmark on that engine. Where none is named, all are.
const words = process.argv.slice(2);
const choose = <Name extends string>(names: Name[]) =>
  names.some((name) => words.includes(name)) ? names.filter((name) => words.includes(name)) : names;
const engines = Object.keys(ENGINES) as (keyof typeof ENGINES)[];
const benchmarks = Object.keys({ ...BENCHMARKS, memory: memoryBench, ...SCREENS });
const unknown = words.find((word) => ![...engines, ...benchmarks].includes(word));
if (unknown) throw new Error(`"${unknown}" is none of ${[...benchmarks, ...engines].join(', ')}`);

const chosen = choose(benchmarks);
const ofStore = chosen.filter((name) => name in BENCHMARKS);
const recording = await record();
if (ofStore.length > 0) {
  for (const engine of choose(engines)) {
    show(engine === 'hermes' ? HERMES_NOTE : engine, await ENGINES[engine](recording, ofStore));
  }
}
if (chosen.includes('memory')) show('memory', await memoryBench(recording));

const screens = Object.entries(SCREENS).filter(([name]) => chosen.includes(name));
if (screens.length > 0) await buildPage('dist/web');
for (const [name, bench] of screens) show(name, await bench());
