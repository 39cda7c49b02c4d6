import type { Store } from '@/data/manager/storeTypes';
import { formatDate } from '@/data/time';
import { emma } from '@/testing/signedIn';
import { createOffDay } from '../../projects/calendar.records';
import * as gantt from '../../tasks/gantt.records';
import * as records from '../../tasks/planning.records';
import { createTimelog, updateTimelog } from '../../tasks/timelogs.records';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';
import type { User } from '../user.fixtures';

/** Around two weekends; the tasks begin on Monday, 4 March. */
const days = [1, 4, 5, 6, 7, 8, 9, 11, 14].map((day) => new Date(2024, 2, day));
const hours = [40, 4, 48, 60, 68, 92];

const getOpenTasks = (store: Store) =>
  getProjects(store)
    .flatMap(({ ganttTasksIds }) => store.collections.get('tasks').getEntities(ganttTasksIds))
    .filter(({ completion }) => completion < 100);

/** Mostly one with a plan, since those have the links and the timelogs. */
function choosePlanned({ store, choose }: User) {
  const open = getOpenTasks(store);
  const task = choose([...open.filter(({ planningMode }) => planningMode), ...open.slice(0, 2)]);
  return { task, ofTask: { projectId: task.project, taskId: task.id } };
}

const chooseLink = ({ store, choose }: User) =>
  choose(
    getProjects(store).flatMap(({ id, linksIds = [] }) =>
      linksIds.map((linkId) => ({ projectId: id, linkId })),
    ),
  );

export const planning: Domain = {
  furnish: async (app, { house, hang, anna }) => {
    const ofAnna = { projectId: house.id, taskId: hang.id, memberId: anna.id };
    for (const periodDate of ['2024-03-06', '2024-03-07']) {
      await app.modify(createTimelog, { ...ofAnna, periodType: 'd', periodDate, estimated: 4 });
    }
    await app.modify(createOffDay, { accountId: emma.account, projectId: house.id, date: '2024-03-13' });
  },
  picture: (store) =>
    getOpenTasks(store)
      .flatMap(({ id, timelogsIds }) =>
        store.collections
          .get('taskTimelogs')
          .getEntities(timelogsIds)
          .map(
            ({ memberId, periodDate, estimated }) => `${id} ${memberId} ${periodDate ?? null} ${estimated}`,
          ),
      )
      .sort(),
  changes: {
    movedTime: (user) => {
      const { task, ofTask } = choosePlanned(user);
      const timelogs = user.collections.get('taskTimelogs').getEntities(task.timelogsIds);
      const { id: timelogId, memberId } = user.choose(timelogs.filter(({ periodDate }) => periodDate));
      return user.modify(updateTimelog, { ...ofTask, memberId, timelogId, estimated: user.choose([2, 3]) });
    },
    startDay: (user) =>
      user.modify(records.updateStartDate, { ...choosePlanned(user).ofTask, newDate: user.choose(days) }),
    finishDay: (user) =>
      user.modify(records.updateFinishDate, { ...choosePlanned(user).ofTask, newDate: user.choose(days) }),
    startHour: (user) =>
      user.modify(records.updateStartHour, { ...choosePlanned(user).ofTask, newOffset: user.choose(hours) }),
    finishHour: (user) =>
      user.modify(records.updateFinishHour, { ...choosePlanned(user).ofTask, newOffset: user.choose(hours) }),
    duration: (user) =>
      user.modify(records.updateTaskDuration, {
        ...choosePlanned(user).ofTask,
        newLength: user.choose([1, 2, 3, 6]),
        newUnit: user.choose(['d', 'h'] as const),
      }),
    dropHour: (user) => {
      const { ofTask } = choosePlanned(user);
      return user.choose([true, false])
        ? user.modify(records.removeStartHour, ofTask)
        : user.modify(records.removeFinishHour, ofTask);
    },
    unplan: (user) => {
      const { ofTask } = choosePlanned(user);
      const { removeStart, removeFinish, removeDuration, removeTimeblock } = records;
      return user.modify(user.choose([removeStart, removeFinish, removeDuration, removeTimeblock]), ofTask);
    },
    lock: (user) => {
      const { task, ofTask } = choosePlanned(user);
      const planningMode = user.choose(
        task.gantt.start && task.gantt.finish ? (['sl', 'fl', 'sf'] as const) : [],
      );
      return user.modify(records.updatePlanningMode, { ...ofTask, planningMode });
    },
    anytime: (user) => {
      const { task, ofTask } = choosePlanned(user);
      return user.modify(records.updateTaskIsAnytime, { ...ofTask, isAnytime: !task.isAnytime });
    },
    link: (user) => {
      const { task } = choosePlanned(user);
      const { ganttTasksIds } = user.collections.get('projects').getEntity(task.project)!;
      const others = user.collections
        .get('tasks')
        .getEntities(ganttTasksIds)
        .filter((other) => other !== task && other.completion < 100);
      return user.modify(gantt.createDependency, {
        projectId: task.project,
        taskFrom: task.id,
        taskTo: user.choose(others).id,
      });
    },
    freeze: (user) =>
      user.modify(gantt.updateFrozenDependency, {
        ...chooseLink(user),
        isFrozen: user.choose([true, false]),
      }),
    unlink: (user) => user.modify(gantt.removeDependency, chooseLink(user)),
    moveProject: (user) =>
      user.modify(gantt.moveProject, {
        projectId: choosePlanned(user).task.project,
        daysCount: user.choose([1, -3, 7, 2]),
        moveStart: true,
        deadline: formatDate(user.choose(days)),
      }),
  },
};
