/*
 * Puts steps, queries and watches through a running service, mostly with many calls at once, and
 * checks what is left in the documents afterwards. One service is started for all tests and its
 * data stays between them, so each test keeps to collections of its own. Only the last test builds
 * its own store, because it has to make writes fail.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { OwnAccounts, Documents, Fields } from '../contracts';
import { openStore } from '../store';
import { createDocuments } from '.';
import { startService } from './testing/service';

let service: Awaited<ReturnType<typeof startService>>;
let documents: Documents;

beforeAll(async () => {
  service = await startService();
  documents = service.api;
});
afterAll(() => service.close());

/**
 * A missing document or field gives NaN, which then spoils a sum instead of passing for 0.
 */
const number = (fields: Fields | undefined) => Number(fields?.n);

test('an id is found in both of its forms', async () => {
  await documents.set('stalls/old', { event: 7 });
  await documents.set('stalls/new', { event: '7' });
  // The text '7' must also find the number 7. The ids come back in the order of their names, not
  // in that of writing: 'old' was written first.
  const found = await documents.query('stalls', { where: [['event', '==', '7']] });
  expect([...found.keys()]).toEqual(['new', 'old']);
});

test('what somebody has heaped up is read in pieces: others have their turn meanwhile', async () => {
  const text = 'x'.repeat(4000);
  const put = (_: unknown, n: number) => documents.set(`heap/${n}`, { text });
  await Promise.all(Array.from({ length: 1000 }, put));
  let turns = 0;
  let reads = true;
  // Puts itself back in the queue after each turn, so it counts how often the event loop came
  // round while the list was read. Without the `reads` flag it would go on for ever.
  const others = () => {
    turns += 1;
    if (reads) setImmediate(others);
  };
  setImmediate(others);
  const heap = await documents.list('heap');
  reads = false;
  expect(heap.size).toBe(1000);
  // A single turn could happen during one long read; only a second shows that the reading paused.
  expect(turns).toBeGreaterThan(1);
});

/** Moves one coin from purse to purse, as long as there is one. */
const pay = (from: string, to: string, wait: number) =>
  documents.step(async (step) => {
    // Both reads stand before both updates, since a step refuses to read once it has written. A
    // payment that changes either purse in between makes this run start again with fresh numbers.
    const giver = number(await step.get(from));
    if (wait) await pause(wait);
    const taker = number(await step.get(to));
    if (giver < 1) throw new Error('no money');
    step.update(from, { n: giver - 1 });
    step.update(to, { n: taker + 1 });
  });

test.each([0, 2])('money moved by many at once stays the same, with %i ms to think', async (wait) => {
  // The wait is part of the collection's name, so the two rounds do not touch each other's purses.
  const purses = ['a', 'b', 'c', 'd'].map((id) => `purses${wait}/${id}`);
  await Promise.all(purses.map((path) => documents.set(path, { n: 5 })));
  let watching = true;
  const sums = new Set<number>();
  // Reads all four purses in one step while the payments run. A sum other than 4 × 5 = 20 would
  // mean that states from before and after a payment were mixed.
  const watch = async () => {
    while (watching) {
      const read = await documents.step(async (step) => {
        const found = [];
        for (const path of purses) found.push(number(await step.get(path)));
        return found;
      });
      sums.add(read.reduce((sum, n) => sum + n));
      await pause(1);
    }
  };
  const watcher = watch();
  // The receiver lies one to three places after the giver, so nobody pays themselves: i = 0 pays
  // from a to b, i = 1 from b to d, i = 2 from c to b.
  const payments = Array.from({ length: 80 }, (_, i) =>
    pay(purses[i % 4]!, purses[(i + 1 + (i % 3)) % 4]!, wait),
  );
  // An empty purse rejects its payment, which is allowed here; `Promise.all` would end the test at
  // the first one.
  const refused = (await Promise.allSettled(payments)).filter(({ status }) => status === 'rejected');
  // The watcher ends only after its current round, so it is awaited before the sums are compared.
  watching = false;
  await watcher;
  expect([...sums]).toEqual([20]);
  expect(refused.length).toBeLessThan(40);
  const left = await documents.list(`purses${wait}`);
  expect(Math.min(...[...left.values()].map(number))).toBeGreaterThanOrEqual(0);
});

test('what a search did not find is still not there when the step writes', async () => {
  const take = (id: number) =>
    documents.step(async (step) => {
      // Each taker writes under a different id, so no two of them share a path. Only the
      // remembered search shows that another's new 'rosa' would have been among its results; the
      // losers then run again, find it and return false.
      const taken = await step.find('names', 'name', 'rosa');
      await pause(1);
      if (taken.size) return false;
      step.set(`names/${id}`, { name: 'rosa' });
      return true;
    });
  const won = await Promise.all(Array.from({ length: 20 }, (_, id) => take(id)));
  expect(won.filter(Boolean)).toHaveLength(1);
  expect((await documents.list('names')).size).toBe(1);
});

test('a step that fails writes nothing', async () => {
  const failing = documents.step(async (step) => {
    // The valid write comes first, so its absence afterwards shows that it fell together with the
    // update of a missing document.
    step.set('halves/1', { n: 1 });
    step.update('halves/missing', { n: 1 });
  });
  await expect(failing).rejects.toMatchObject({ code: 'NOT_FOUND' });
  expect(await documents.get('halves/1')).toBeUndefined();
});

test('queries find, order and cut', async () => {
  await Promise.all([3, 1, 2, 4].map((n) => documents.set(`shelf/${n}`, { n, kind: n % 2 ? 'odd' : null })));
  const ids = async (question: Parameters<Documents['query']>[1]) =>
    [...(await documents.query('shelf', question)).keys()].join('');
  // Above 1 lie 2, 3 and 4; in descending order and cut after two, that leaves 4 and 3.
  expect(await ids({ where: [['n', '>', 1]], orderBy: [['n', 'desc']], limit: 2 })).toBe('43');
  // A stored null can be asked for like any other value: the even numbers carry it.
  expect(await ids({ where: [['kind', '==', null]] })).toBe('24');
  expect(await ids({ where: [['__name__', 'in', ['1', '4']]] })).toBe('14');
});

test('a watched query tells its results, then what changed; a failing listener is alone with it', async () => {
  // Keeps the failing listener's error out of the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const told: unknown[] = [];
  const endFailing = documents.watch('watched/a', () => {
    throw new Error('mine');
  });
  await documents.set('watched/a', { on: true, n: 1 });
  // Each entry holds the ids of all current results and, beside them, just what changed since the
  // last telling.
  const end = documents.watch({ collection: 'watched', where: [['on', '==', true]] }, (found, changed) =>
    told.push([[...found.keys()].join(''), Object.fromEntries(changed)]),
  );
  await vi.waitFor(() => expect(told).toEqual([['a', { a: { on: true, n: 1 } }]]));
  // Both writes belong to one step and so must be told together: 'a' leaves the results, which
  // shows as undefined, and 'b' joins them.
  await documents.step(async (step) => {
    step.update('watched/a', { on: false });
    step.set('watched/b', { on: true });
  });
  await vi.waitFor(() => expect(told[1]).toEqual(['b', { a: undefined, b: { on: true } }]));
  end();
  endFailing();
  // This would change the results once more, so a listener that had not really ended would add a
  // third entry.
  await documents.remove('watched/b');
  await pause(5);
  expect(told).toHaveLength(2);
});

test('what the disk refused is forgotten by everybody', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'refused-'));
  const store = openStore(folder);
  let full = false;
  // Lets the write run to its end and only then throws, so the refusal comes after the new values
  // were already handed to the store.
  const soon: typeof store.soon = (write, ended) =>
    store.soon(() => {
      const result = write();
      if (full) throw new Error('full');
      return result;
    }, ended);
  const rules = { mayRead: () => true, mayWrite: () => true };
  const { api, close } = createDocuments({ store: { ...store, soon }, accounts: {} as OwnAccounts, rules });
  await api.set('safe/1', { n: 1 });
  full = true;
  const raise = () =>
    api.step(async (step) => {
      const n = number(await step.get('safe/1')) + 1;
      step.set('safe/1', { n });
      return n;
    });
  // Two at once, so that the second may build on what the first has written but not yet stored.
  // Both must fail.
  const refused = await Promise.allSettled([raise(), raise()]);
  expect(refused.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  full = false;
  // 1 + 1 = 2 shows that counting starts again from the stored value; had a refused one been
  // remembered, the result would be higher.
  expect(await raise()).toBe(2);
  close();
  await store.close();
  await rm(folder, { recursive: true });
});
