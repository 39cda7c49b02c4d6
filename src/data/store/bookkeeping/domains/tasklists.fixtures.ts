import * as records from '../../projects/tasklists.records';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';

export const tasklists: Domain = {
  changes: {
    createList: ({ store, modify, choose, name }) => {
      const { id: projectId, tasklistsIds = [] } = choose(getProjects(store));
      const position = choose([...tasklistsIds.keys(), tasklistsIds.length]);
      return modify(records.createNewTasklist, { projectId, newTasklistName: name(), position });
    },
    copyList: ({ modify, chooseList }) => {
      const { projectId, tasklistId } = chooseList();
      return modify(records.duplicateTasklist, { projectId, duplicateTasklistId: tasklistId });
    },
    renameList: ({ modify, chooseList, name }) =>
      modify(records.renameTasklist, { ...chooseList(), renameTasklistName: name() }),
    sortList: ({ modify, choose, chooseList }) =>
      modify(records.sortTasklist, { ...chooseList(), orderBy: choose(['name', '-number'] as const) }),
    deleteList: ({ modify, chooseList }) => modify(records.deleteTasklist, chooseList()),
    moveList: ({ modify, choose, chooseList }) => {
      const { projectId, tasklist, tasklistsIds } = chooseList();
      const position = choose([...(tasklistsIds ?? []).keys()]);
      return modify(records.moveTasklist, {
        projectId,
        tasklist: { tasklist },
        targetTasklist: { position },
      });
    },
    moveListAway: ({ store, modify, choose, chooseList }) => {
      const list = chooseList();
      const target = choose(getProjects(store).filter(({ id }) => id !== list.projectId));
      return modify(records.moveTasklistToProject, { ...list, targetProjectId: target.id });
    },
  },
};
