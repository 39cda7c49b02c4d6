/*
 * Declares the badge collection, whose entities are found by `badgeId` and not by `id`.
 */
import { defineCollection } from './collection';
import type * as Server from './server';

export type Badge = Server.Badge;
export type BadgeProgress = Server.BadgeProgress;

export const badgesDef = defineCollection<Badge>()({ key: 'badges', idKey: 'badgeId' });
