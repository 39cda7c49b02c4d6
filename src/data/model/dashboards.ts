import { defineCollection } from './collection';
import type * as Server from './server';

interface LoadedTasks {
  /** How many tasks the service holds; the loaded ones may be fewer. */
  tasksCount: number;
  tasksIds: Server.Id[];
}

/** A tile of the user's own dashboard; it has the id of its widget. */
export interface PersonalDashboardItem extends Omit<Server.PersonalWidget, 'tasks' | 'count'>, LoadedTasks {}
export const personalDashboardItemsDef = defineCollection<
  PersonalDashboardItem,
  { tasks: unknown; count: unknown }
>()({
  key: 'personalDashboardItems',
  idKey: 'id',
});

/** A widget applied to a project, a member or a tag. */
export interface DashboardItem extends Omit<Server.CustomWidget, 'data'>, LoadedTasks {}
export const dashboardItemsDef = defineCollection<DashboardItem>()({ key: 'dashboardItems', idKey: 'id' });

export type GlobalDashboardItem = Server.GlobalWidget;
export const globalDashboardItemsDef = defineCollection<GlobalDashboardItem>()({
  key: 'globalDashboardItems',
  idKey: 'id',
});

/** A kind of widget that a dashboard can hold. */
export type Widget = Server.WidgetType;
export const widgetsDef = defineCollection<Widget>()({ key: 'widgets', idKey: 'id' });

export type WidgetFilter = Server.WidgetFilter;
export const widgetFiltersDef = defineCollection<WidgetFilter>()({ key: 'widgetFilters', idKey: 'code' });

/** The tasks and actions that a dashboard item lists, under the item's id. */
export interface WidgetElement {
  id: Server.Id;
  tasks: { taskId: Server.Id; actionsIds: Server.Id[] }[];
}
export const widgetElementsDef = defineCollection<WidgetElement>()({ key: 'widgetElements', idKey: 'id' });
