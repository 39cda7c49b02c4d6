import { defineConfig } from 'vitest/config';
import { testTime } from '../tools/testTime.ts';

export default defineConfig({
  resolve: { alias: [{ find: /^@\//, replacement: `${import.meta.dirname}/../src/` }] },
  test: {
    ...testTime,
    include: ['e2e/**/*.journey.ts'],
    globalSetup: 'e2e/setup.ts',
    maxWorkers: 4,
  },
});
