import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import { permissionLevel } from '@/data/model/permissions';
import type { Project } from '@/data/model/projects';
import type { Id } from '@/data/model/server';
import { getUserId } from '../accounts/currentUser';
import { derived } from '../derived';
import { memoized } from '../memoized';
import { getAllItems, getItemsIn, type ItemEntry } from './items';
import { getProjectAssignedMembers, type ProjectMember } from './projectMembers';
import { isSharedProject } from './projects';

interface ItemParts {
  project?: Project;
  userId: Id | null;
  assignedMembers?: ProjectMember[];
}

/** What the side bar and lists of projects show of an item and its project. */
const showItem = derived((item: ItemEntry, { project, userId, assignedMembers }: ItemParts) => ({
  ...item,
  assignedMembers,
  isOnRoot: !item.parentItemId,
  account: project?.account ?? null,
  isShared: project ? isSharedProject(project, userId) : null,
  projectIsPro: project?.isPro ?? null,
  projectName: project?.name ?? '',
  hrId: project?.hrId ?? '',
  profileType: project?.profileType ?? permissionLevel.disabled,
  projectCreatedBy: project?.createdBy ?? null,
  isSchedulingLocked: project?.isSchedulingLocked ?? null,
  schedulingLockedAt: project?.schedulingLockedAt ?? null,
  schedulingLockedBy: project?.schedulingLockedBy ?? null,
  iconUrl: project?.iconUrl ?? null,
  displayIcon: project?.displayIcon ?? null,
  members: project?.members ?? [],
  allowCreateTaskReadonly: project?.allowCreateTaskReadonly ?? null,
  allowCreateTaskLimitedReadonly: project?.allowCreateTaskLimitedReadonly ?? null,
}));
export type ItemView = ReturnType<typeof showItem>;

/** `withMembers` adds who works on each project. Such a view is told of every change to the projects' tasks. */
interface Options {
  withMembers?: boolean;
}

function showItems(store: Store, items: readonly ItemEntry[], { withMembers = false }: Options = {}) {
  const userId = getUserId(store);
  return items.map((item) => {
    const project = store.collections.get('projects').getEntity(item.project);
    const assignedMembers = withMembers ? getProjectAssignedMembers(store, project) : undefined;
    return showItem(item, { project, userId, assignedMembers });
  });
}

type ItemsOf = { parentItemId?: Id | null } & Options;

export const getItems = selector(({ store, param }: { store: Store; param?: ItemsOf }) => ({
  items: showItems(store, getItemsIn(store, param?.parentItemId), param),
}));
export const getItemsMemoized = memoized(getItems.select);

type FlatItems = { withFolders?: boolean } & Options;

export const getFlatItems = selector(({ store, param }: { store: Store; param?: FlatItems }) => {
  const items = getAllItems(store).filter(({ project }) => project || param?.withFolders);
  return { items: showItems(store, items, param) };
});
export const getFlatItemsMemoized = memoized(getFlatItems.select);

export const getOnlyFolders = selector(({ store }) => ({
  folders: getItemsIn(store).filter(({ project }) => !project),
}));

export const getFirstProjectItemMemoized = memoized(({ store }) => ({
  firstProjectItem: getAllItems(store).find(({ project }) => project) ?? null,
}));

export const getCrossProjectsNbOfTasksMemoized = memoized(({ store }) => {
  const items = getAllItems(store).filter(({ project }) => project);
  return {
    nbOfTasks: items.reduce((sum, { taskCount = 0 }) => sum + taskCount, 0),
    nbOfTasksDone: items.reduce((sum, { taskDoneCount = 0 }) => sum + taskDoneCount, 0),
  };
});
