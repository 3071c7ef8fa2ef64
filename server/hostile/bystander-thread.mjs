/** Somebody who only wants to use the platform, in a thread of their own: attackers keep the test's busy. */
import { readFileSync } from 'node:fs';
import { performance } from 'node:perf_hooks';
import { setTimeout as pause } from 'node:timers/promises';
import { parentPort, workerData } from 'node:worker_threads';

const { origin, folder, requests } = workerData;
let going = true;
let asked = false;
/** Since it was asked for last. */
let felt = { wait: 0, piece: 0 };
parentPort.on('message', (word) => {
  if (word === 'enough') going = false;
  else asked = true;
});

/**
 * Milliseconds for which a thread has worked, and for which it has stood in line for a processor. A busy computer is not
 * the platform's fault.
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

/** The first answers of a server take longer: it reads its own code by then. */
const WARM = 4000;
let known = server();
let warmAt = 0;

// Somebody who is there already: Node.js lets in one new connection in each turn of its loop, whatever else it does
// in that turn. Whoever comes behind hundreds waits as many turns, and nothing here can shorten the line.
for (const [path, options] of requests) await (await fetch(origin + path, options)).text();
parentPort.postMessage('here');

while (going) {
  if (known !== server()) warmAt = performance.now() + WARM;
  known = server();
  for (const [path, options] of requests) {
    const [start, [worked, stood]] = [performance.now(), times()];
    try {
      await (await fetch(origin + path, options)).text();
      const wait = performance.now() - start - (times()[1] - stood);
      if (start > warmAt && known === server()) felt.wait = Math.max(felt.wait, wait);
    } catch {
      // While the platform starts anew nobody answers; that it runs is checked at the case's end.
    }
    // Whoever waits for a minute has no answer, either.
    if (start > warmAt && known === server()) felt.piece = Math.max(felt.piece, times()[0] - worked);
  }
  if (asked) parentPort.postMessage(felt);
  if (asked) felt = { wait: 0, piece: 0 };
  asked = false;
  await pause(20);
}
parentPort.postMessage(felt);
