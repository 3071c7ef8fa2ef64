/** Somebody who only wants to use the platform, in a thread of their own: attackers keep the test's busy. */
import { readFileSync } from 'node:fs';
import { performance } from 'node:perf_hooks';
import { setTimeout as pause } from 'node:timers/promises';
import { parentPort, workerData } from 'node:worker_threads';

const { origin, folder, requests } = workerData;
let asked = false;
/** Milliseconds, since it was asked for last. */
let felt = { wait: 0, piece: 0 };
parentPort.on('message', () => void (asked = true));

/**
 * Milliseconds for which a thread has worked, and for which it has stood in line for a processor. A busy computer is not
 * the platform's fault. Systems that don't tell find no fault at all.
 */
function timesOf(thread) {
  try {
    const [worked, stood] = readFileSync(`/proc/${thread}/schedstat`, 'utf8').split(' ');
    return [Number(worked) / 1e6, Number(stood) / 1e6];
  } catch {
    return [0, 0];
  }
}
/** Another one after each start. */
const server = () => {
  try {
    return readFileSync(`${folder}/in-use`, 'utf8');
  } catch {
    return 'none';
  }
};
/** Of the thread that decides everything. */
function times() {
  const [worked, stood] = timesOf(`${server()}/task/${server()}`);
  return [worked, stood + timesOf('thread-self')[1]];
}

const record = JSON.stringify(
  Array.from({ length: 20_000 }, (_, at) => ({ id: `${at}`, x: at, list: [at] })),
);
/** What this computer's processors need for a piece of work of the server's kind: it reads, writes and copies. */
function measure() {
  const [start] = timesOf('thread-self');
  for (let round = 0; round < 2; round++) Buffer.from(JSON.stringify(JSON.parse(record)));
  return timesOf('thread-self')[0] - start;
}
const atRest = Math.max(...Array.from({ length: 5 }, measure).slice(2));

/** So many first answers of a server that starts anew take longer: it reads its own code by then. */
const FIRST = 200;
let known = server();
let answers = FIRST;

// Somebody who is there already: Node.js lets in one new connection in each turn of its loop, whatever else it does
// in that turn. Whoever comes behind hundreds waits as many turns, and nothing here can shorten the line.
for (const [path, options] of requests) await (await fetch(origin + path, options)).text();
parentPort.postMessage('here');

for (;;) {
  if (known !== server()) answers = 0;
  known = server();
  for (const [path, options] of requests) {
    const [start, [worked, stood]] = [performance.now(), times()];
    let wait = 0;
    try {
      await (await fetch(origin + path, options)).text();
      wait = performance.now() - start - (times()[1] - stood);
    } catch {
      // While the platform starts anew nobody answers; that it runs is checked at the case's end.
    }
    if (known !== server() || answers++ < FIRST) continue;
    felt.wait = Math.max(felt.wait, wait);
    // Whoever waits for a minute has no answer, either.
    felt.piece = Math.max(felt.piece, times()[0] - worked);
  }
  if (asked) {
    // A busy computer works more slowly, too.
    parentPort.postMessage({ wait: felt.wait, work: felt.piece / Math.max(1, atRest, measure()) });
    felt = { wait: 0, piece: 0 };
    asked = false;
  }
  await pause(20);
}
