/*
 * Claims blocks of points from the shared counter `next`, lights them until none are left, then
 * posts 'done'.
 */
import { parentPort, workerData } from 'node:worker_threads';
import type { LightJob } from './daylight';
import { gather } from './gather';

const { job, next, block } = workerData as { job: LightJob; next: Int32Array; block: number };
const count = job.position.length / 3;
for (;;) {
  // Returns the value before the addition, so no two workers get the same block.
  const from = Atomics.add(next, 0, block);
  if (from >= count) break;
  gather(job, from, Math.min(count, from + block));
}
parentPort?.postMessage('done');
