import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts', 'tools/**/*.test.ts'],
          // Only a test that hangs: passwords alone take seconds on a slow computer.
          testTimeout: 90_000,
          hookTimeout: 90_000,
          // A busy computer now and then; the report says what passed only at the second try.
          retry: 1,
        },
      },
      {
        test: {
          name: 'e2e',
          include: ['e2e/**/*.e2e.ts'],
          // Each step has a limit of its own.
          testTimeout: 900_000,
          hookTimeout: 300_000,
          maxWorkers: 3,
          isolate: false,
          // A browser without a graphics card stumbles now and then.
          retry: 2,
        },
      },
    ],
  },
});
