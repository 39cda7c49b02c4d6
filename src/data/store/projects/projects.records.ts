import { selector } from '@/data/manager/records';
import type { Store } from '@/data/manager/storeTypes';
import type { Label } from '@/data/model';
import type { Id } from '@/data/model/server';
import { derived } from '../derived';
import { memoized } from '../memoized';
import { getAllItems } from './items';
import { getProjectAssignedMembers, getProjectMembers } from './projectMembers';
import { getProjectDef } from './projects';

interface OfProject {
  store: Store;
  param: Id;
}

export const getProjects = selector(({ store }) => ({
  projects: store.collections.get('projects').getEntities(store.root.getEntity().projectsIds),
}));

interface AllProjects {
  /** False leaves only those of the side bar, and of these only the ones in the folder if one is named. */
  allEntities?: boolean;
  folderId?: Id;
}
export const getAllProjects = selector(({ store, param }: { store: Store; param?: AllProjects }) => {
  const { allEntities = true, folderId } = param ?? {};
  const projects = store.collections.get('projects');
  if (allEntities) return { allProjects: projects.getAllEntities() };
  const items = getAllItems(store).filter((item) => !folderId || item.parentItemId === folderId);
  return { allProjects: projects.getEntities(items.flatMap(({ project }) => project ?? [])) };
});

export const getProject = selector(({ store, param }: OfProject) => ({
  project: getProjectDef(store, store.collections.get('projects').getEntity(param)),
}));

export const getTaskProject = selector(({ store, param }: OfProject) => {
  const project = store.collections.get('projects').getEntity(param);
  return {
    ...getProject.select({ store, param }),
    projectMembers: getProjectMembers(store, project),
    projectLabels: store.collections.get('labels').getEntities(project?.labelsIds),
  };
});

export const getCurrentProject = selector(({ store, param }: OfProject) => ({
  ...getTaskProject.select({ store, param }),
  assignedMembers: getProjectAssignedMembers(store, store.collections.get('projects').getEntity(param)),
}));

export const getCurrentProjectMembersMemoized = memoized(({ store, param }: OfProject) => ({
  projectMembers: getProjectMembers(store, store.collections.get('projects').getEntity(param)),
}));

export const getArchivedProjects = selector(({ store }) => ({
  archivedProjects: store.collections.get('projects').getEntities(store.root.getEntity().archivedProjectsIds),
}));

export const getNbOfProjectsMemoized = memoized(({ store }) => ({
  nbOfProjects: store.root.getEntity().projectsIds?.length ?? 0,
}));

const withCount = derived((label: Label, count: { assignmentCount: number }) => ({ ...label, ...count }));

/** The labels of a project, each with the number of tasks that carry it. */
export const getProjectLabels = selector(({ store: { collections }, param }: OfProject) => {
  const project = collections.get('projects').getEntity(param);
  const counts = new Map<Id, number>();
  for (const { labelsIds } of collections.get('tasks').getEntities(project?.ganttTasksIds)) {
    for (const id of labelsIds) counts.set(id, (counts.get(id) ?? 0) + 1);
  }
  const labels = collections.get('labels').getEntities(project?.labelsIds);
  return {
    projectLabels: labels.map((label) => withCount(label, { assignmentCount: counts.get(label.id) ?? 0 })),
  };
});
