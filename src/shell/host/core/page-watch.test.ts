/*
 * Runs PageWatch on fake timers against two plain signals in place of the real view. What is
 * checked is `fault`: set once a page is missing or has been silent too long, and cleared when the
 * page is heard.
 */
import { signal } from '@angular/core';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PageWatch } from './page-watch';
import type { EntryFault } from './view';

const newView = () => ({ covered: signal(true), fault: signal<EntryFault | undefined>(undefined) });
let view: ReturnType<typeof newView>;
let watch: PageWatch;

beforeEach(() => {
  vi.useFakeTimers();
  // PageWatch calls its timers through `window`, so that has to be the object whose timers are
  // faked.
  vi.stubGlobal('window', globalThis);
  view = newView();
  watch = new PageWatch(view);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a page that isn’t there is told soon', async () => {
  vi.stubGlobal('fetch', async () => ({ ok: false }));
  watch.expect('/gamerace.html');
  // Past the 2 seconds before the address is asked for, and far short of the 45 of silence: only
  // the failed answer can have set the fault.
  await vi.advanceTimersByTimeAsync(3000);
  expect(view.fault()).toBe('page');
});

test('a silent page is told after a while, and still opens when it is heard at last', async () => {
  vi.stubGlobal('fetch', async () => ({ ok: true }));
  watch.expect('/gamephoto.html');
  await vi.advanceTimersByTimeAsync(40_000);
  watch.heard();
  await vi.advanceTimersByTimeAsync(40_000);
  // 80 seconds have gone by, but being heard at 40 moved the end of the silence to 85. The next
  // step, to 90, crosses it.
  expect(view.fault()).toBeUndefined();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(view.fault()).toBe('page');
  watch.heard();
  expect(view.fault()).toBeUndefined();
  view.covered.set(false);
  // With the cover gone, being heard ends the watch instead of starting another 45 seconds.
  watch.heard();
  await vi.advanceTimersByTimeAsync(100_000);
  expect(view.fault()).toBeUndefined();
});
