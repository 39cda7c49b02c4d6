import { calendarBench } from '../calendar.bench';
import { cascadeBench } from '../cascade.bench';
import { changesBench } from '../changes.bench';
import type { Row } from '../compare';
import { projectBench } from '../project.bench';
import type { Recording } from '../recording';
import { storeBench } from '../store.bench';

/** Those that need nothing but the language, and so run on every engine. */
export const BENCHMARKS: Record<string, (recording: Recording) => Row[] | Promise<Row[]>> = {
  store: storeBench,
  changes: changesBench,
  project: projectBench,
  calendar: calendarBench,
  cascade: cascadeBench,
};

export const run = async (recording: Recording, names: readonly string[]) => {
  const rows: Row[] = [];
  for (const name of names) rows.push(...(await BENCHMARKS[name]!(recording)));
  return rows;
};
