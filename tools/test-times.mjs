/** Where the time of `npm test` goes, and what went wrong in it. */
import { spawn } from 'node:child_process';
import { home } from './setup.mjs';

const seconds = (milliseconds) => `${(milliseconds / 1000).toFixed(1).padStart(7)} s`;

export class Timetable {
  tasks = [];
  tests = [];
  faults = [];
  passed = 0;
  failed = 0;

  /** Runs a command beside others. Its output is shown as a whole when it fails; tests talk while they run. */
  async run(name, command, args, { env = {} } = {}) {
    const start = Date.now();
    const talks = name.endsWith('tests');
    const child = spawn(command, args, {
      cwd: home,
      stdio: ['ignore', talks ? 'inherit' : 'pipe', talks ? 'inherit' : 'pipe'],
      env: { ...process.env, ...env },
    });
    const output = [];
    child.stdout?.on('data', (bytes) => output.push(bytes));
    child.stderr?.on('data', (bytes) => output.push(bytes));
    const code = await new Promise((resolve) => {
      child.on('error', (error) => resolve(error.message));
      child.on('close', resolve);
    });
    this.tasks.push([name, Date.now() - start]);
    if (code === 0) return;
    process.stderr.write(Buffer.concat(output));
    this.fail(`${name} failed.`);
  }

  fail(fault) {
    this.faults.push(fault);
  }

  /** Takes the runner's own report. */
  read({ numPassedTests, numFailedTests, testResults }) {
    this.passed += numPassedTests;
    this.failed += numFailedTests;
    for (const { assertionResults, name: file } of testResults)
      for (const { fullName, duration = 0, failureMessages, status } of assertionResults) {
        const tries = status === 'passed' ? failureMessages.length : 0;
        this.tests.push({ name: `${file.replace(home, '')}: ${fullName}`, duration, tries });
      }
  }

  print() {
    console.log('\nWhere the time went:');
    for (const [name, time] of this.tasks.sort((a, b) => b[1] - a[1]))
      console.log(`${seconds(time)}  ${name}`);
    console.log('The slowest tests:');
    const slowest = this.tests.toSorted((a, b) => b.duration - a.duration).slice(0, 10);
    for (const { name, duration } of slowest) console.log(`${seconds(duration)}  ${name}`);
    const again = this.tests.filter(({ tries }) => tries > 0);
    if (again.length) console.log('Passed only after another try, each a defect to find:');
    for (const { name, tries } of again) console.log(`  ${name} (${tries} failed first)`);
    for (const fault of this.faults) console.error(`\x1b[31m✗\x1b[0m ${fault}`);
    console.log(`Tests: ${this.passed} passed, ${this.failed} failed`);
  }
}
