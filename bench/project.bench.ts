import type { DataManager } from '../src/data/manager/DataManager';
import { Selection } from '../src/data/manager/Selection';
import { fetchCurrentProject } from '../src/data/store/projects/currentProject.records';
import { getFilteredRecurringTasks } from '../src/data/store/projects/todo.records';
import { getShownProject } from '../src/screens/project/shownProject';
import { getShownTasks } from '../src/screens/project/tasklist/shownTasks';
import { taskFilters } from '../src/ui/tasks/filters';
import { FRAME, median, nextTurn, type Row, time } from './compare';
import { createManager, type Recording } from './recording';

const ROUNDS = 5;

/** Selects what the project's screen does, and tells whether its first list has rows. */
const showProject = (manager: DataManager, { projectId, answers }: Recording) => {
  const tasklistId = JSON.parse(Object.values(answers)[0]!).result.tasklists[0].id;
  const selectors = [
    [getShownProject(projectId), getFilteredRecurringTasks(projectId)],
    [getShownTasks({ tasklistId, taskFilter: taskFilters.ALL, filteredRecurringTaskIds: [] })],
  ];
  for (const ofView of selectors) {
    const selection = new Selection(manager);
    selection.select(ofView);
    selection.listen(() => {});
  }
  const tasklists = manager.getStore().collections.get('tasklists');
  return () => !!tasklists.getEntity(tasklistId)?.tasksIds?.length;
};

/** Loads the project, and looks in between how long each turn has kept a frame waiting. */
const open = async (manager: DataManager, { projectId }: Recording, hasRows: () => boolean) => {
  const { dataVersion } = manager;
  const begin = performance.now();
  let isLoading = true;
  const loading = manager.fetch(fetchCurrentProject({ projectId })).finally(() => {
    isLoading = false;
  });
  let longest = 0;
  let firstRows = 0;
  let last = begin;
  while (isLoading) {
    await nextTurn();
    const now = performance.now();
    longest = Math.max(longest, now - last);
    if (hasRows()) firstRows ||= now - begin;
    last = now;
  }
  await loading;
  return { longest, firstRows, whole: last - begin, writes: manager.dataVersion - dataVersion };
};

const openTwice = async (recording: Recording) => {
  const manager = createManager(recording.answers);
  const hasRows = showProject(manager, recording);
  const readings = Object.values(recording.answers).map((text) => time(() => JSON.parse(text)));
  return {
    reading: { longest: Math.max(...readings), whole: readings.reduce((sum, one) => sum + one) },
    first: await open(manager, recording, hasRows),
    again: await open(manager, recording, hasRows),
  };
};

/** A project of 19 pages on a line without delay, beside the mere reading of the same answers. */
export const projectBench = async (recording: Recording): Promise<Row[]> => {
  const rounds: Awaited<ReturnType<typeof openTwice>>[] = [];
  while (rounds.length < ROUNDS) rounds.push(await openTwice(recording));
  const of = (load: 'first' | 'again', figure: 'longest' | 'firstRows' | 'whole' | 'writes') =>
    median(rounds.map((round) => round[load][figure]));
  const readingOf = (figure: 'longest' | 'whole') => median(rounds.map(({ reading }) => reading[figure]));
  const turn = {
    unit: 'ms',
    yardstick: readingOf('longest'),
    limit: FRAME,
    isAbsolute: true,
    because: 'most of it reads one page, which cannot be cut',
  } as const;
  const load = { unit: 'ms', yardstick: readingOf('whole'), limit: 25 } as const;
  return [
    {
      name: 'first rows of a new project, beside all',
      unit: 'ms',
      value: of('first', 'firstRows'),
      yardstick: of('first', 'whole'),
      limit: 0.2,
    },
    { name: 'load it', value: of('first', 'whole'), ...load },
    { name: 'longest turn while it is loaded', value: of('first', 'longest'), ...turn },
    { name: 'load it unchanged', value: of('again', 'whole'), ...load },
    { name: 'longest turn while it is loaded unchanged', value: of('again', 'longest'), ...turn },
    { name: 'writes while it is loaded unchanged', unit: 'writes', value: of('again', 'writes'), limit: 0 },
  ];
};
