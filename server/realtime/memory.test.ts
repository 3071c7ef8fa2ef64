/*
 * Runs 1500 random steps on a small memory over a store on disk, and compares what is read with a
 * plain tree that drops nothing. Writes go to the disk, the memory and the plain tree alike, so a
 * place that was let go must come back the same.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { openStore } from '../store';
import { Memory } from './memory';
import { Storage } from './storage';
import { follow, graft, type Tree } from './tree';

const folder = mkdtempSync(join(tmpdir(), 'memory-'));
const store = openStore(folder);
afterAll(async () => {
  await store.close();
  rmSync(folder, { recursive: true });
});

let seed = 7;
/**
 * The fixed seed gives the same steps at every run: 7 becomes 117649, so below(12) would answer 1.
 */
const below = (limit: number) => (seed = (seed * 16807) % 2147483647) % limit;
const pick = <T>(all: readonly T[]): T => all[below(all.length)]!;

test('whatever goes and comes back, everybody finds what was written, and the memory holds no more than it may', () => {
  const storage = new Storage(store);
  const MOST = 3000;
  const memory = new Memory(storage, MOST);
  let plain: Tree | undefined;
  const wayTo = () => {
    const family = pick(['talk', 'userChat', 'attendance']);
    const place = [family, ...(family === 'talk' ? ['room'] : []), `p${below(12)}`];
    // Now and then all of a kind.
    return below(30) ? [...place, `k${below(5)}`, 'text'].slice(0, place.length + below(3)) : [family];
  };
  for (let step = 0; step < 1500; step++) {
    const way = wayTo();
    if (below(2)) expect(memory.at(way)).toEqual(follow(plain, way));
    else if (way.length > 2) {
      const text = 'x'.repeat(below(100));
      const value = below(3) ? (way.at(-1) === 'text' ? text : { k1: { text } }) : undefined;
      storage.save([[way, value]]);
      memory.put(way, value);
      plain = graft(plain, way, structuredClone(value));
    }
    if (!below(20)) memory.rest();
    // One place alone may exceed the limit, since making room spares the place in use.
    if (memory.places.length > 1) expect(memory.size).toBeLessThanOrEqual(MOST);
  }
  // Nobody asks any more.
  memory.rest();
  // The first rest spares what was used and clears its mark; this one lets it go.
  memory.rest();
  expect([memory.places, memory.size]).toEqual([[], 0]);
  expect(memory.at([])).toEqual(plain);
});
