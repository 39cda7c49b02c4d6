import { pick } from '@/data/api/body';
import type { Store } from '@/data/manager/storeTypes';
import { modifyTasklistIcon } from '../../projects/tasklists.records';
import * as records from '../../tasks/fields.records';
import { fetchTask } from '../../tasks/tasks.records';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';

const getOpenTasks = (store: Store) =>
  store.collections
    .get('tasks')
    .getEntities(
      getProjects(store)
        .flatMap(({ ganttTasksIds }) => ganttTasksIds ?? [])
        .sort(),
    )
    .filter(({ completion }) => completion !== 100);

const reminderDates = [{ date: '2024-03-05', offset: 40, unit: 'h' as const }, null];

const shown = [
  'id',
  'description',
  'isMilestone',
  'isConfidential',
  'reminderOffset',
  'userReminderOffset',
] as const;

export const taskFields: Domain = {
  changes: {
    describe: ({ modify, chooseTask, name }) =>
      modify(records.updateTaskDescription, { ...chooseTask().ofTask, newTaskDescription: name() }),
    milestone: ({ modify, chooseTask }) => {
      const { task, ofTask } = chooseTask();
      return modify(records.updateTaskIsMilestone, { ...ofTask, isMilestone: !task.isMilestone });
    },
    hide: ({ modify, chooseTask }) => {
      const { task, ofTask } = chooseTask();
      return modify(records.updateTaskIsConfidential, { ...ofTask, isConfidential: !task.isConfidential });
    },
    remind: ({ modify, choose, chooseTask }) =>
      modify(records.updateTaskReminder, {
        ...chooseTask().ofTask,
        reminderOffset: choose([-96, 0, null] as const),
      }),
    remindOnDay: ({ modify, choose, chooseTask }) =>
      modify(records.updateTaskReminderDate, {
        ...chooseTask().ofTask,
        reminderDateTimeSlot: choose(reminderDates),
      }),
    remindOneself: ({ modify, choose, chooseTask }) =>
      modify(records.updateTaskUserReminder, {
        ...chooseTask().ofTask,
        userReminderOffset: choose([-4, 1000, null] as const),
      }),
    remindOneselfOnDay: ({ modify, choose, chooseTask }) =>
      modify(records.updateTaskUserReminderDate, {
        ...chooseTask().ofTask,
        userReminderDateTimeSlot: choose(reminderDates),
      }),
    see: ({ modify, chooseTask }) =>
      modify(records.updateSeenTask, { ...chooseTask().ofTask, sectionNames: ['comments'] }),
    changeListIcon: ({ modify, choose, chooseList }) =>
      modify(modifyTasklistIcon, { ...chooseList(), newIconName: choose(['icon-star', 'icon-list']) }),
  },
  load: (app) =>
    Promise.all(
      getOpenTasks(app.store).map(({ id, project }) =>
        app.fetch(fetchTask({ projectId: project, taskId: id })),
      ),
    ),
  picture: (store, known) =>
    getOpenTasks(store)
      .filter(({ id }) => known.collections.get('tasks').getEntity(id)?.commentsIds)
      .map((task) => ({
        ...pick(task, shown),
        remindedOn: [task.reminderDate?.date, task.userReminderDate?.date],
      })),
};
