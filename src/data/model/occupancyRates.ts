import { defineCollection } from './collection';
import type * as Server from './server';

/** How busy a member is in a period. */
export type OccupancyRate = Server.OccupancyRate;

export const occupancyRateDef = defineCollection<OccupancyRate>()({
  key: 'taskTimelogsOccupancy',
  idKey: 'id',
});
