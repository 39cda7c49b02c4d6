import type { Store } from '@/data/manager/storeTypes';
import type { GanttVersion, TaskSchedulingVersion } from '@/data/model';
import type { Id } from '@/data/model/server';

type Collections = Store['collections'];

export function setGanttVersion(collections: Collections, projectId: Id, version: GanttVersion) {
  collections.get('ganttVersions').setEntity(version);
  collections.get('projects').updateEntityArray(projectId, 'ganttVersionIds', [version.id]);
}

/** A version that is named becomes the selected one; with null, none is selected. */
export function setTasksSchedulingVersion(
  collections: Collections,
  schedules: readonly TaskSchedulingVersion[],
  projectId: Id,
  ganttVersionId?: Id | null,
) {
  collections.get('taskSchedulingVersions').setEntities(schedules);
  if (ganttVersionId === undefined) return;
  collections.get('projects').setEntity({ id: projectId, selectedGanttVersionId: ganttVersionId });
}

export const updateGanttVersionName = (store: Store, ganttVersionId: Id, name: string) =>
  store.collections.get('ganttVersions').updateEntity({ id: ganttVersionId, name });

/** The service sends a single record where a list would have only one. */
export const getListIfObject = <Value>(value: Value) =>
  (typeof value === 'object' && value && !Array.isArray(value)
    ? [value]
    : value) as Value extends readonly unknown[] ? Value : Value extends object ? Value[] : Value;
