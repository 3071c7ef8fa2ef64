import { readdirSync, readFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { defineConfig, type TestProjectInlineConfiguration } from 'vitest/config';
import { BaseSequencer } from 'vitest/node';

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

/** Modules are loaded once for many tests. */
const shared = { isolate: false, setupFiles: [patient.setupFiles, 'tools/test-anew.ts'] };

/** `npm test` runs some of these in several processes side by side. */
const elsewhere = ['server/hosted/**', ...(process.env.ELSEWHERE?.split(',') ?? [])];

/**
 * What a test may put in the place of what others find there: modules, the clock, and whatever a whole process shares. Where
 * it isn't seen, a test says `@alone` itself.
 */
const CHANGES_GROUND =
  /@alone|\bvi\.(mock|doMock|hoisted|resetModules|useFakeTimers|stub\w+)\(|\bglobalThis\b|\bprocess\.env\b/;

/**
 * Most tests share the modules that others have loaded, which halves their time: between tests of another kind these would
 * be lost, so each kind has its `turn`. Who changes the ground is alone on it.
 */
function unitTests(
  name: string,
  folders: string[],
  turn: number,
  pool: 'forks' | 'threads',
): TestProjectInlineConfiguration[] {
  const files = folders.flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => file.endsWith('.test.ts'))
      .map((file) => join(folder, file)),
  );
  const alone = files.filter((file) => CHANGES_GROUND.test(readFileSync(file, 'utf8')));
  const common = { env, globalSetup: 'tools/draw-assets.ts', ...patient, pool };
  return [
    {
      test: {
        ...common,
        name,
        include: files.filter((file) => !alone.includes(file)),
        exclude: elsewhere,
        ...shared,
        sequence: { groupOrder: turn },
      },
    },
    { test: { ...common, name: `${name}-alone`, include: alone, exclude: elsewhere } },
  ];
}

/** Each step has a limit of its own. */
const journeys = { ...patient, testTimeout: 900_000, isolate: false };

/** Short files in which one test takes a minute: whoever begins with them last keeps everybody waiting. */
const LONG = /\/(twice|pressed-twice|story|called-off|market)\.e2e/;

type Files = Parameters<BaseSequencer['sort']>[0];

class LongFirst extends BaseSequencer {
  override async sort(files: Files): Promise<Files> {
    const isLong = ({ moduleId }: Files[number]) => Number(LONG.test(moduleId));
    return (await super.sort(files)).sort((one, other) => isLong(other) - isLong(one));
  }
}

/** Makes networks. Every browser on the computer then ends what it is loading, since it may be somewhere else. */
const NETWORKS = 'e2e/site/outside.e2e.ts';

export default defineConfig({
  test: {
    // What one process has translated serves the others that `npm test` starts.
    experimental: { fsModuleCache: true },
    sequence: { sequencer: LongFirst },
    projects: [
      // Threads take a third less than processes, which the servers' tests need for their stores.
      ...unitTests('unit-pages', ['src'], 1, 'threads'),
      ...unitTests('unit', ['server', 'tools'], 2, 'forks'),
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
          ...shared,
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
          maxWorkers: Math.min(6, availableParallelism()),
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
