/*
 * Checks `readTileMap` against a local HTTP server that answers with maps made here. The sizes of
 * the files decide whether they are parsed directly or in the thread, so both ways are covered, as
 * is recovery after a file that can't be parsed.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { readTileMap } from './tile-map-file';

const [columns, rows] = [500, 450];
const tiles = (isPainted: (x: number, y: number) => boolean) =>
  Array.from({ length: columns * rows }, (_, at) =>
    isPainted(at % columns, Math.floor(at / columns)) ? 7 : 0,
  );
const mapOf = (data: number[]) =>
  JSON.stringify({
    layers: [
      { name: 'floor', data: [1] },
      { name: 'collision', width: columns, data },
    ],
  });
/**
 * `/small` has 1000 tiles, about 2 KB, and is parsed directly. `/large` has 225,000 at two bytes
 * each, and `/broken` 300,000 brackets: both exceed 128 KB and go to the thread.
 */
const files: Record<string, string> = {
  '/small': mapOf(tiles((_, y) => y === 0).slice(0, 2 * columns)),
  '/large': mapOf(tiles((x) => x % 3 < 2)),
  '/broken': '['.repeat(300_000),
};

const server = createServer((request, response) => response.end(files[request.url!]));
let origin: string;
beforeAll(async () => {
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => server.close());

test('a tile map blocks what is painted in it, however large it is, and no further than the ground reaches', async () => {
  expect(await readTileMap(origin, '/small', 'ana')).toEqual([{ x: 0, y: 0, width: 400, height: 1 }]);
  const large = await readTileMap(origin, '/large', 'ana');
  // Of 500 columns 400 count: 133 runs of two tiles, then column 399 alone, make 134 areas in each
  // of 400 rows.
  expect(large).toHaveLength(134 * 400);
  expect([large[1], large.at(-1)]).toEqual([
    { x: 3, y: 0, width: 2, height: 1 },
    { x: 399, y: 399, width: 1, height: 1 },
  ]);
});

test('one that nobody can read blocks nothing, and the next one is read', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  expect(await readTileMap(origin, '/broken', 'ana')).toEqual([]);
  expect(warned).toHaveBeenCalledOnce();
  expect(await readTileMap(origin, '/large', 'ana')).not.toEqual([]);
});
