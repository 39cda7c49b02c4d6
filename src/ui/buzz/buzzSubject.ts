import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { getUserMemberIdIfExisting } from '@/data/manager/userMemberId';
import { permissionLevel } from '@/data/model/permissions';
import type { Id } from '@/data/model/server';
import { getProjectMembers } from '@/data/store/projects/projectMembers';
import { byName } from '@/i18n/alphabet';

export interface BuzzSubject {
  projectId: Id;
  tasklistId?: Id;
  /** Without it the user may choose a list and a task. */
  taskId?: Id;
}

/** What a new buzz is about, who can get it, and who does unless the user says otherwise. */
export const getBuzzSubject = selector(({ store, param }: { store: Store; param: BuzzSubject }) => {
  const { collections } = store;
  const project = collections.get('projects').getEntity(param.projectId);
  const tasklists = collections.get('tasklists').getEntities(project?.tasklistsIds);
  const task = collections.get('tasks').getEntity(param.taskId);
  const members = getProjectMembers(store, project)
    .filter(({ member, permissionId }) => member.relatedUser && permissionId !== permissionLevel.disabled)
    .map(({ member }) => member)
    .sort(byName);
  return {
    project,
    tasklists,
    task,
    tasklist: task && collections.get('tasklists').getEntity(param.tasklistId),
    availableMembers: members,
    usualMemberIds: members
      .map(getUserMemberIdIfExisting)
      .filter((id) => !task || task.assignedMembersIds?.includes(id)),
  };
});

/** The important tasks of a list, its other open ones, and the completed ones that are loaded. */
export const getTaskChoice = selector(({ store, param }: { store: Store; param: Id | null }) => {
  const tasklist = store.collections.get('tasklists').getEntity(param);
  const tasks = store.collections.get('tasks');
  const open = tasks.getEntities(tasklist?.tasksIds);
  return {
    tasks: [
      ...open.filter(({ isImportant }) => isImportant),
      ...open.filter(({ isImportant }) => !isImportant),
      ...tasks.getEntities(tasklist?.completedTasksIds),
    ],
  };
});
