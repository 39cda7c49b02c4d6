import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: { alias: [{ find: /^@\//, replacement: `${import.meta.dirname}/../src/` }] },
  test: {
    include: ['e2e/**/*.journey.ts'],
    globalSetup: 'e2e/setup.ts',
    testTimeout: 60_000,
    hookTimeout: 30_000,
    maxWorkers: 4,
  },
});
