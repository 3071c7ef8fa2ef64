/**
 * `npm test`: sets up what is missing, then format, rules, types, unit tests and journeys in a real browser. What can
 * run side by side does. `npm test -- unit`, `-- hosted` and `-- e2e` run one kind of tests; further words go to the runner.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  buildPages,
  checkNode,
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
await Promise.all([
  installPackages(),
  only || installPackages('workshop'),
  ['unit', 'hosted'].includes(only) || installPrograms(),
]);

const times = new Timetable();
const tool = (name, path, ...args) => times.run(name, process.execPath, [`node_modules/${path}`, ...args]);

/** The tests of one kind, reported as they run; what the report says of them goes into the timetable. */
async function tests(kind, env = {}) {
  const folder = mkdtempSync(join(tmpdir(), 'test-report-'));
  const report = join(folder, 'report.json');
  const args = ['run', '--project', kind, ...words, '--reporter=default', '--reporter=json'];
  try {
    const runner = ['node_modules/vitest/vitest.mjs', ...args, `--outputFile.json=${report}`];
    await times.run(`${kind} tests`, process.execPath, runner, { env });
    times.read(JSON.parse(readFileSync(report, 'utf8')));
  } catch (error) {
    times.fail(`${kind}: the test runner ended without a report (${error.message}).`);
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

/** What also has to run on the hosted document store: there is an emulator of it. */
async function hosted(kind = 'hosted') {
  const EMULATOR = findEmulator();
  if (EMULATOR) await tests(kind, { EMULATOR, ...(kind !== 'hosted' && { CHROMIUM: findBrowser() }) });
}

async function journeys() {
  await tests('e2e', { CHROMIUM: findBrowser(), CADDY: findProxy() });
}

if (only === 'unit') await tests('unit');
else if (only === 'hosted') await hosted();
else if (only) {
  await buildPages();
  await (only === 'hosted-e2e' ? hosted(only) : journeys());
} else {
  say('Checking format, import rules and types, building the pages …');
  await Promise.all([
    tool('format', 'prettier/bin/prettier.cjs', '--check', '--log-level', 'warn', '.'),
    tool('import rules', 'eslint/bin/eslint.js', '.', '--max-warnings', '0'),
    tool('types of the server', 'typescript/bin/tsc', '-p', 'tsconfig.node.json'),
    tool('types of the pages', 'typescript/bin/tsc', '-p', 'tsconfig.json'),
    tool(
      'types of the shell’s templates',
      '@angular/compiler-cli/bundles/src/bin/ngc.js',
      '-p',
      'tsconfig.app.json',
      '--noEmit',
    ),
    times.run('building', process.execPath, ['tools/build.mjs', '--changed']),
  ]);
  if (!times.faults.length) {
    say('Running the tests …');
    // Journeys want processors of their own: they begin when the unit tests, which take all there are, have ended.
    await Promise.all([
      tests('unit').then(journeys),
      hosted().then(() => hosted('hosted-e2e')),
      times.run('workshop', 'npm', ['--prefix', 'workshop', 'run', 'check']),
    ]);
  }
}
times.print();
process.exit(times.faults.length ? 1 : 0);
