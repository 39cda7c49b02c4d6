import { defineCollection } from './collection';
import type * as Server from './server';

type OffDay = Server.OffPeriod;
export const offdaysDef = defineCollection<OffDay>()({ key: 'offdays', idKey: 'id' });

/** Names by number as well. */
export const CATEGORY_TYPES = {
  UNAVAILABLE: 0,
  HOLIDAY: 1,
  SICK_LEAVE: 2,
  WITHOUT_PAY: 3,
  MATERNITY_LEAVE: 4,
  0: 'UNAVAILABLE',
  1: 'HOLIDAY',
  2: 'SICK_LEAVE',
  3: 'WITHOUT_PAY',
  4: 'MATERNITY_LEAVE',
} as const;
export const STATUS_TYPES = {
  PENDING: 0,
  ACCEPTED: 1,
  REFUSED: 2,
  0: 'PENDING',
  1: 'ACCEPTED',
  2: 'REFUSED',
} as const;

type MfaDevice = Server.MfaDevice;
export const mfaDevicesDef = defineCollection<MfaDevice>()({ key: 'mfaDevices', idKey: 'id' });

export type PeriodicCounts = NonNullable<Server.Statistic['periodicCounts']>;
export interface StatisticRange {
  start: Server.Day;
  /** Included. */
  end: Server.Day;
  /** Day, week or month. */
  periodType: 0 | 1 | 2;
}
export interface Statistic extends Omit<Server.Statistic, 'periodicCounts'> {
  /** What its figures were loaded for: the numbers of weeks and months don't tell their year. */
  range: StatisticRange;
  /** Under the name of the period that they were loaded for. */
  periodicCounts: { [Period in 'day' | 'week' | 'month']?: PeriodicCounts } | null;
}
export const statisticsDef = defineCollection<Statistic>()({ key: 'statistics', idKey: 'id' });
