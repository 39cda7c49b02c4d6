/*
 * Defines the collections of tags, days off, MFA devices and statistics, with `id` telling their
 * entities apart and the server's types used as they are.
 */
import { defineCollection } from './collection';
import type * as Server from './server';

/** A smart tag, which groups members of the account. */
export type Tag = Server.Named;
export const tagsDef = defineCollection<Tag>()({ key: 'tags', idKey: 'id' });

export type OffDay = Server.OffPeriod;
export const offdaysDef = defineCollection<OffDay>()({ key: 'offdays', idKey: 'id' });

export type MfaDevice = Server.MfaDevice;
export const mfaDevicesDef = defineCollection<MfaDevice>()({ key: 'mfaDevices', idKey: 'id' });

/**
 * Lacks the range that the type of the same name in userDetails adds.
 */
export type Statistic = Server.Statistic;
export const statisticsDef = defineCollection<Statistic>()({ key: 'statistics', idKey: 'id' });
