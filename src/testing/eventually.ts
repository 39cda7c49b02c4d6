import { vi } from 'vitest';
import { PATIENCE } from '../../tools/testTime';

/** Waits until a check passes. `vi.waitFor` alone gives up after a second, which a busy machine may need. */
export const eventually = <Result>(check: () => Result | Promise<Result>) => vi.waitFor(check, PATIENCE);
