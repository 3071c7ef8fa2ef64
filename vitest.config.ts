import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';

/** Our own document store then refuses what the hosted one would. */
const env = { HOSTED_INDEXES: 'hosted/firestore.indexes.json' };

/**
 * Nothing is tried again here, on ground that a first try has changed: `npm test` runs the whole file once more, and says
 * so. The limits only end what hangs: passwords alone take seconds on a slow computer.
 */
const patient = {
  setupFiles: 'tools/test-patience.ts',
  expect: { poll: { timeout: 120_000 } },
  testTimeout: 600_000,
  hookTimeout: 300_000,
};

/** Each step has a limit of its own. */
const journeys = { ...patient, testTimeout: 900_000, isolate: false };

/** Makes networks. Every browser on the computer then ends what it is loading, since it may be somewhere else. */
const NETWORKS = 'e2e/site/outside.e2e.ts';

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'unit-pages',
          include: ['src/**/*.test.ts'],
          env,
          globalSetup: 'tools/draw-assets.ts',
          ...patient,
          // Takes a third less than processes, which the servers' tests need for their stores.
          pool: 'threads',
        },
      },
      {
        test: {
          name: 'unit',
          include: ['server/**/*.test.ts', 'tools/**/*.test.ts'],
          // `npm test` runs them in several processes side by side.
          exclude: ['server/hosted/**', ...(process.env.ELSEWHERE?.split(',') ?? [])],
          env,
          globalSetup: 'tools/draw-assets.ts',
          ...patient,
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
          globalSetup: ['tools/draw-assets.ts', 'server/hosted/testing/emulator.ts'],
          env: { BACKEND: 'emulator' },
          maxWorkers: 2,
          ...patient,
        },
      },
      {
        test: {
          // The same for whole pages: who walks, trades, furnishes and owns there.
          name: 'hosted-e2e',
          include: ['records/stores', 'world/{walking,market,furnishing,plot}'].map(
            (name) => `e2e/${name}.e2e.ts`,
          ),
          globalSetup: ['tools/draw-assets.ts', 'server/hosted/testing/emulator.ts'],
          env: { BACKEND: 'emulator' },
          ...journeys,
          maxWorkers: 2,
        },
      },
      {
        test: {
          name: 'e2e',
          include: ['e2e/**/*.e2e.ts'],
          exclude: [NETWORKS],
          globalSetup: 'tools/draw-assets.ts',
          env,
          ...journeys,
          maxWorkers: Math.min(6, Math.ceil(availableParallelism() / 2) + 2),
        },
      },
      {
        test: {
          name: 'e2e-networks',
          include: [NETWORKS],
          globalSetup: 'tools/draw-assets.ts',
          env,
          ...journeys,
          // When all others have ended.
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
