/**
 * `npm test`: sets up what is missing, then format, rules, types, unit tests and journeys in a real browser. What can
 * run side by side does. `npm test -- unit`, `-- hosted` and `-- e2e` run one kind of tests; further words go to the runner.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  buildPages,
  checkNode,
  drawAssets,
  findBrowser,
  findEmulator,
  findProxy,
  installPackages,
  installPrograms,
  say,
} from './setup.mjs';
import { Timetable } from './test-times.mjs';

const [only, ...words] = process.argv.slice(2);
checkNode();
// Large pieces of memory that are given back stay at hand: a password costs half as much then, and all else a tenth less.
process.env.MALLOC_MMAP_THRESHOLD_ ??= String(64 * 2 ** 20);
process.env.MALLOC_TRIM_THRESHOLD_ ??= String(128 * 2 ** 20);
const programs = ['unit', 'hosted'].includes(only) ? undefined : installPrograms();
const workshop = only ? undefined : installPackages('workshop');
await installPackages();
await drawAssets();

const times = new Timetable();
const tool = (name, path, ...args) => times.run(name, process.execPath, [`node_modules/${path}`, ...args]);

/** Files in which something failed, with all that it takes to try them again. */
const fallen = [];
/** Where more fail, it isn't because a browser has stumbled. */
const MOST_TRIED_AGAIN = 6;

/**
 * Journeys leave a processor to others who want it: these play one after the other for minutes, and would go on when the
 * journeys have ended.
 */
const BEHIND = 5;

/** Who makes networks does it where no other browser hears of them: each would end what it is loading. */
const NETWORKS = 'e2e-networks';
const UP = 'ip link set lo up';
/** Not everybody may make any. */
const canBeApart = () => spawnSync('unshare', ['--net', 'sh', '-c', UP]).status === 0;
const apart = ['unshare', '--net', 'sh', '-c', `${UP} && exec "$@"`, 'sh'];

/** Some kinds of tests, reported as they run; what the report says of them goes into the timetable. */
async function tests(kind, env = {}, chosen = words, name = `${kind.replace('*', '')} tests`) {
  const folder = mkdtempSync(join(tmpdir(), 'test-report-'));
  const report = join(folder, 'report.json');
  const args = ['run', '--project', kind, ...chosen, '--reporter=default', '--reporter=json'];
  try {
    const runner = ['node_modules/vitest/vitest.mjs', ...args, `--outputFile.json=${report}`];
    const around = kind === NETWORKS && canBeApart() ? apart : [];
    const priority = kind.startsWith('e2e') ? BEHIND : 0;
    const isWell = await times.runTests(name, [...around, process.execPath, ...runner], env, priority);
    const files = times.read(kind, JSON.parse(readFileSync(report, 'utf8')));
    if (files.length) fallen.push({ kind, env, files });
    else if (!isWell) times.fail(`${name}: something failed outside the tests.`);
  } catch (error) {
    times.fail(`${name}: the test runner ended without a report (${error.message}).`);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

/**
 * A test that failed is tried once more from the beginning: its whole file, in a process of its own, when nothing else
 * runs any more. What a first try leaves behind can't spoil the second.
 */
async function tryAgain() {
  for (const { kind, env, files } of fallen.splice(0)) {
    if (files.length > MOST_TRIED_AGAIN) continue;
    say(`Trying again: ${files.join(', ')} …`);
    await tests(kind, env, files, `${kind} tests again`);
  }
}

/** What also has to run on the hosted document store: there is an emulator of it. */
async function hosted(kind = 'hosted') {
  const EMULATOR = findEmulator();
  if (EMULATOR) await tests(kind, { EMULATOR, ...(kind !== 'hosted' && { CHROMIUM: findBrowser() }) });
}

const journeys = (kind) => tests(kind, { CHROMIUM: findBrowser(), CADDY: findProxy() });

/** These play one after the other for minutes, and leave most processors to others. */
const LONG = 'server/hostile';

if (only === 'unit') await tests('unit*');
else if (only === 'hosted') await hosted();
else if (only) {
  await programs;
  await buildPages();
  await (only === 'hosted-e2e' ? hosted(only) : journeys(only === NETWORKS ? only : 'e2e*'));
} else {
  say('Checking format, import rules and types, building the pages, running the tests …');
  const checks = Promise.all([
    tool('format', 'prettier/bin/prettier.cjs', '--check', '--log-level', 'warn', '.'),
    tool('import rules', 'eslint/bin/eslint.js', '.', '--max-warnings', '0'),
    tool('types of the server', 'typescript-native/bin/tsc', '-p', 'tsconfig.node.json'),
    tool('types of the pages', 'typescript-native/bin/tsc', '-p', 'tsconfig.json'),
    tool(
      'types of the shell’s templates',
      '@angular/compiler-cli/bundles/src/bin/ngc.js',
      '-p',
      'tsconfig.app.json',
      '--noEmit',
    ),
  ]);
  const pages = Promise.all([
    programs,
    times.run('building', process.execPath, ['tools/build.mjs', '--changed']),
  ]);
  // Worlds are drawn for as long as somebody waits in them: journeys want processors of their own, and begin when the unit
  // tests, which take all there are, have ended. The long ones leave most of them to others.
  const units = Promise.all([tests('unit*', { ELSEWHERE: `${LONG}/**` }), checks]);
  await Promise.all([
    units
      .then(() => pages)
      .then(() => times.faults.length || Promise.all([journeys('e2e'), journeys(NETWORKS)])),
    tests('unit*', {}, [LONG], 'long unit tests'),
    hosted(),
    pages.then(() => times.faults.length || hosted('hosted-e2e')),
    workshop.then(() => times.run('workshop', 'npm', ['--prefix', 'workshop', 'run', 'check'])),
  ]);
}
await tryAgain();
// A browser without a graphics card stumbles now and then.
if (fallen.every(({ kind }) => kind.includes('e2e'))) await tryAgain();
times.print();
process.exit(times.faults.length ? 1 : 0);
