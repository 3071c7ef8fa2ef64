import { performance } from 'node:perf_hooks';
import { setImmediate, setTimeout } from 'node:timers';

/** In milliseconds. */
const PAUSE = 4;

/**
 * Messages between threads cost more than what is in them: all of one turn travel together, and when there are many,
 * all of a few milliseconds.
 */
export function inBatches(send) {
  let waiting = [];
  let sent = 0;
  const flush = () => {
    sent = performance.now();
    const batch = waiting;
    waiting = [];
    send(batch);
  };
  return (message) => {
    waiting.push(message);
    if (waiting.length > 1) return;
    const rest = sent + PAUSE - performance.now();
    if (rest > 0) setTimeout(flush, rest);
    else setImmediate(flush);
  };
}
