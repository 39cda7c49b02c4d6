import type { State } from '../state';
import { empty } from './empty';
import { large } from './large';
import { team } from './team';

export interface SeedSettings {
  password: string; // of every seeded user
  otpSecret: string; // of the seeded second factor
}

export type Seed = (state: State, settings: SeedSettings) => void;

export const seeds = { team, large, empty } satisfies Record<string, Seed>;
export type SeedName = keyof typeof seeds;
