import { emma } from '@/testing/signedIn';
import * as records from '../../projects';
import type { Domain } from '../histories.fixtures';

export const sideBar: Domain = {
  changes: {
    moveItem: ({ app, modify, choose, chooseItem }) => {
      const { id: itemId } = chooseItem(({ project }) => !!project);
      const parentItemId = choose([
        null,
        ...app.select(records.getOnlyFolders()).folders.map(({ id }) => id),
      ]);
      const { items } = app.select(records.getItems({ parentItemId }));
      const others = items.filter(({ id }) => id !== itemId);
      const position = choose([...others.keys(), others.length]);
      return modify(records.moveItem, { moveFrom: { itemId }, moveTo: { parentItemId, position } });
    },
    createFolder: ({ app, modify, choose, name }) => {
      const onTop = app.select(records.getItems()).items.filter(({ project }) => project);
      return modify(records.createFolder, { name: name(), item: choose(onTop) as never });
    },
    renameFolder: ({ modify, chooseFolder, name }) =>
      modify(records.renameItem, { itemId: chooseFolder().id, editedFolderName: name() }),
    colorItem: ({ modify, choose, chooseItem }) => {
      const item = chooseItem(() => true);
      const color = choose(['FF6A00', '0056FF', '00E38F'].filter((other) => other !== item.color));
      return modify(records.updateItemColor, { itemId: item.id, color });
    },
    archiveFolder: ({ modify, chooseFolder }) => modify(records.archiveItem, { itemId: chooseFolder().id }),
    deleteFolder: ({ modify, chooseFolder }) => modify(records.deleteItem, { itemId: chooseFolder().id }),
    createProject: async ({ app, modify, name }) => {
      const { result } = await modify(records.createProject, {
        accountId: emma.account,
        projectName: name(),
      });
      await app.fetch(records.fetchCurrentProject({ projectId: result.id }));
    },
    archiveProject: ({ modify, ofProject }) => modify(records.archiveProject, ofProject()),
    deleteProject: ({ modify, ofProject }) => modify(records.deleteProject, ofProject()),
  },
};
