import { emma } from '@/testing/signedIn';
import { fetchCurrentProject } from '../../projects/currentProject.records';
import {
  archiveItem,
  createFolder,
  deleteItem,
  moveItem,
  renameItem,
  updateItemColor,
} from '../../projects/itemChanges.records';
import { getItems, getOnlyFolders } from '../../projects/items.records';
import { archiveProject, createProject, deleteProject } from '../../projects/lifeCycle.records';
import type { Domain } from '../histories.fixtures';

export const sideBar: Domain = {
  changes: {
    moveItem: ({ app, modify, choose, chooseItem }) => {
      const { id: itemId } = chooseItem(({ project }) => !!project);
      const parentItemId = choose([null, ...app.select(getOnlyFolders()).folders.map(({ id }) => id)]);
      const { items } = app.select(getItems({ parentItemId }));
      const others = items.filter(({ id }) => id !== itemId);
      const position = choose([...others.keys(), others.length]);
      return modify(moveItem, { moveFrom: { itemId }, moveTo: { parentItemId, position } });
    },
    createFolder: ({ app, modify, choose, name }) => {
      const onTop = app.select(getItems()).items.filter(({ project }) => project);
      return modify(createFolder, { name: name(), item: choose(onTop) as never });
    },
    renameFolder: ({ modify, chooseFolder, name }) =>
      modify(renameItem, { itemId: chooseFolder().id, editedFolderName: name() }),
    colorItem: ({ modify, choose, chooseItem }) => {
      const item = chooseItem(() => true);
      const color = choose(['FF6A00', '0056FF', '00E38F'].filter((other) => other !== item.color));
      return modify(updateItemColor, { itemId: item.id, color });
    },
    archiveFolder: ({ modify, chooseFolder }) => modify(archiveItem, { itemId: chooseFolder().id }),
    deleteFolder: ({ modify, chooseFolder }) => modify(deleteItem, { itemId: chooseFolder().id }),
    createProject: async ({ app, modify, name }) => {
      const { result } = await modify(createProject, {
        accountId: emma.account,
        projectName: name(),
      });
      await app.fetch(fetchCurrentProject({ projectId: result.id }));
    },
    archiveProject: ({ modify, ofProject }) => modify(archiveProject, ofProject()),
    deleteProject: ({ modify, ofProject }) => modify(deleteProject, ofProject()),
  },
};
