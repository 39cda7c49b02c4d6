import type { Store } from '@/data/manager/storeTypes';
import { emma } from '@/testing/signedIn';
import { idsOf } from '../../idLists';
import { fetchCurrentProject } from '../../projects/currentProject.records';
import { archiveProject, deleteProject, unarchiveProject } from '../../projects/lifeCycle.records';
import { fetchArchivedProjects } from '../../projects/projectFetchers.records';
import { getArchivedProjects } from '../../projects/projects.records';
import type { Domain } from '../histories.fixtures';
import type { User } from '../user.fixtures';

const getArchivedIds = (store: Store) =>
  idsOf(getArchivedProjects.select({ store, param: undefined }).archivedProjects);

const chooseArchived = ({ store, choose }: User) => ({
  accountId: emma.account,
  projectId: choose(getArchivedIds(store)),
});

export const archive: Domain = {
  furnish: (app, { garden }) => app.modify(archiveProject, { accountId: emma.account, projectId: garden.id }),
  load: (app) => app.fetch(fetchArchivedProjects()),
  picture: (store) => getArchivedIds(store).sort(),
  changes: {
    archive: ({ modify, ofProject }) => modify(archiveProject, ofProject()),
    bringBack: async (user) => {
      const { result } = await user.modify(unarchiveProject, chooseArchived(user));
      await user.app.fetch(fetchCurrentProject({ projectId: result.id }));
    },
    deleteArchived: (user) => user.modify(deleteProject, chooseArchived(user)),
  },
};
