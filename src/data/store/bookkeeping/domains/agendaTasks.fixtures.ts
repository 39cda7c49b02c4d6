import { isPassing } from '@/data/manager/errors';
import type { Store } from '@/data/manager/storeTypes';
import { type App, emma } from '@/testing/signedIn';
import { getAgendaTasks, isPlannedOn } from '../../accounts/agenda';
import { fetchAccountMemberTimelogs } from '../../accounts/agenda.records';
import { dispatchTimelogAndUpdateCalendar } from '../../tasks/dispatch.records';
import { createNewTask } from '../../tasks/tasks.records';
import { deleteTimelog, updateTimelog } from '../../tasks/timelogs.records';
import type { Domain } from '../histories.fixtures';
import { chooseOpenedTask, loadOpenedTasks, openTasks } from '../openTasks.fixtures';
import type { User } from '../user.fixtures';
import { tasklists } from './tasklists.fixtures';
import { tasks } from './tasks.fixtures';

const march = { start: '2024-02-25', finish: '2024-04-06' };
const days = ['2024-03-04', '2024-03-05', '2024-03-07', '2024-03-11'];
const memberId = emma.member;

const loadAgenda = (app: App) => app.modify(fetchAccountMemberTimelogs, { memberId, ...march });

/** A screen asks again for what has failed. */
const openAgenda = (app: App): Promise<unknown> =>
  loadAgenda(app).catch((error) => (isPassing(error) ? openAgenda(app) : Promise.reject(error)));

/** What is done on other screens shows once the agenda is opened again. */
const elsewhere = (change: Domain['changes'][string] | undefined) => async (user: User) => {
  await change?.(user);
  await openAgenda(user.app);
};

const getShown = (store: Store) =>
  getAgendaTasks(store, memberId).filter((task) => task.timelogs.length > 0 || isPlannedOn(task, march));

function chooseTimelog({ store, choose }: User) {
  const { projectId, taskId, id } = choose(getShown(store).flatMap(({ timelogs }) => timelogs));
  return { projectId, taskId, memberId, timelogId: id };
}

const enterDay = (
  app: App,
  ofTask: { projectId: string; taskId: string },
  periodDate: string,
  time: object,
) =>
  app.modify(dispatchTimelogAndUpdateCalendar, { ...ofTask, memberId, periodType: 'd', periodDate, ...time });

export const agendaTasks: Domain = {
  furnish: async (app, { house, paint }) => {
    await openTasks(app, house.id, [paint]);
    await enterDay(app, { projectId: house.id, taskId: paint.id }, days[0]!, { estimated: 4 });
  },

  load: (app, known) => Promise.all([loadAgenda(app), loadOpenedTasks(app, known)]),

  picture: (store) =>
    getShown(store)
      .map(({ id, name, project, completion, timelogs }) => ({
        ...{ id, name, project, completion },
        time: timelogs
          .map(({ periodDate, estimated, achieved }) => `${periodDate} ${estimated} ${achieved}`)
          .sort(),
      }))
      .sort((one, other) => one.id.localeCompare(other.id)),

  changes: {
    addToAgenda: ({ modify, choose, chooseList, name }) => {
      const { projectId, tasklistId } = chooseList();
      const at = (offset: number) => ({ date, offset, unit: 'h' as const });
      const date = choose(days);
      const task = { projectId, tasklistId, newTaskName: name(), start: at(36), finish: at(44) };
      return modify(createNewTask, { ...task, member: memberId });
    },
    enterDay: (user) =>
      enterDay(user.app, chooseOpenedTask(user).ofTask, user.choose(days), {
        [user.choose(['estimated', 'achieved'])]: user.choose([2, 4, null]),
      }),
    changeDay: (user) =>
      user.modify(updateTimelog, { ...chooseTimelog(user), achieved: user.choose([1, 3]) }),
    deleteDay: (user) => user.modify(deleteTimelog, chooseTimelog(user)),
    copyTask: elsewhere(tasks.changes.copyTask),
    copyList: elsewhere(tasklists.changes.copyList),
  },
};
