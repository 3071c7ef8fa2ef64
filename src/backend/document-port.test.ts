/*
 * Has simulated tabs choose ports under a stubbed lock manager and counts them per port.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { chooseDocumentPort } from './document-port';

afterEach(() => vi.unstubAllGlobals());

test('many tabs spread evenly, so that no port gets more than the browser opens connections to it', async () => {
  const held = new Set<string>();
  const request = async (name: string, _options: object, hold: (lock: object | null) => unknown) => {
    const free = !held.has(name);
    // Never released, as if every tab stayed open.
    held.add(name);
    void hold(free ? {} : null);
  };
  vi.stubGlobal('navigator', { locks: { request } });
  const tally = new Map<number, number>();
  // Four ports with six places each: the 24th tab takes the last, before any random choice.
  for (let tab = 0; tab < 24; tab++) {
    const port = await chooseDocumentPort([1, 2, 3, 4]);
    tally.set(port, (tally.get(port) ?? 0) + 1);
  }
  expect([...tally.values()]).toEqual([6, 6, 6, 6]);
});
