/**
 * `npm test`: sets up what is missing, then format, rules, types, unit tests and journeys in a real browser.
 * `npm test -- unit` leaves the browser out; further words go to the test runner.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buildPages, checkNode, findBrowser, home, installPackages, run, say, stop } from './setup.mjs';

const [only, ...words] = process.argv.slice(2);
checkNode();
installPackages();

if (!only) {
  const tool = (path, ...args) => run(process.execPath, [`node_modules/${path}`, ...args]);
  say('Checking format, import rules and types …');
  tool('prettier/bin/prettier.cjs', '--check', '--log-level', 'warn', '.');
  tool('eslint/bin/eslint.js', '.', '--max-warnings', '0');
  tool('typescript/bin/tsc', '-p', 'tsconfig.node.json');
  tool('typescript/bin/tsc', '-p', 'tsconfig.json');
}

const browser = only === 'unit' ? undefined : findBrowser();
if (browser) buildPages();

say('Running the tests …');
const folder = mkdtempSync(join(tmpdir(), 'test-report-'));
const report = join(folder, 'report.json');
const result = spawnSync(
  process.execPath,
  [
    'node_modules/vitest/vitest.mjs',
    'run',
    ...(only ? ['--project', only] : []),
    ...words,
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${report}`,
  ],
  { cwd: home, stdio: 'inherit', env: { ...process.env, ...(browser && { CHROMIUM: browser }) } },
);
let totals;
try {
  totals = JSON.parse(readFileSync(report, 'utf8'));
} catch {
  stop('The test runner ended without a report.');
} finally {
  rmSync(folder, { recursive: true, force: true });
}
console.log(`Tests: ${totals.numPassedTests} passed, ${totals.numFailedTests} failed`);
process.exit(result.status ?? 1);
