/*
 * Tries the hosted store's steps under crowding: many writers on one document, and readers and
 * writers that wait for each other. Correct sums alone aren't enough here; steps must also end in
 * good time.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { hostedDocuments } from './documents';
import { emulatedStore } from './testing/documents';
import { queueAtTill } from './testing/till';

test('twenty people who all change one document have their turn soon, and each counts', async () => {
  const documents = hostedDocuments(emulatedStore());
  const [people, rounds] = [20, 5];
  const longest = Math.max(...(await queueAtTill(documents, people, rounds)));
  expect(await documents.get('shared/till')).toEqual({ n: people * rounds });
  const receipts = [...(await documents.list('receipts')).values()].map(({ n }: Fields) => n);
  // 20 people with 5 rounds make 100 receipts. Had two steps counted from the same old number, two
  // receipts would bear it and the set would be smaller.
  expect(new Set(receipts).size).toBe(people * rounds);
  expect(longest).toBeLessThan(10_000);
});

test('who searches for a text of many pages is refused, and no failure of ours', async () => {
  const asked = hostedDocuments(emulatedStore()).query('a', { where: [['b', '==', 'x'.repeat(20_000)]] });
  await expect(asked).rejects.toMatchObject({ status: 400 });
});

test('whoever reads what two others are writing waits for the first, not for one that waits for them', async () => {
  const documents = hostedDocuments(emulatedStore());
  let letGo = () => {};
  const held = new Promise<void>((resolve) => (letGo = resolve));
  // Holds the till open between two reads, so that those who come after have to queue behind it.
  const holder = documents.step(async ({ get }) => {
    await get('shared/till');
    await held;
    await get('shared/till');
  });
  await pause(200);
  const steps = [holder];
  const begin = async (work: Parameters<typeof documents.step<void>>[0]) => {
    steps.push(documents.step(work));
    // The pause gives each step time to take its place before the next begins; the order is what
    // is tested.
    await pause(50);
  };
  // This one wants the till, which is held, and a receipt; the query after it reads that same
  // collection, and the last adds to it.
  await begin(async ({ set }) => ['shared/till', 'receipts/1'].forEach((path) => set(path, { n: 1 })));
  await begin(async ({ query }) => void (await query('receipts', {})));
  await begin(async ({ set }) => set('receipts/2', { n: 2 }));
  letGo();
  // Steps waiting for each other in a circle would never settle, and the test would run out of
  // time.
  await Promise.all(steps);
  expect((await documents.list('receipts')).size).toBe(2);
});
