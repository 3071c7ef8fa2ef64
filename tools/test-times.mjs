/** Where the time of `npm test` goes, and what went wrong in it. */
import { spawn } from 'node:child_process';
import { setPriority } from 'node:os';
import { home } from './setup.mjs';

const seconds = (milliseconds) => `${(milliseconds / 1000).toFixed(1).padStart(7)} s`;

function printSlowest(what, all) {
  console.log(`The slowest ${what}:`);
  const slowest = all.toSorted((a, b) => b.duration - a.duration).slice(0, 10);
  for (const { name, duration } of slowest) console.log(`${seconds(duration)}  ${name}`);
}

export class Timetable {
  tasks = [];
  faults = [];
  /** The last results of each file, by kind and path. */
  files = new Map();
  /** What failed before it passed. */
  again = [];

  /** Runs a command beside others. Its output is shown as a whole when it fails. */
  async run(name, command, args) {
    const output = [];
    const isWell = await this.spawn(name, command, args, ['ignore', 'pipe', 'pipe'], {}, output);
    if (isWell) return;
    process.stderr.write(Buffer.concat(output));
    this.fail(`${name} failed.`);
  }

  /** Tests talk while they run. False when something failed. */
  runTests(name, [command, ...args], env, priority) {
    return this.spawn(name, command, args, ['ignore', 'inherit', 'inherit'], env, undefined, priority);
  }

  async spawn(name, command, args, stdio, env, output, priority) {
    const start = Date.now();
    const child = spawn(command, args, { cwd: home, stdio, env: { ...process.env, ...env } });
    if (priority && child.pid) setPriority(child.pid, priority);
    child.stdout?.on('data', (bytes) => output.push(bytes));
    child.stderr?.on('data', (bytes) => output.push(bytes));
    const code = await new Promise((resolve) => {
      child.on('error', (error) => resolve(error.message));
      child.on('close', resolve);
    });
    this.tasks.push([name, Date.now() - start]);
    return code === 0;
  }

  fail(fault) {
    this.faults.push(fault);
  }

  /** Takes the runner's own report; gives the files that didn't pass. */
  read(kind, { testResults }) {
    const failed = [];
    for (const { assertionResults, name, status } of testResults) {
      const file = name.replace(home, '');
      const tests = assertionResults.map(({ fullName, duration = 0, status: how }) => ({
        name: `${file}: ${fullName}`,
        duration,
        how,
      }));
      // A process that ended in the middle leaves tests that wait, or none.
      const isWell =
        status === 'passed' &&
        tests.length > 0 &&
        tests.every(({ how }) => !['failed', 'pending'].includes(how));
      const key = `${kind} ${file}`;
      const before = this.files.get(key);
      if (before && isWell) this.again.push(...before.tests.filter(({ how }) => how === 'failed'));
      this.files.set(key, { file, tests, isWell });
      if (!isWell) failed.push(file);
    }
    return failed;
  }

  print() {
    const files = [...this.files.values()];
    const tests = files.flatMap((file) => file.tests);
    for (const { file, isWell } of files) if (!isWell) this.fail(`${file} failed.`);
    console.log('\nWhere the time went:');
    for (const [name, time] of this.tasks.sort((a, b) => b[1] - a[1]))
      console.log(`${seconds(time)}  ${name}`);
    const timeOf = (file) => file.tests.reduce((sum, { duration }) => sum + duration, 0);
    printSlowest('tests', tests);
    printSlowest(
      'files',
      files.map((file) => ({ name: file.file, duration: timeOf(file) })),
    );
    if (this.again.length) console.log('Passed only at the second try, each a defect to find:');
    for (const { name } of this.again) console.log(`  ${name}`);
    for (const fault of this.faults) console.error(`\x1b[31m✗\x1b[0m ${fault}`);
    const count = (...ways) => tests.filter(({ how }) => ways.includes(how)).length;
    console.log(`Tests: ${count('passed')} passed, ${count('failed', 'pending')} failed`);
  }
}
