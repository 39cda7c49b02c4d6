/*
 * Builds the requests about the current user: names, profile, preferences, calendar, statistics
 * and account removal. Most paths start at `me`; the reward calls go to `shop` and `users`
 * instead. Larger updates pass their argument through `pick` with a list of keys, while the small
 * ones destructure the fields they send, so in both cases a new field has to be named here before
 * it is sent. Nothing is kept between calls, and the caller receives the result of `rest.request`
 * directly.
 */
import { path, value } from '@/data/manager/path';
import type { RestClient } from '@/data/manager/RestClient';
import type * as Server from '@/data/model/server';
import type { OffDayFields } from './accountCalendars';
import { pick } from './body';
import { query } from './query';

/**
 * Just these two names are taken from the argument; other profile data goes through
 * `patchProfile`.
 */
export const patchUser = (
  rest: RestClient,
  { firstName, lastName }: { firstName?: string; lastName?: string },
) =>
  rest.request<Server.Envelope<Server.User>>({
    url: path('me'),
    method: 'PATCH',
    body: { firstName, lastName },
  });

/** Without a key the service mails one; with it the account is gone. */
export const deleteUserAccount = (rest: RestClient, body: { key?: string }) =>
  rest.request<void>({ url: path('me'), method: 'DELETE', body, isLongWork: true });

/**
 * The type admits any part of a profile, but the list decides what is sent. A property outside the
 * list compiles in the caller and is still left out of the body.
 */
export const patchProfile = (rest: RestClient, profile: Partial<Server.Profile>) =>
  rest.request<Server.Envelope<Server.Profile>>({
    url: path('me', 'profile'),
    method: 'PATCH',
    body: pick(profile, [
      'description',
      'company',
      'homeTown',
      'languages',
      'position',
      'industry',
      'avatarUrl',
      'sendBuzzEmails',
    ]),
  });

/**
 * The two addresses are omitted from the base and declared again below, because an interface can't
 * redeclare an inherited property with an incompatible type. `projectColors` is left out as well:
 * colours are changed one at a time with `colorToDelete` and `colorToAdd`, not by sending the
 * whole set.
 */
export interface PreferenceFields
  extends Partial<Omit<Server.Preferences, 'projectColors' | 'emailPro' | 'emailPerso'>> {
  colorToDelete?: Server.Color;
  colorToAdd?: Server.Color;
  /** The project that takes the added colour. */
  project?: Server.Id;
  emailPro?: string;
  emailPerso?: string;
  /** Needed to change an address. */
  password?: string;
  isFirstTime?: boolean;
}
/**
 * The second type argument of the envelope describes extra data next to the preferences: the
 * affected item ids and a new colour. The key list below must grow along with `PreferenceFields`,
 * or an added field would be accepted by the compiler but not sent.
 */
export const patchPreferences = (rest: RestClient, preferences: PreferenceFields) =>
  rest.request<Server.Envelope<Server.Preferences, { itemIds: Server.Id[]; newColor: Server.Color }>>({
    url: path('me', 'preferences'),
    method: 'PATCH',
    body: pick(preferences, [
      'uiLanguage',
      'uiDateFormat',
      'allowMarketingCampaigns',
      'allowSoundBuzzNotification',
      'colorToDelete',
      'colorToAdd',
      'emailPro',
      'emailPerso',
      'showTimelogPricing',
      'project',
      'password',
      'localStorageData',
      'isFirstTime',
    ]),
  });

export interface SurveyAnswers {
  organizationType?: string;
  teamSize?: string;
  originChoices?: readonly string[];
  otherOrigin?: string;
  allowMarketingCampaigns?: boolean;
}
/**
 * Also carries `allowMarketingCampaigns`, which `patchPreferences` can change as well, and answers
 * with the user rather than the answers given.
 */
export const postSurvey = (rest: RestClient, answers: SurveyAnswers) =>
  rest.request<Server.Envelope<Server.User>>({
    url: path('me', 'survey'),
    method: 'POST',
    body: pick(answers, [
      'organizationType',
      'teamSize',
      'originChoices',
      'otherOrigin',
      'allowMarketingCampaigns',
    ]),
  });

/**
 * The body is fixed, so this call can express acceptance but not refusal. It answers with the
 * terms object under `tos`.
 */
export const acceptTOS = (rest: RestClient) =>
  rest.request<Server.Envelope<{ tos: Server.Tos }>>({
    url: path('me', 'tos'),
    method: 'POST',
    body: { accepted: true },
  });

/**
 * Both values are positional and optional; to give a campaign without a platform, pass undefined
 * first.
 */
export const reportActivity = (rest: RestClient, platform?: string, campaign?: string) =>
  rest.request<void>({ url: path('me', 'activity'), method: 'PATCH', body: { platform, campaign } });

export const postFeedbacks = (rest: RestClient, { message }: { message: string }) =>
  rest.request<void>({ url: path('me', 'feedbacks'), method: 'POST', body: { message } });

/**
 * The weekday selects the day through the path, and `timeblocks` alone forms the body. Moving
 * blocks to another weekday therefore takes one call for each day.
 */
export const updateUserCalendar = (rest: RestClient, { weekday, timeblocks }: Server.CalendarDay) =>
  rest.request<Server.Envelope<Server.CalendarDay>>({
    url: path('me', 'calendar', value(weekday)),
    method: 'PATCH',
    body: { timeblocks },
  });

/**
 * Off days live under `calendar/timeblocks`, a sibling of the weekday paths that
 * `updateUserCalendar` uses. The answer is an off period, whose id is what the update and removal
 * below expect.
 */
export const createUserOffDay = (rest: RestClient, { start, finish, description }: OffDayFields) =>
  rest.request<Server.Envelope<Server.OffPeriod>>({
    url: path('me', 'calendar', 'timeblocks'),
    method: 'POST',
    body: { start, finish, description },
  });

/**
 * Any subset of the fields may be given; those left out are undefined in the body.
 */
export const updateUserOffDay = (
  rest: RestClient,
  offDayId: Server.Id,
  { start, finish, description }: Partial<OffDayFields>,
) =>
  rest.request<Server.Envelope<Server.OffPeriod>>({
    url: path('me', 'calendar', 'timeblocks', value(offDayId)),
    method: 'PATCH',
    body: { start, finish, description },
  });

export const removeUserOffDay = (rest: RestClient, offDayId: Server.Id) =>
  rest.request<void>({ url: path('me', 'calendar', 'timeblocks', value(offDayId)), method: 'DELETE' });

/** By day, which is the service's default, by week or by month. */
export type StatisticPeriod = 0 | 1 | 2;

/**
 * `periodType || undefined` turns 0 into undefined, so the daily period is left to the service's
 * default: 0 gives undefined, 1 gives 1 and 2 gives 2. An omitted period takes the same way as 0.
 */
export const getStatistics = (
  rest: RestClient,
  start: Server.Day,
  finish: Server.Day,
  periodType?: StatisticPeriod,
) =>
  rest.request<Server.Envelope<Server.Statistic[]>>({
    url: path('me', 'statistics'),
    query: query({ start, finish, period_type: periodType || undefined }),
  });

/**
 * Unlike `getStatistics`, the period is required and handed to `query` unchanged, 0 included.
 */
export const getStatistic = (
  rest: RestClient,
  statisticId: string,
  start: Server.Day,
  finish: Server.Day,
  periodType: StatisticPeriod,
) =>
  rest.request<Server.Envelope<Server.Statistic>>({
    url: path('me', 'statistics', value(statisticId)),
    query: query({ start, finish, period_type: periodType }),
  });

export const getMyBadges = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.BadgeProgress[]>>({ url: path('me', 'badges') });

export const getArchivedProjects = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Project[]>>({ url: path('me', 'archived-projects') });

export const fetchWorkspaceCount = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.WorkspaceCount>>({ url: path('me', 'workspace', 'count') });

export const getRewardsCategories = (rest: RestClient) =>
  rest.request<Server.Envelope<Server.Reward[]>>({ url: path('shop', 'rewards') });

/**
 * `userId` ends up in the path of `postReward`. In the body `rewardId` is renamed to `reward` and
 * `buzzId` to `buzz`, while `message` keeps its name.
 */
export interface NewReward {
  userId: Server.Id;
  rewardId: string;
  buzzId?: Server.Id;
  message?: string;
}
/** Answers when the reward wins the user a badge. */
export const postReward = (rest: RestClient, { userId, rewardId, buzzId, message }: NewReward) =>
  rest.request<Server.Envelope<null> | undefined>({
    url: path('users', value(userId), 'reward'),
    method: 'POST',
    body: { reward: rewardId, buzz: buzzId, message },
  });
