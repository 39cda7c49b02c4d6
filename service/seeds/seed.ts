import type { State } from '../state';

export interface SeedSettings {
  password: string; // of every seeded user
  otpSecret: string; // of the seeded second factor
}

export type Seed = (state: State, settings: SeedSettings) => void;
