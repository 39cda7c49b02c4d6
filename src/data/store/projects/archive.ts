import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { idsOf } from '../idLists';
import { removeFromAgendas } from '../tasks/removeTasks';
import { findProjectItem, removeItem } from './items';
import { type ProjectPayload, removeProjectId, setProject } from './projects';

export function leaveSideBar(store: Store, projectId: Id) {
  const item = findProjectItem(store, projectId);
  if (item) removeItem(store, item.id);
  removeProjectId(store, projectId);
}

/** An agenda may know tasks of a project that was never opened. */
function leaveAgendas(store: Store, projectId: Id) {
  const tasks = store.collections.get('tasks').getAllEntities();
  removeFromAgendas(store, idsOf(tasks.filter(({ project }) => project === projectId)));
}

export function archivingProject(store: Store, project: ProjectPayload) {
  leaveSideBar(store, project.id);
  leaveAgendas(store, project.id);
  setProject(store, project);
  // The list comes with the archive; until then it would hold this project alone.
  if (store.root.getEntity().archivedProjectsIds) {
    store.root.updateEntityArray('archivedProjectsIds', [project.id]);
  }
}

export function leaveArchive(store: Store, projectId: Id) {
  if (store.root.getEntity().archivedProjectsIds) {
    store.root.removeEntityArray('archivedProjectsIds', [projectId]);
  }
}

export function deletingProject(store: Store, projectId: Id) {
  leaveSideBar(store, projectId);
  leaveAgendas(store, projectId);
  leaveArchive(store, projectId);
}
