/*
 * Fills a store with lines and notices, lets the tidying run, and waits until only what should
 * stay is left. Old entries go in several turns, so the counts are polled and not read at once.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import { openStore } from '../store';
import { Database } from './database';
import { forgetOldNews } from './old-news';
import { pushKey } from './push-keys';

const folder = mkdtempSync(join(tmpdir(), 'old-news-'));
const store = openStore(folder);
afterAll(async () => {
  await store.close();
  rmSync(folder, { recursive: true });
});

const DAY = 86_400_000;

test('whoever talks in a room all day is never out of words, and the newest are there', async () => {
  const database = new Database(store);
  const room = ['talk', 'room', 'hall'];
  const payer = { caller: { uid: '-1', guest: true }, machine: 'hall' };
  let last = '';
  for (let hour = 0; hour < 8; hour++) {
    const lines = Array.from({ length: 600 }, (): [string[], object] => [
      [(last = pushKey())],
      { text: 'x'.repeat(500) },
    ]);
    database.write(room, lines, undefined, payer);
    forgetOldNews(database);
    // From the second hour on 1100 lines are there, 600 too many. At most 200 go at once, so that
    // takes three turns.
    await vi.waitFor(() => expect(Object.keys(database.read(room)!)).toHaveLength(500));
  }
  expect(database.read([...room, last])).not.toBeNull();
});

test('notices that were told long ago go; the newest, the unread and conversations stay', async () => {
  const database = new Database(store);
  const now = Date.now();
  const write = (place: string[], day: number, more: object = {}) => {
    const time = now - day * DAY;
    // For a time before the last key's, pushKey only counts that key up, so names follow the order
    // of writing: the oldest must be written first.
    const key = pushKey(time);
    database.write(place, [[[key], { kind: 'newCellMessage', time, read: true, ...more }]]);
    return key;
  };
  const unread = write(['user_notifications', 'ana'], 99, { read: false });
  for (let day = 98; day > 0; day--) write(['user_notifications', 'ana'], day);
  for (let day = 90; day > 60; day--) write(['user_notifications', 'ben'], day);
  for (let day = 98; day > 0; day--) write(['userChat', 'ben_ana'], day);
  const keysOf = (...way: string[]) => Object.keys(database.read(way) ?? {});

  forgetOldNews(database, now);
  // Of 99 notices the newest 50 stay. Of the 49 before them 48 were read over a month ago and go,
  // which leaves 51 with the unread one.
  await vi.waitFor(() => expect(keysOf('user_notifications', 'ana')).toHaveLength(51));
  expect(keysOf('user_notifications', 'ana')).toContain(unread);
  // All 30 are over a month old, but they are among the newest 50, so their age doesn't count.
  expect(keysOf('user_notifications', 'ben')).toHaveLength(30);
  expect(keysOf('userChat', 'ben_ana')).toHaveLength(98);
});
