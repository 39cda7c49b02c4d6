import { calendarBench } from './calendar.bench';
import { cascadeBench } from './cascade.bench';
import { storeBench } from './store.bench';

const rows = [...(await storeBench()), ...calendarBench(), ...cascadeBench()];

console.table(
  Object.fromEntries(
    rows.map(({ name, ms, yardstickMs, ratio, limit }) => [
      name,
      {
        ms: ms.toFixed(2),
        yardstickMs: yardstickMs.toFixed(2),
        ratio: ratio.toFixed(2),
        limit,
        '': ratio > limit ? 'too much' : '',
      },
    ]),
  ),
);
