/*
 * Tries the ledger of who keeps how much on a real store in a temporary folder: `note` books
 * sizes, and `room` tells what is left. Every test starts with an empty folder and a limit of one
 * gigabyte, which gives an account 50 MB of records and a guest or stranger 10. What is booked
 * counts at once but reaches the disk later, so tests that reopen the store first wait a turn.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate as turn } from 'node:timers/promises';
import { open } from 'lmdb';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openStore, type Store } from '../store';
import { Full, Quota, type Kind, type Payer } from './quota';

const MEGABYTE = 2 ** 20;

let folder: string;
let store: Store;
let quota: Quota;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'quota-'));
  store = openStore(folder);
  quota = new Quota(store, 1);
});
afterEach(async () => {
  await store.close();
  await rm(folder, { recursive: true });
});

const guest = (uid: string, machine = 'school'): Payer => ({ caller: { uid, guest: true }, machine });
const account = (uid: string): Payer => ({ caller: { uid, guest: false }, machine: 'school' });
const stranger: Payer = { caller: undefined, machine: 'school' };

/** Somebody stores pieces of a megabyte until they may not; answers how many there are. */
function fill(payer: Payer, kind: Kind = 'records', size = MEGABYTE): number {
  // Only a refusal ends this. Counting from 0, the refused piece has the number of those kept
  // before it. Each needs a place of its own, as noting one again at the same size changes
  // nothing.
  for (let n = 0; ; n++)
    try {
      quota.note(kind, [{ place: `${payer.caller?.uid}/${n}`, size }], payer);
    } catch (error) {
      expect(error).toBeInstanceOf(Full);
      return n;
    }
}

test('everybody keeps so much and no more, also after a restart, and has room again for what is removed', async () => {
  const people = [guest('-1'), account('ana'), stranger];
  expect(people.map((payer) => fill(payer))).toEqual([10, 50, 10]);
  expect(fill(guest('-1'), 'values')).toBe(2);
  // The ledger hands its sums to the store in a microtask, which has to run before the store
  // closes.
  await turn();
  await store.close();
  store = openStore(folder);
  quota = new Quota(store, 1);
  expect(people.map((payer) => quota.room('records', payer))).toEqual([0, 0, 0]);
  // The server clears away what a guest has left.
  quota.note('records', [{ place: '-1/0', size: 0 }]);
  expect(quota.room('records', guest('-1'))).toBe(MEGABYTE);
});

test('what an older version has changed without the ledger is counted anew', async () => {
  const [place, gone] = ['rooms/1', 'rooms/2'];
  for (const each of [place, gone])
    quota.note('records', [{ place: each, size: 20 * MEGABYTE }], account('ana'));
  await turn();
  const comeBack = async (work = () => Promise.resolve()) => {
    await store.close();
    await work();
    store = openStore(folder);
    quota = new Quota(store, 1);
    // The callback is asked only if the store was written to without the ledger. Otherwise the 40
    // MB stand; afterwards rooms/1 weighs 5, and rooms/2 drops out with 0.
    quota.recount('records', (each) => (each === place ? 5 * MEGABYTE : 0));
    return 50 - quota.room('records', account('ana')) / MEGABYTE;
  };
  // All is as it was left: nobody looks.
  expect(await comeBack()).toBe(40);
  const older = () => {
    const data = open({ path: join(folder, 'store'), maxDbs: 64 });
    data.openDB({ name: 'documents' }).putSync('rooms/1', 'smaller');
    return data.close();
  };
  expect(await comeBack(older)).toBe(5);
});

test('what one has stored is theirs until another makes it heavier', () => {
  const [ana, leo] = [account('ana'), account('leo')];
  const used = () => [ana, leo].map((payer) => 50 - quota.room('records', payer) / MEGABYTE);
  const keep = (size: number, payer?: Payer) =>
    quota.note('records', [{ place: 'rooms/1', size: size * MEGABYTE }], payer);
  keep(4, ana);
  // Lighter than the 4 before, so it stays Ana's, now as 3. The 5 that follow are heavier and pass
  // to Leo whole, not just the 2 added.
  keep(3, leo);
  expect(used()).toEqual([3, 0]);
  keep(5, leo);
  expect(used()).toEqual([0, 5]);
  keep(0, ana);
  expect(used()).toEqual([0, 0]);
});

test('whatever others behind an address keep, each has a share of their own there', () => {
  // Ten guests with 10 MB each reach the 100 at which the address is full. From then on a share is
  // half a megabyte, divided by the square of the fullness: too little for a whole one, but enough
  // for dozens of small pieces.
  const rude = Array.from({ length: 14 }, (_, n) => fill(guest(`-${n + 1}`)));
  expect(rude.reduce((sum, many) => sum + many)).toBeLessThanOrEqual(110);
  // A school comes: everybody writes down who they are, and says something.
  for (let n = 100; n < 140; n++) expect(fill(guest(`-${n}`), 'records', 10_000)).toBeGreaterThan(30);
  expect(quota.room('records', guest('-200', 'elsewhere'))).toBe(10 * MEGABYTE);
  expect(quota.room('records', account('ana'))).toBe(50 * MEGABYTE);
});

test('an office that talks all year is never silent for long', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const office = Array.from({ length: 30 }, (_, n) => account(`worker ${n}`));
  // Each says a little more than a thousand lines in a month.
  for (let month = 0; month < 12; month++) {
    // Twelve halves make 6 MB, though an account may keep 2 MB of values: they are summed by spans
    // of 30 days, and 31 days always lead into another.
    for (const [n, payer] of office.entries())
      quota.note('values', [{ place: `talk/${n} ${month}`, size: MEGABYTE / 2 }], payer);
    vi.setSystemTime(Date.now() + 31 * 86_400_000);
  }
  // Pictures and rooms can be taken away: they count as long as they are there.
  expect(fill(office[0]!)).toBe(50);
  vi.setSystemTime(Date.now() + 31 * 86_400_000);
  expect(quota.room('records', office[0]!)).toBe(0);
  vi.useRealTimers();
});

test('what the disk refuses counts for nobody', async () => {
  const failing = new Quota({
    ...store,
    soon: (_write, ended) => {
      setImmediate(() => ended?.(true));
      return Promise.reject(new Error('full'));
    },
  });
  failing.note('records', [{ place: 'a', size: MEGABYTE }], guest('-1'));
  expect(failing.room('records', guest('-1'))).toBe(9 * MEGABYTE);
  // The refusal is queued only while this turn is awaited, so it comes after it and before the end
  // of the second.
  await turn();
  await turn();
  expect(failing.room('records', guest('-1'))).toBe(10 * MEGABYTE);
});
