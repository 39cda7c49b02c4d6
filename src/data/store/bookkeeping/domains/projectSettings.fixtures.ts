import { pick } from '@/data/api/body';
import * as records from '../../projects';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';
import type { User } from '../user.fixtures';

const chooseLabel = ({ store, choose }: User) =>
  choose(
    getProjects(store).flatMap(({ id, labelsIds = [] }) =>
      labelsIds.map((labelId) => ({ projectId: id, labelId })),
    ),
  );

const shown = [
  'isPro',
  'offDays',
  'metadata',
  'defaultUnit',
  'defaultPlanToday',
  'defaultReminderOffset',
  'assignTaskCreator',
  'allowCreateTaskReadonly',
  'isSchedulingLocked',
  'schedulingLockedAt',
] as const;

export const projectSettings: Domain = {
  changes: {
    renameProject: ({ modify, ofProject, name }) =>
      modify(records.renameProject, { ...ofProject(), editedProjectName: name() }),
    changeType: ({ modify, choose, ofProject }) =>
      modify(records.updateProjectType, { ...ofProject(), isPro: choose([false, true]) }),
    changeUnit: ({ modify, choose, ofProject }) =>
      modify(records.updateProjectDefaultUnit, {
        ...ofProject(),
        defaultUnit: choose(['d', 'h', null] as const),
      }),
    planToday: ({ modify, choose, ofProject }) =>
      modify(records.updateProjectDefaultPlanToday, {
        ...ofProject(),
        defaultPlanToday: choose([true, false]),
      }),
    remind: ({ modify, choose, ofProject }) =>
      modify(records.updateProjectDefaultReminder, {
        ...ofProject(),
        defaultReminderOffset: choose([-96, null] as const),
      }),
    assignCreator: ({ modify, choose, ofProject }) =>
      modify(records.updateProjectAssignTaskCreatorByDefault, {
        ...ofProject(),
        assignTaskCreator: choose([true, false]),
      }),
    allowTasks: ({ modify, choose, ofProject }) =>
      modify(records.updateProjectOptions, {
        ...ofProject(),
        options: { allowCreateTaskReadonly: choose([true, false]) },
      }),
    lock: ({ modify, choose, ofProject }) =>
      modify(records.lockSchedulingProject, {
        ...ofProject(),
        newObject: { isSchedulingLocked: choose([true, false]) },
      }),
    changeMetadata: ({ modify, choose, ofProject, name }) =>
      modify(records.modifyProjectMetadata, {
        ...ofProject(),
        metadata: choose([
          { newField: 'a' },
          { field: 'a', value: name() },
          { newField: 'b', oldField: 'a' },
          { deletedField: 'b' },
        ]),
      }),

    changeWeekday: ({ modify, choose, ofProject }) =>
      modify(records.updateProjectCalendarWeekDay, {
        projectId: ofProject().projectId,
        weekday: choose([1, 0, 3, 5] as const),
        newTimeblocks: choose([[], [{ offset: 36, length: 16 }]]),
      }),
    addOffDay: ({ modify, choose, ofProject }) =>
      modify(records.createOffDay, {
        ...ofProject(),
        date: choose(['2024-03-04', '2024-03-05', '2024-03-07']),
      }),
    removeOffDay: ({ store, modify, choose }) => {
      const { id: projectId, offDays } = choose(
        getProjects(store).filter(({ offDays }) => offDays.length > 0),
      );
      return modify(records.removeOffDay, { projectId, date: choose(offDays) });
    },

    createLabel: ({ modify, choose, ofProject, name }) =>
      modify(records.createProjectLabel, {
        ...ofProject(),
        name: choose([name(), 'Urgent']),
        color: 'EA006B',
      }),
    renameLabel: (user) =>
      user.modify(records.updateProjectLabel, { ...chooseLabel(user), name: user.name() }),
    hideLabel: (user) =>
      user.modify(records.updateProjectLabel, {
        ...chooseLabel(user),
        isVisible: user.choose([false, true]),
      }),
    deleteLabel: (user) => user.modify(records.deleteProjectLabel, chooseLabel(user)),
  },
  furnish: (app, { house }) => app.modify(records.createOffDay, { projectId: house.id, date: '2024-03-11' }),
  picture: (store) =>
    Object.fromEntries(
      getProjects(store).map((project) => [
        project.id,
        {
          ...pick(project, shown),
          days: project.calendar.days,
          labels: store.collections.get('labels').getEntities(project.labelsIds),
        },
      ]),
    ),
};
