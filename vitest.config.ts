import { defineConfig } from 'vitest/config';

/** Our own document store then refuses what the hosted one would. */
const env = { HOSTED_INDEXES: 'hosted/firestore.indexes.json' };

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts', 'tools/**/*.test.ts'],
          exclude: ['server/hosted/**'],
          env,
          // Only a test that hangs: passwords alone take seconds on a slow computer.
          testTimeout: 90_000,
          hookTimeout: 90_000,
          // A busy computer now and then; the report says what passed only at the second try.
          retry: 1,
        },
      },
      {
        test: {
          // What must run on the hosted document store as on our own, on its official emulator.
          name: 'hosted',
          include: [
            'server/hosted/**/*.test.ts',
            'server/documents/steps.test.ts',
            'server/hostile/*.test.ts',
            'server/wealth/*.test.ts',
            'server/functions/**/*.test.ts',
          ],
          globalSetup: 'server/hosted/testing/emulator.ts',
          env: { BACKEND: 'emulator' },
          maxWorkers: 2,
          testTimeout: 180_000,
          hookTimeout: 90_000,
          retry: 1,
        },
      },
      {
        test: {
          // The same for whole pages: who walks, trades, furnishes and owns there.
          name: 'hosted-e2e',
          include: ['records/stores', 'world/{walking,market,furnishing,plot}'].map(
            (name) => `e2e/${name}.e2e.ts`,
          ),
          globalSetup: 'server/hosted/testing/emulator.ts',
          env: { BACKEND: 'emulator' },
          testTimeout: 900_000,
          hookTimeout: 300_000,
          maxWorkers: 2,
          isolate: false,
          retry: 2,
        },
      },
      {
        test: {
          name: 'e2e',
          include: ['e2e/**/*.e2e.ts'],
          env,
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
