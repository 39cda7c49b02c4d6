import { agendaBench } from './agenda.bench';
import { calendarBench } from './calendar.bench';
import { cascadeBench } from './cascade.bench';
import { changesBench } from './changes.bench';
import type { Row } from './compare';
import { screenBench } from './screen.bench';
import { storeBench } from './store.bench';
import { taskBench } from './task.bench';

const describe = ({ unit, value, yardstick, limit }: Row) => {
  const format = (amount: number) => `${amount.toFixed(unit === 'rows' ? 0 : 2)} ${unit}`;
  const ratio = yardstick && value / yardstick;
  return {
    measured: format(value),
    yardstick: yardstick ? format(yardstick) : '',
    ratio: ratio ? ratio.toFixed(2) : '',
    limit: ratio ? limit : format(limit),
    '': (ratio ?? value) > limit ? 'too much' : '',
  };
};

const rows = [
  ...(await storeBench()),
  ...(await changesBench()),
  ...calendarBench(),
  ...cascadeBench(),
  ...(await screenBench()),
  ...(await agendaBench()),
  ...(await taskBench()),
];
console.table(Object.fromEntries(rows.map((row) => [row.name, describe(row)])));
