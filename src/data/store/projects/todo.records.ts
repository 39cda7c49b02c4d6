import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Member, Tasklist } from '@/data/model';
import type { Id } from '@/data/model/server';
import { derived } from '../derived';
import { getFilteredRecurringTaskIds, getTodoTasklists } from './todo';

interface OfProject {
  store: Store;
  param: Id;
}

/** The repetitions that the lists of a project hide until it is their turn. */
export const getFilteredRecurringTasks = selector(({ store, param }: OfProject) => {
  const project = store.collections.get('projects').getEntity(param);
  return { filteredRecurringTaskIds: project ? getFilteredRecurringTaskIds(store, project) : [] };
});

/** The lists of a project with all of their tasks. */
export const getTodo = selector(({ store, param }: OfProject) => {
  const project = store.collections.get('projects').getEntity(param);
  return {
    tasklists: project ? getTodoTasklists(store, project) : [],
    ...getFilteredRecurringTasks.select({ store, param }),
  };
});

const withMembers = derived((tasklist: Tasklist, { members }: { members: Member[] }) => ({
  ...tasklist,
  assignedMembers: members.map((member) => ({ member })),
}));

/** The lists of a project with whoever works on them, without their tasks. */
export const getTasklists = selector(({ store: { collections }, param }: OfProject) => {
  const { tasklistsIds, members } = collections.get('projects').getEntity(param) ?? {};
  const projectMembers = collections.get('members').getEntities(members?.map(({ memberId }) => memberId));
  return {
    tasklists: collections
      .get('tasklists')
      .getEntities(tasklistsIds)
      .map((tasklist) =>
        withMembers(tasklist, {
          members: projectMembers.filter(({ id }) => tasklist.assignedMembersIds?.includes(id)),
        }),
      ),
  };
});
