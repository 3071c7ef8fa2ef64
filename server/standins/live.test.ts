/*
 * Exercises the broadcast address over HTTP in a running town, and the looping show directly with
 * a clock that the test moves by hand. The town is opened once for both tests. Within the first
 * test the order of requests matters, since uploads change which pieces are kept.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openTown, type Town } from '../functions/testing';
import { endlessShow } from './endless-show';
import type { Seen } from './film-pieces';

let town: Town;
let origin: string;
beforeAll(async () => {
  town = await openTown(['ana', 'ben']);
  origin = town.origin;
});
afterAll(() => town.close());

/**
 * The length in front counts its own four bytes and the four of the kind, so 'ftyp' with 'iso5'
 * says 12. It counts characters, so the contents must be ASCII.
 */
const box = (kind: string, inside = '') => {
  const size = Buffer.alloc(4);
  size.writeUInt32BE(8 + inside.length);
  return Buffer.concat([size, Buffer.from(kind + inside)]);
};
const send = (as: string, ...boxes: Buffer[]) =>
  fetch(`${origin}/standins/live/secret?seconds=2`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${town.tokenOf(as)}` },
    body: Buffer.concat(boxes),
  });

test('a broadcast is seen by everybody, piece by piece, and made by one', async () => {
  const head = [box('ftyp', 'iso5'), box('moov')];
  expect((await send('ana', box('moof'), box('mdat', 'too early'))).status).toBe(409);
  expect(await (await send('ana', ...head)).json()).toEqual({});
  const { address } = (await (await send('ana', box('moof'), box('mdat', 'one'))).json()) as {
    address: string;
  };
  expect(address).not.toContain('secret');
  expect((await send('ben', ...head)).status).toBe(409);
  for (let piece = 2; piece <= 14; piece++) await send('ana', box('moof'), box('mdat', `piece ${piece}`));

  const read = async (file: string) => (await fetch(new URL(file, origin + address))).text();
  // Fourteen pieces were sent and twelve are kept, so two are gone. The list names the last six,
  // numbers 8 to 13; as numbers begin at 0, 8.m4s holds 'piece 9'.
  const list = await read('index.m3u8');
  const files = list.split('\n').filter((line) => line.endsWith('.m4s'));
  expect(list).toContain('#EXT-X-MEDIA-SEQUENCE:8\n');
  expect(files).toHaveLength(6);
  expect(await read('head.mp4')).toBe(Buffer.concat(head).toString());
  expect(await read(files.at(-1)!)).toContain('piece 14');
  // Whoever has a list finds all of it, though the broadcast has gone on.
  await send('ana', box('moof'), box('mdat', 'piece 15'));
  // Three are gone by now, and number 8 is still kept, at index 5.
  expect(await read(files[0]!)).toContain('piece 9');
});

test('the endless show goes on without a gap, also from its end to its beginning', async () => {
  let now = Date.UTC(2026, 4, 1);
  const show = endlessShow(() => now);
  const timesOf = ({ pieces }: Seen) =>
    pieces
      .map(({ bytes }) => Buffer.from(bytes))
      .map((piece) => piece.readBigUInt64BE(piece.indexOf('tfdt') + 8));
  const first = await show();
  now += 10_000;
  const later = await show();
  expect(later.gone - first.gone).toBe(5);
  // Ten seconds are five pieces, so the last five of the later view follow directly on the twelve
  // of the first.
  const times = [...timesOf(first), ...timesOf(later).slice(-5)];
  const steps = times.slice(1).map((time, at) => time - times[at]!);
  expect(new Set(steps)).toEqual(new Set([30_000n]));
});
