import { pick } from '@/data/api/body';
import { createOffDay, removeOffDay, updateProjectCalendarWeekDay } from '../../projects/calendar.records';
import { createProjectLabel, deleteProjectLabel, updateProjectLabel } from '../../projects/labels.records';
import {
  lockSchedulingProject,
  modifyProjectMetadata,
  renameProject,
  updateProjectAssignTaskCreatorByDefault,
  updateProjectDefaultPlanToday,
  updateProjectDefaultReminder,
  updateProjectDefaultUnit,
  updateProjectDefaultUserReminder,
  updateProjectOptions,
  updateProjectType,
} from '../../projects/settings.records';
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
  'defaultUserReminderOffset',
  'assignTaskCreator',
  'allowCreateTaskReadonly',
  'isSchedulingLocked',
  'schedulingLockedAt',
] as const;

export const projectSettings: Domain = {
  changes: {
    renameProject: ({ modify, ofProject, name }) =>
      modify(renameProject, { ...ofProject(), editedProjectName: name() }),
    changeType: ({ modify, choose, ofProject }) =>
      modify(updateProjectType, { ...ofProject(), isPro: choose([false, true]) }),
    changeUnit: ({ modify, choose, ofProject }) =>
      modify(updateProjectDefaultUnit, {
        ...ofProject(),
        defaultUnit: choose(['d', 'h', null] as const),
      }),
    planToday: ({ modify, choose, ofProject }) =>
      modify(updateProjectDefaultPlanToday, {
        ...ofProject(),
        defaultPlanToday: choose([true, false]),
      }),
    remind: ({ modify, choose, ofProject }) =>
      modify(updateProjectDefaultReminder, {
        ...ofProject(),
        defaultReminderOffset: choose([-96, null] as const),
      }),
    remindOneself: ({ modify, choose, ofProject }) =>
      modify(updateProjectDefaultUserReminder, {
        ...ofProject(),
        defaultUserReminderOffset: choose([-4, null] as const),
      }),
    assignCreator: ({ modify, choose, ofProject }) =>
      modify(updateProjectAssignTaskCreatorByDefault, {
        ...ofProject(),
        assignTaskCreator: choose([true, false]),
      }),
    allowTasks: ({ modify, choose, ofProject }) =>
      modify(updateProjectOptions, {
        ...ofProject(),
        options: { allowCreateTaskReadonly: choose([true, false]) },
      }),
    lock: ({ modify, choose, ofProject }) =>
      modify(lockSchedulingProject, {
        ...ofProject(),
        newObject: { isSchedulingLocked: choose([true, false]) },
      }),
    changeMetadata: ({ modify, choose, ofProject, name }) =>
      modify(modifyProjectMetadata, {
        ...ofProject(),
        metadata: choose([
          { newField: 'a' },
          { field: 'a', value: name() },
          { newField: 'b', oldField: 'a' },
          { deletedField: 'b' },
        ]),
      }),

    changeWeekday: ({ modify, choose, ofProject }) =>
      modify(updateProjectCalendarWeekDay, {
        projectId: ofProject().projectId,
        weekday: choose([1, 0, 3, 5] as const),
        newTimeblocks: choose([[], [{ offset: 36, length: 16 }]]),
      }),
    addOffDay: ({ modify, choose, ofProject }) =>
      modify(createOffDay, {
        ...ofProject(),
        date: choose(['2024-03-04', '2024-03-05', '2024-03-07']),
      }),
    removeOffDay: ({ store, modify, choose }) => {
      const { id: projectId, offDays } = choose(
        getProjects(store).filter(({ offDays }) => offDays.length > 0),
      );
      return modify(removeOffDay, { projectId, date: choose(offDays) });
    },

    createLabel: ({ modify, choose, ofProject, name }) =>
      modify(createProjectLabel, {
        ...ofProject(),
        name: choose([name(), 'Urgent']),
        color: 'EA006B',
      }),
    renameLabel: (user) => user.modify(updateProjectLabel, { ...chooseLabel(user), name: user.name() }),
    hideLabel: (user) =>
      user.modify(updateProjectLabel, {
        ...chooseLabel(user),
        isVisible: user.choose([false, true]),
      }),
    deleteLabel: (user) => user.modify(deleteProjectLabel, chooseLabel(user)),
  },
  furnish: (app, { house }) => app.modify(createOffDay, { projectId: house.id, date: '2024-03-11' }),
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
