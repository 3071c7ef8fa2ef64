/** Somebody who only wants to use the platform, in a thread of their own: attackers keep the test's busy. */
import { readFileSync } from 'node:fs';
import { performance } from 'node:perf_hooks';
import { setTimeout as pause } from 'node:timers/promises';
import { parentPort, workerData } from 'node:worker_threads';

const { origin, folder, requests } = workerData;
let going = true;
let longest = 0;
parentPort.once('message', () => (going = false));

/** Milliseconds that a thread has stood in line for a processor. A busy computer is not the platform's fault. */
function stoodInLine(thread) {
  try {
    return Number(readFileSync(`/proc/${thread}/schedstat`, 'utf8').split(' ')[1]) / 1e6;
  } catch {
    return 0;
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
const inLine = () => stoodInLine(`${server()}/task/${server()}`) + stoodInLine('thread-self');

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
    const [start, waited] = [performance.now(), inLine()];
    try {
      await (await fetch(origin + path, options)).text();
      const wait = performance.now() - start - (inLine() - waited);
      if (start > warmAt && known === server()) longest = Math.max(longest, wait);
    } catch {
      // While the platform starts anew nobody answers; that it runs is checked at the case's end.
    }
  }
  await pause(20);
}
parentPort.postMessage(longest);
