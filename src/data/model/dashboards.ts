import { defineCollection } from './collection';
import type * as Server from './server';
import { without } from './without';

export interface LoadedTasks {
  /** How many tasks the service holds; the loaded ones may be fewer. */
  tasksCount: number;
  tasksIds: Server.Id[];
  /** How many of them come behind the loaded ones. */
  tasksLeft: number;
}

/** A tile of the user's own dashboard; it has the id of its widget. */
export interface PersonalDashboardItem extends Omit<Server.PersonalWidget, 'tasks'>, LoadedTasks {}
const trim = without(['tasks']);
export const personalDashboardItemsDef = defineCollection<PersonalDashboardItem, { tasks: unknown }>()({
  key: 'personalDashboardItems',
  idKey: 'id',
  entitySetter: (item) => trim(item) as PersonalDashboardItem,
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
type Widget = Server.WidgetType;
export const widgetsDef = defineCollection<Widget>()({ key: 'widgets', idKey: 'id' });

type WidgetFilter = Server.WidgetFilter;
export const widgetFiltersDef = defineCollection<WidgetFilter>()({ key: 'widgetFilters', idKey: 'code' });

/** The tasks and actions that a dashboard item lists, under the item's id. */
interface WidgetElement {
  id: Server.Id;
  tasks: { taskId: Server.Id; actionsIds: Server.Id[] }[];
}
export const widgetElementsDef = defineCollection<WidgetElement>()({ key: 'widgetElements', idKey: 'id' });

export const WIDGET_TYPE = { ACTION: 'action', TASK: 'task' } as const;
export const WIDGET_FILTER_TYPES = { COLOR: 'color', PROJECT: 'project', MEMBER: 'member' } as const;
export const GLOBAL_DASHBOARD_INPUTS_LENGTHS = { ADD_WIDGET_INPUT_LENGTH: 50 } as const;
