import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { idsOf } from '../idLists';
import { initAnchors, removeLinkFromGantt } from './gantt';

/** Takes tasks out of a project's Gantt, with all their links. Gives the links. */
export function removeTasksFromGantt(store: Store, projectId: Id, tasksIds: readonly Id[]) {
  const projects = store.collections.get('projects');
  const project = projects.getEntity(projectId);
  const gone = new Set(tasksIds);
  const links = store.collections
    .get('links')
    .getEntities(project?.linksIds)
    .filter(({ taskFrom, taskTo }) => gone.has(taskFrom) || gone.has(taskTo));
  for (const link of links) removeLinkFromGantt(store, projectId, link);
  if (!project?.ganttTasksIds) return links;
  const ganttTasksIds = project.ganttTasksIds.filter((id) => !gone.has(id));
  projects.setEntity({ id: projectId, ganttTasksIds });
  if (links.length > 0) {
    projects.removeEntityArray(projectId, 'linksIds', idsOf(links));
    initAnchors(store, projectId, ganttTasksIds);
  }
  return links;
}

export function removeFromAgendas({ collections }: Store, tasksIds: readonly Id[]) {
  const members = collections.get('members');
  for (const { id, calendarTaskIds } of members.getAllEntities()) {
    if (calendarTaskIds?.length) members.removeEntityArray(id, 'calendarTaskIds', tasksIds);
  }
}
