import { afterEach, expect, test, vi } from 'vitest';
import { tellOffline } from './offline';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('says that the backend is gone, unless it is back at once', () => {
  vi.useFakeTimers();
  // Made after the fake timers are on, so that `window.setTimeout` is the fake one too.
  vi.stubGlobal('window', Object.assign(new EventTarget(), { setTimeout, clearTimeout }));
  const notes = new Set<string>();
  const toasts = { hold: (text: string) => (notes.add(text), () => void notes.delete(text)) };
  let connect: (isConnected: boolean) => void = () => {};
  tellOffline(toasts, 'gone', { watchConnection: (told) => ((connect = told), () => undefined) });
  const shown = (isConnected: boolean, after: number) => {
    connect(isConnected);
    vi.advanceTimersByTime(after);
    return notes.size;
  };
  // Every page begins without a connection.
  expect(shown(false, 60_000)).toBe(0);
  // 500 ms is under the 1500 ms grace, so the return cancels the timer.
  expect([shown(true, 0), shown(false, 500), shown(true, 60_000)]).toEqual([0, 0, 0]);
  expect([shown(false, 5000), shown(true, 0)]).toEqual([1, 0]);

  window.dispatchEvent(new Event('offline'));
  // The browser's own event shows the note without any grace.
  expect(notes.size).toBe(1);
  // The line had held.
  window.dispatchEvent(new Event('online'));
  expect(notes.size).toBe(0);
});
