import { existsSync, readFileSync } from 'node:fs';
import { PerformanceObserver } from 'node:perf_hooks';
import { setImmediate } from 'node:timers/promises';

interface Span {
  from: number;
  until: number;
}

const times = '/proc/thread-self/schedstat';
/** Milliseconds for which this thread has worked. A busy machine is nobody's fault. */
const worked = () => (existsSync(times) ? Number(readFileSync(times, 'utf8').split(' ', 1)[0]) / 1e6 : 0);

const LOOKS_EVERY = 2;

/**
 * When memory was cleared. That is this thread's work where the others have none to spare, and most of what is cleared is the
 * strangers' and the judges'.
 */
const cleared: Span[] = [];
new PerformanceObserver((list) => {
  for (const { startTime, duration } of list.getEntries())
    cleared.push({ from: startTime, until: startTime + duration });
}).observe({ entryTypes: ['gc'] });

const shared = (one: Span, other: Span) =>
  Math.max(0, Math.min(one.until, other.until) - Math.max(one.from, other.from));

/** Works, and says what the longest piece was in which nobody else had their turn. */
export async function measured<T>(work: () => Promise<T>): Promise<[T, number]> {
  cleared.length = 0;
  const pieces: (Span & { work: number })[] = [];
  let [from, before] = [performance.now(), worked()];
  const look = () => {
    const [until, now] = [performance.now(), worked()];
    pieces.push({ from, until, work: now - before });
    [from, before] = [until, now];
  };
  const timer = setInterval(look, LOOKS_EVERY);
  try {
    const result = await work();
    look();
    // It is told a moment later when memory was cleared.
    await setImmediate();
    const lengths = pieces.map((piece) =>
      cleared.reduce((length, span) => length - shared(piece, span), piece.work),
    );
    return [result, Math.max(...lengths)];
  } finally {
    clearInterval(timer);
  }
}
