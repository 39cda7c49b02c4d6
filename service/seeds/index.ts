import { empty } from './empty';
import { large } from './large';
import type { Seed } from './seed';
import { team } from './team';

export const seeds = { team, large, empty } satisfies Record<string, Seed>;
export type SeedName = keyof typeof seeds;
