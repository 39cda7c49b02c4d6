/*
 * Gathers the collection definitions in one typed list and derives from it what the store holds
 * and what may be written. `Entities` maps the key of each definition to its entity, and
 * `EntityWrite` looks a definition up by key to join its stored fields, incoming fields and id.
 * The key constants are written out by hand and checked against `Entities`, so a new collection
 * needs both its definition in the list and its key among the constants. The user's definition
 * stands apart as the root and is not in the list.
 */
import { accountsDef, tagsDef } from './accounts';
import { badgesDef } from './badges';
import { buzzsDef, sentBuzzsDef } from './buzzs';
import type { CollectionDef, Written } from './collection';
import { connectorsDef, subscriptionConnectorsDef } from './connectors';
import {
  dashboardItemsDef,
  globalDashboardItemsDef,
  personalDashboardItemsDef,
  widgetElementsDef,
  widgetFiltersDef,
  widgetsDef,
} from './dashboards';
import { notificationFiltersDef, taskFiltersDef } from './filters';
import { historyEventDef } from './historyEvents';
import { itemsDef } from './items';
import { membersDef } from './members';
import { membershipsDef, sponsorshipsDef } from './memberships';
import { occupancyRateDef } from './occupancyRates';
import { permissionsDef } from './permissions';
import {
  ganttVersionDef,
  projectAttachmentsDef,
  projectPublicLinkDef,
  taskSchedulingVersionDef,
} from './projectDetails';
import { projectsDef } from './projects';
import { reportingDashboardItemsDef, reportingDef } from './reportings';
import { archivedSpecialFieldsDef, subscriptionApiApplicationsDef, subscriptionsDef } from './subscriptions';
import {
  commentsDef,
  labelsDef,
  linksDef,
  taskActionsDef,
  taskAttachmentsDef,
  taskMeetingsDef,
} from './taskDetails';
import { tasklistsDef } from './tasklists';
import { tasksDef } from './tasks';
import { templateAttachmentsDef, templateCategoriesDef, templatesDef, templateTagsDef } from './templates';
import { taskTimelogsDef } from './timelogs';
import { userDef } from './user';
import { mfaDevicesDef, offdaysDef, statisticsDef } from './userDetails';
import { workflowsDef, workflowVersionsDef } from './workflows';

/** The store's one entity without a collection. */
export const rootDef = userDef;

/**
 * `as const` keeps this a tuple of the exact definition types, whose literal `key` comes from the
 * const type parameter of `defineCollection`. A definition with a plain `string` key would turn
 * `Entities` into a type that accepts any string. Keys must be unique: two definitions sharing one
 * would have their entity types joined in a union under it.
 */
export const collectionsDefs = [
  accountsDef,
  archivedSpecialFieldsDef,
  badgesDef,
  buzzsDef,
  commentsDef,
  connectorsDef,
  dashboardItemsDef,
  ganttVersionDef,
  globalDashboardItemsDef,
  historyEventDef,
  itemsDef,
  labelsDef,
  linksDef,
  membersDef,
  membershipsDef,
  mfaDevicesDef,
  notificationFiltersDef,
  offdaysDef,
  projectPublicLinkDef,
  permissionsDef,
  personalDashboardItemsDef,
  projectsDef,
  projectAttachmentsDef,
  reportingDef,
  reportingDashboardItemsDef,
  sentBuzzsDef,
  sponsorshipsDef,
  statisticsDef,
  subscriptionsDef,
  subscriptionApiApplicationsDef,
  subscriptionConnectorsDef,
  tagsDef,
  tasklistsDef,
  tasksDef,
  taskActionsDef,
  taskAttachmentsDef,
  taskFiltersDef,
  taskSchedulingVersionDef,
  taskMeetingsDef,
  taskTimelogsDef,
  occupancyRateDef,
  templateAttachmentsDef,
  templateCategoriesDef,
  templateTagsDef,
  templatesDef,
  widgetFiltersDef,
  widgetsDef,
  widgetElementsDef,
  workflowsDef,
  workflowVersionsDef,
] as const;

type Defs = (typeof collectionsDefs)[number];
/**
 * Picks the definition by its literal key: `DefOf<'accounts'>` is the type of `accountsDef`. From
 * that one `EntityWrite` takes both type arguments, so a written account must have its `id`, may
 * leave out the rest, and carries `calendar` in the service's form and not the prepared one.
 */
type DefOf<Key> = Extract<Defs, { key: Key }>;

/** What the store holds under each collection key. */
export type Entities = {
  /**
   * Walks over the definitions and renames each to its key, so `badgesDef` becomes the field
   * `badges` of type `Badge`.
   */
  [Def in Defs as Def['key']]: Def extends CollectionDef<infer Entity> ? Entity : never;
};

/** What may be written into a collection: its id field and any other fields. */
export type EntityWrite<Key extends keyof Entities> =
  DefOf<Key> extends CollectionDef<infer Entity, infer Incoming, string, infer IdKey>
    ? Written<Entity, Incoming> & Pick<Entity, IdKey & keyof Entity>
    : never;

/**
 * `satisfies` refuses a value that is no collection key and still leaves each value its literal
 * type. It does not notice a key that is missing here; the test that compares these values with
 * the list does. Names do not follow their values strictly, as `GANTT_VERSION_KEY` is
 * 'ganttVersions' and `PROJECT_PUBLIC_LINKS` has no `_KEY`, so look a collection up by its value.
 */
export const CollectionKeys = {
  ACCOUNT_KEY: 'accounts',
  ARCHIVED_SPECIAL_FIELDS_KEY: 'archivedSpecialFields',
  BADGES_KEY: 'badges',
  BUZZS_KEY: 'buzzs',
  COMMENTS_KEY: 'comments',
  CONNECTORS_KEY: 'connectors',
  DASHBOARD_ITEMS_KEY: 'dashboardItems',
  GANTT_VERSION_KEY: 'ganttVersions',
  GLOBAL_DASHBOARD_ITEMS_KEY: 'globalDashboardItems',
  HISTORY_EVENT_KEY: 'historyEvents',
  ITEMS_KEY: 'items',
  LABELS_KEY: 'labels',
  LINKS_KEY: 'links',
  MEMBERS_KEY: 'members',
  MEMBERSHIPS_KEY: 'memberships',
  MFA_DEVICES_KEY: 'mfaDevices',
  NOTIFICATION_FILTERS_KEY: 'notificationFilters',
  OFFDAYS_KEY: 'offdays',
  PROJECT_PUBLIC_LINKS: 'projectPublicLinks',
  PERMISSIONS_KEY: 'permissions',
  PERSONAL_DASHBOARD_ITEMS_KEY: 'personalDashboardItems',
  PROJECTS_KEY: 'projects',
  PROJECT_ATTACHMENTS_KEY: 'projectAttachments',
  REPORTINGS_KEY: 'reportings',
  REPORTING_DASHBOARD_ITEMS_KEY: 'reportingDashboardItems',
  SENT_BUZZS_KEY: 'sentBuzzs',
  SPONSORSHIPS_KEY: 'sponsorships',
  STATISTICS_KEY: 'statistics',
  SUBSCRIPTIONS_KEY: 'subscriptions',
  SUBSCRIPTION_API_APPLICATIONS_KEY: 'subscriptionApiApplications',
  SUBSCRIPTION_CONNECTORS_KEY: 'subscriptionConnectors',
  TAGS_KEY: 'tags',
  TASKLISTS_KEY: 'tasklists',
  TASKS_KEY: 'tasks',
  TASK_ACTIONS_KEY: 'taskActions',
  TASK_ATTACHMENTS_KEY: 'taskAttachments',
  TASK_FILTERS_KEY: 'taskFilters',
  TASK_SCHEDULING_VERSIONS_KEY: 'taskSchedulingVersions',
  TASK_MEETINGS_KEY: 'taskMeetings',
  TASK_TIMELOGS_KEY: 'taskTimelogs',
  TASK_TIMELOGS_OCCUPANCY_KEY: 'taskTimelogsOccupancy',
  TEMPLATE_ATTACHMENTS_KEY: 'templateAttachments',
  TEMPLATE_CATEGORIES_KEY: 'templateCategories',
  TEMPLATE_TAGS_KEY: 'templateTags',
  TEMPLATES_KEY: 'templates',
  WIDGET_FILTERS_KEY: 'widgetFilters',
  WIDGETS_KEY: 'widgets',
  WIDGET_ELEMENTS_KEY: 'widgetElements',
  WORKFLOWS_KEY: 'workflows',
  WORKFLOW_VERSIONS_KEY: 'workflowVersions',
} as const satisfies Record<string, keyof Entities>;
