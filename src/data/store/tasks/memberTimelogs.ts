import type { OfTask } from '@/data/api/sharedPaths';
import { RequestError } from '@/data/manager/errors';
import type { Store } from '@/data/manager/storeTypes';
import type { Timelog } from '@/data/model';
import type { Id, OccupancyRates, Pricing } from '@/data/model/server';
import { getImputation, getMemberUnit } from '@/data/rules/memberTime';
import { given } from '../given';
import { idsOf } from '../idLists';
import { updateOccupancyRates } from './occupancyRates';
import { setTimelog } from './timelogs';

/** One member's time on one task. The member is named by the id that projects know. */
export interface OfMemberTime extends OfTask {
  memberId: Id;
}

export interface Blockable {
  /** Changes the store alone: nothing is sent, and the history says nothing of it. */
  isBlockRequest?: boolean;
}

export type Period = Pick<Timelog, 'periodType' | 'periodDate'>;

const NO_TIME = {
  estimated: null,
  achieved: null,
  remaining: null,
  startOffset: null,
  finishOffset: null,
  achievedStartOffset: null,
  achievedFinishOffset: null,
} as const;

/** Amounts in quarters of the unit, hours in quarter hours since midnight. Null takes one away. */
export type Time = Pick<Timelog, keyof typeof NO_TIME>;

type Counts = Time & { globalEstimation?: number | null };
const COUNTS = [...Object.keys(NO_TIME), 'globalEstimation'] as (keyof Counts)[];

/**
 * Refuses what is no count of quarters. On its way it would turn into null, which takes time away, and the calendar
 * can't count with it. Keys without a value go, so that they wipe nothing that they are laid over.
 */
export function checkTime<Param extends Counts>({ rawParam }: { rawParam: Param }) {
  for (const name of COUNTS) {
    const amount = rawParam[name] ?? 0;
    if (!Number.isSafeInteger(amount) || amount < 0) throw new RequestError(`${amount} is no amount of time`);
  }
  return given(rawParam) as Param;
}

export const getMemberTimelogs = ({ collections }: Store, { taskId, memberId }: OfMemberTime) =>
  collections
    .get('taskTimelogs')
    .getEntities(collections.get('tasks').getEntity(taskId)?.timelogsIds)
    .filter((timelog) => timelog.memberId === memberId);

/** Without a period, the one over the whole task. */
export const findTimelog = (timelogs: readonly Timelog[], period: Period = {}) =>
  timelogs.find(
    ({ periodType = null, periodDate = null }) =>
      periodType === (period.periodType ?? null) && periodDate === (period.periodDate ?? null),
  );

/** The timelog as the task has it now. Another may have taken the place of the named one since the user saw it. */
export function getNamedTimelog(store: Store, param: OfMemberTime & { timelogId: Id }) {
  const named = store.collections.get('taskTimelogs').getEntity(param.timelogId);
  const timelogs = getMemberTimelogs(store, param);
  return named && (timelogs.includes(named) ? named : findTimelog(timelogs, named));
}

/** What was agreed for the task holds over what the member asks in general. */
function getPricing({ collections }: Store, { taskId, memberId }: OfMemberTime): Pricing {
  const { memberPricings } = collections.get('tasks').getEntity(taskId) ?? {};
  const agreed = memberPricings?.find((pricing) => pricing.memberId === memberId);
  const usual = collections.get('members').getEntity(memberId)?.pricing;
  const priceOf = (name: keyof Pricing) => agreed?.[name] ?? usual?.[name] ?? null;
  return {
    revenue: priceOf('revenue'),
    fixedRevenue: priceOf('fixedRevenue'),
    cost: priceOf('cost'),
    fixedCost: priceOf('fixedCost'),
  };
}

export function makeEmptyTimelog(store: Store, ofMember: OfMemberTime, id: Id, period: Period = {}): Timelog {
  const { projectId, taskId, memberId } = ofMember;
  const { periodType = null, periodDate = null } = period;
  const { imputations } = store.collections.get('projects').getEntity(projectId) ?? {};
  const task = store.collections.get('tasks').getEntity(taskId);
  return {
    ...{ id, taskId, memberId, periodType, periodDate, ...NO_TIME },
    unit: getMemberUnit(getMemberTimelogs(store, ofMember), task ?? {}),
    pricing: getPricing(store, ofMember),
    imputation: getImputation(imputations, periodDate),
  };
}

/** Stores timelogs as the task's, in place of others. What follows from them is left to `settleTask`. */
export function putTimelogs(
  store: Store,
  taskId: Id,
  timelogs: readonly Timelog[],
  replaced: readonly Id[] = [],
) {
  const tasks = store.collections.get('tasks');
  const ids = idsOf(timelogs);
  for (const timelog of timelogs) setTimelog(store, timelog);
  const gone = replaced.filter((id) => !ids.includes(id));
  tasks.removeEntityArray(taskId, 'timelogsIds', gone);
  tasks.updateEntityArray(taskId, 'timelogsIds', ids);
}

export function refreshOccupancy(store: Store, memberId: Id, response?: { impactedItems?: OccupancyRates }) {
  if (!response) return;
  updateOccupancyRates({ store, response: response.impactedItems, membersIds: [memberId], clearStore: true });
}
