/*
 * Tries copying and reading a data folder while something else writes to it. Two tests let a
 * separate process trade and compare the requests it reported with what faultsIn finds in the
 * folder or its copies. The others replace files during a copy, and make copies fail for want of
 * room or a free name. All work in one temporary folder, and the last test uses data that the
 * third one leaves there.
 */
import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { FileRecords } from '../files/records';
import { faultsIn } from '../wealth/testing/kill';
import { openStore } from '.';
import { openBeside } from './beside';
import { copyApart } from './testing/copy-apart';

let folder: string;
beforeAll(() => void (folder = mkdtempSync(join(tmpdir(), 'copy-'))));
afterAll(() => rmSync(folder, { recursive: true }));

const path = (address: string) => fileURLToPath(new URL(address, import.meta.url));

/** A process in which people trade on a data folder, and the requests that it has carried out. */
async function openMarket(live: string) {
  const words = ['--import', 'tsx', path('../wealth/testing/trader.ts'), live, '7'];
  const market = spawn(process.execPath, words, { stdio: ['ignore', 'pipe', 'inherit'] });
  const lines = createInterface(market.stdout);
  const done: string[] = [];
  lines.on('line', (line) => line !== 'founded' && done.push(line));
  // Listened for before anything can end the process, so that close can't miss the event and wait
  // for ever.
  const ended = once(market, 'close');
  // SIGKILL gives the process no chance to tidy up, and waiting for its end means nothing writes
  // to the folder afterwards.
  const close = async () => void (market.kill('SIGKILL'), await ended);
  onTestFinished(close);
  // The first line tells that the process is at work; before that there may be no data to open.
  await once(lines, 'line');
  return { lines, done, close };
}

test('a server loses nothing, however often its database is opened beside it', async () => {
  const live = join(folder, 'watched');
  const { done, close } = await openMarket(live);
  // Unguarded, about one opening in some hundred costs a step, and there are that many in this time.
  for (const end = Date.now() + 3000; Date.now() < end; await pause(1))
    await (await openBeside(live)).close();
  await close();
  // Without any request done, the next check would pass and prove nothing.
  expect(done).not.toEqual([]);
  expect(await faultsIn(live, done)).toEqual([]);
});

test('copies that are made while people trade hold all that was done until then, and their sums agree', async () => {
  const live = join(folder, 'market');
  const { lines, done } = await openMarket(live);
  for (const name of ['one', 'two', 'three']) {
    const before = done.length;
    // Waits for 20 more requests, so that each copy is made amid fresh trade.
    while (done.length < before + 20) await once(lines, 'line');
    // Taken before the copy starts, as done goes on growing. What is finished during the copy may
    // or may not be in it, so only these requests are demanded.
    const told = [...done];
    expect(await copyApart(live, join(folder, name))).toBe('');
    expect(await faultsIn(join(folder, name), told)).toEqual([]);
  }
});

test('every file that a copy names is in it, however fast they come and go', async () => {
  const live = join(folder, 'files');
  const store = openStore(live);
  const files = new FileRecords(store, live);
  const put = async (name: string, words: string) => {
    const place = await files.newArrival(Buffer.from(words));
    await files.keep(name, place, { size: words.length, type: 'text/plain' });
  };
  for (let n = 0; n < 50; n++) await put(`pictures/${n}`, `first ${n}`);
  let told: string | undefined;
  // Not awaited, so that the loop below can replace files during the copy. The complaint is '' on
  // success, which is why the loop asks for undefined and not for a falsy value.
  void copyApart(live, join(folder, 'album')).then((complaint) => (told = complaint));
  // Goes round the same 50 names, so the number of files stays 50 while their contents are
  // replaced.
  for (let n = 0; told === undefined; n = (n + 1) % 50) await put(`pictures/${n}`, `later ${n}`);
  expect(told).toBe('');
  await store.close();

  const album = openStore(join(folder, 'album'));
  const copied = new FileRecords(album, join(folder, 'album'));
  const texts = [...copied.paths('')].map(async (name) =>
    readFile(copied.bytesOf(copied.get(name)!), 'utf8'),
  );
  // Reading each file is the real check: one that is named but missing makes this reject.
  expect(await Promise.all(texts)).toHaveLength(50);
  for (const words of await Promise.all(texts)) expect(words).toMatch(/^(first|later) \d+$/);
  await album.close();
});

test('where there is no room nothing is left of the copy, and the sentence says what to do', async ({
  skip,
}) => {
  // The folder that the test before has filled; run alone, this test would find no data in it.
  const live = join(folder, 'files');
  const small = mkdtempSync(join(folder, 'small-'));
  try {
    execFileSync('mount', ['-t', 'tmpfs', '-o', 'size=16k', 'small', small], { stdio: 'ignore' });
  } catch {
    skip('Only root makes a small disk.');
  }
  try {
    expect(await copyApart(live, join(small, 'copy'))).toContain('Remove older copies');
    // The unfinished folder beside the target must be gone too, not just the copy itself.
    expect(readdirSync(small)).toEqual([]);
  } finally {
    // Must happen even after a failed check, or the mounted disk would hinder the removal of the
    // folder at the end.
    execFileSync('umount', [small]);
  }
  expect(await copyApart(live, folder)).toContain('choose a new name');
});
