import { accountsDef } from './accounts';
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
import { workflowsDef, workflowVersionsDef } from './workflows';
import { mfaDevicesDef, offdaysDef, statisticsDef, tagsDef } from './workspace';

export * from './accounts';
export * from './badges';
export * from './buzzs';
export * from './calendar';
export * from './connectors';
export * from './dashboards';
export * from './filters';
export * from './historyEvents';
export * from './items';
export * from './members';
export * from './memberships';
export * from './occupancyRates';
export * from './permissions';
export * from './projectDetails';
export * from './projects';
export * from './reportings';
export * from './subscriptions';
export * from './taskDetails';
export * from './tasklists';
export * from './tasks';
export * from './templates';
export * from './timelogs';
export * from './user';
export * from './workflows';
export * from './workspace';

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
type DefOf<Key> = Extract<Defs, { key: Key }>;

/** What the store holds under each collection key. */
export type Entities = {
  [Def in Defs as Def['key']]: Def extends CollectionDef<infer Entity> ? Entity : never;
};

/** What may be written into a collection: its id field and any other fields. */
export type EntityWrite<Key extends keyof Entities> =
  DefOf<Key> extends CollectionDef<infer Entity, infer Incoming, any, infer IdKey>
    ? Written<Entity, Incoming> & Pick<Entity, IdKey & keyof Entity>
    : never;
