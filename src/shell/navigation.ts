import type { Location } from 'react-router';
import { provided } from '@/data/manager/provided';

export interface NavigateOptions {
  replace?: boolean;
  state?: unknown;
}

/** Shows another place. It keeps its identity, so `index` and `entries` are read when they are needed. */
export interface Navigate {
  /** A location's own state wins over the one in the options. */
  (to: string | Partial<Location>, options?: NavigateOptions): void;
  (steps: number): void;
  /** The position of the current entry in the history, 0 for the first. */
  readonly index: number;
  readonly entries: readonly Location[];
  /** Leaves only the current entry, or drops only the others that are gone. */
  forgetOthers(isGone?: (entry: Location) => boolean): void;
}

/** Whether the user is still there. What is drawn follows the history a little later. */
export const isCurrentPlace = (navigate: Navigate, { key }: Location) =>
  navigate.entries[navigate.index]?.key === key;

export const [NavigateContext, useNavigate] = provided<Navigate>('NavigateContext');
