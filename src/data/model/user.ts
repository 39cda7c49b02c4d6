import type { PersonalCalendar } from './members';
import type * as Server from './server';
import { without } from './without';

export interface Preferences extends Server.Preferences {
  /** Language and region, as in "fr-BE". */
  fullUiLanguage: string;
}

/** The store's root: the signed-in user. Nothing is there before the first sign-in. */
export interface User
  extends Omit<Server.User, 'mySubscriptions' | 'preferences' | keyof PersonalCalendar>,
    Omit<PersonalCalendar, 'offDays'> {
  /** Whether the last user has signed out on purpose. Whether somebody is signed in, `id` tells. */
  loggedOut: boolean;
  /** Whether the service has ended the last session. */
  sessionEnded?: boolean;
  /** Whether the last user has deleted their account. */
  accountDeleted?: boolean;
  isSocialLogin: boolean;
  fullName: string;
  tokenKey: string;
  /** Tells the messages of this sign-in from those of the user's other devices. */
  sessionId: string;
  preferences: Preferences;

  itemsIds: Server.Id[];
  projectsIds: Server.Id[];
  archivedProjectsIds: Server.Id[];
  subscriptionsIds: Server.Id[];
  connectorsIds: Server.Id[];
  mfaDeviceIds: Server.Id[];
  statsIds: Server.Id[];
  archivedSpecialFieldsIds: Server.Id[];
  rootTemplateCategoryIds: Server.Id[];
  projectAttachmentsIds: Server.Id[];
  taskAttachmentsIds: Server.Id[];
  workflowsIds: Server.Id[];
  workflowVersionsIds: Server.Id[];
  taskFiltersIds: Server.Id[];

  dashboardItemsIds: Server.Id[];
  personalDashboardItemsIds: Server.Id[];
  globalDashboardItemsIds: Server.Id[];
  reportingDashboardItemsIds: Server.Id[];
  widgetsIds: Server.Id[];
  /** Codes. */
  widgetFiltersIds: number[];

  receivedBuzzIds: Server.Id[];
  sentBuzzsIds: Server.Id[];
  /** The saved filters that these lists were loaded with. */
  receivedBuzzsFilter: Server.Id | null;
  sentBuzzsFilter: Server.Id | null;
  notificationFiltersIds: Server.Id[];
  notificationSentBuzzFiltersIds: Server.Id[];
  buzzCount: number;
  buzzSentCount: number;
  unseenBuzzCount: number;
  pendingMembershipsCount: number;
  itemsCount: number;

  occupancyRatesIds: Server.Id[];
  occupancyRatesWeeklyIds: Server.Id[];
  occupancyRatesMonthlyIds: Server.Id[];
  occupancyRatesQuarterlyIds: Server.Id[];
  occupancyRatesSemesterIds: Server.Id[];
  occupancyRatesYearlyIds: Server.Id[];

  badgeIds: string[];
  myBadges: Server.BadgeProgress[];
  allTimezones: string[];
  socialLogins: Server.SocialLogin[];
  rewardsCategories: Server.Reward[];
}

export type UserWrite = Partial<Omit<User, 'calendar'>> &
  Partial<Pick<Server.SignedIn, 'key' | 'mySubscriptions' | 'offDays' | 'calendar'>>;

const trim = without(['key', 'mySubscriptions', 'subscriptions', 'offDays']);

/** Enough of the token to tell two sign-ins apart; the token itself never stays in the store. */
const TOKEN_KEY_LENGTH = 8;

export const userDef = {
  entitySetter: (user: UserWrite): Partial<User> => {
    const { id, key, firstName, lastName } = user;
    const stored = { ...trim(user), loggedOut: user.loggedOut ?? false } as Partial<User>;
    if (!id) return stored;
    if (key) {
      stored.tokenKey = key.slice(0, TOKEN_KEY_LENGTH);
      stored.sessionId = `${id}#${stored.tokenKey}`;
    }
    stored.fullName = `${firstName ?? ''} ${lastName ?? ''}`.trim();
    return stored;
  },
};
