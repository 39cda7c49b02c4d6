import { defineCollection } from './collection';
import type * as Server from './server';

export type TaskFilter = Server.TaskFilter;
export const taskFiltersDef = defineCollection<TaskFilter>()({ key: 'taskFilters', idKey: 'id' });

/** A saved filter of received or of sent buzzes; only the user's id lists tell the two apart. */
export type NotificationFilter = Server.BuzzFilter;
export const notificationFiltersDef = defineCollection<NotificationFilter>()({
  key: 'notificationFilters',
  idKey: 'id',
});
