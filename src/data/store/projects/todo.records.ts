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

/** What the project screen lists. */
export const getTodo = selector(({ store, param }: OfProject) => {
  const project = store.collections.get('projects').getEntity(param);
  return {
    tasklists: project ? getTodoTasklists(store, project) : [],
    filteredRecurringTaskIds: project ? getFilteredRecurringTaskIds(store, project) : [],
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
