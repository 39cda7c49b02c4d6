import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';

type TaskIds = 'tasksIds' | 'completedTasksIds';

/** The list of a project that has the task, be it open or completed unless only one of these is asked for. */
export const findTasklist = (
  collections: Store['collections'],
  projectId: Id | null | undefined,
  taskId: Id,
  among: readonly TaskIds[] = ['tasksIds', 'completedTasksIds'],
) =>
  collections
    .get('tasklists')
    .getEntities(collections.get('projects').getEntity(projectId)?.tasklistsIds)
    .find((tasklist) => among.some((field) => tasklist[field]?.includes(taskId)));
