import type { Store } from '@/data/manager/storeTypes';
import type { Tasklist } from '@/data/model';
import type { Id } from '@/data/model/server';
import { idsOf } from '../idLists';

/** Moves a task between the open and the completed ones of its list when it reaches or leaves 100. */
export function manageTaskCompletion(
  collections: Store['collections'],
  taskId: Id,
  projectId: Id,
  oldCompletion: number | null | undefined,
  newCompletion: number,
) {
  if (oldCompletion == null || (oldCompletion === 100) === (newCompletion === 100)) return;
  const tasklists = collections.get('tasklists');
  const ofProject = tasklists.getEntities(collections.get('projects').getEntity(projectId)?.tasklistsIds);
  const from = newCompletion === 100 ? 'tasksIds' : 'completedTasksIds';
  const tasklist = ofProject.find((one) => one[from]?.includes(taskId));
  if (tasklist)
    tasklists.setEntity({ id: tasklist.id, ...moveInList(collections, tasklist, taskId, newCompletion) });
}

function moveInList(collections: Store['collections'], tasklist: Tasklist, taskId: Id, completion: number) {
  const { tasksIds = [], completedTasksIds = [], completedCount = 0 } = tasklist;
  const isOther = (id: Id) => id !== taskId;
  if (completion === 100) {
    return {
      tasksIds: tasksIds.filter(isOther),
      completedTasksIds: [taskId, ...completedTasksIds],
      completedCount: completedCount + 1,
    };
  }
  const isImportant = (id: Id) => !!collections.get('tasks').getEntity(id)?.isImportant;
  return {
    tasksIds: [...tasksIds.filter(isImportant), taskId, ...tasksIds.filter((id) => !isImportant(id))],
    completedTasksIds: completedTasksIds.filter(isOther),
    completedCount: completedCount - 1,
  };
}

/** An open task goes on top when it becomes important, and behind the important ones when it no longer is. */
export function placeByImportance(
  collections: Store['collections'],
  taskId: Id,
  projectId: Id,
  isImportant: boolean,
) {
  const tasklists = collections.get('tasklists');
  const tasklist = tasklists
    .getEntities(collections.get('projects').getEntity(projectId)?.tasklistsIds)
    .find(({ tasksIds }) => tasksIds?.includes(taskId));
  if (!tasklist?.tasksIds) return;
  const others = collections.get('tasks').getEntities(tasklist.tasksIds.filter((id) => id !== taskId));
  const important = idsOf(others.filter((task) => task.isImportant));
  const plain = idsOf(others.filter((task) => !task.isImportant));
  tasklists.setEntity({
    id: tasklist.id,
    tasksIds: isImportant ? [taskId, ...important, ...plain] : [...important, taskId, ...plain],
  });
}
