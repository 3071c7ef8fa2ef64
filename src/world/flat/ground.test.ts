/*
 * Checks the ground of tile rooms against a real tile map. Walls fill the map under an owner's
 * key, and the ground reads it to find free tiles and to tell spaces.
 */
import { expect, test } from 'vitest';
import { TileMap } from '../../engine/core';
import { FlatGround } from './ground';
import { Walls } from './walls';

test('people come in beside each other, on free tiles of the same side of a wall', () => {
  const map = new TileMap(40);
  const walls = new Walls(map);
  walls.put('wall', [{ x: 5, y: -20, width: 1, height: 40 }]);
  const ground = new FlatGround(map, {}, () => 0);
  const others: { x: number; y: number }[] = [];
  // The list grows as it is passed in, so each newcomer finds the tiles of all before taken.
  for (let person = 0; person < 30; person += 1)
    others.push(ground.beside({ x: 4, y: 0, z: 0 }, others, false));
  expect(new Set(others.map(({ x, y }) => `${x} ${y}`)).size).toBe(30);
  expect(others.every(({ x }) => x < 5)).toBe(true);
  // An entry that has been walled up since.
  walls.put('thing', [{ x: 4, y: 0 }]);
  expect(ground.under(4, 0)).toBeUndefined();
  // The start is blocked itself, so the search goes on through blocked neighbours too: past (5,
  // 0), which is wall, to (3, 0).
  const { x, y } = ground.beside({ x: 4, y: 0, z: 0 }, [], false);
  expect(ground.under(x, y)).toBeDefined();
});

test('whoever takes away a wall leaves those of others', () => {
  const map = new TileMap(40);
  const walls = new Walls(map);
  walls.put('room', [{ x: 0, y: 0, w: 2, h: 1, v: 1 }]);
  // Tile 1 belongs to both owners and stays blocked; tile 2 was the bench's alone.
  walls.put('bench', [{ x: 1, y: 0, width: 2, height: 1 }]);
  walls.remove('bench');
  expect([0, 1, 2].map((x) => map.at(x, 0))).toEqual([1, 1, 0]);
});

test('the place tells the space, in rooms that are divided', () => {
  const map = new TileMap(40);
  const spaceAt = (room: ConstructorParameters<typeof FlatGround>[1]) =>
    new FlatGround(map, room, () => 'present').under(25.5, 12.5)?.space;
  expect(spaceAt({ spaceSpec: { columns: 3, rows: 2, x: 10, y: 10 } })).toBe(5);
  // The place falls on tile (25, 12), the last corner of the second space: edges count as inside,
  // and its idx is the answer.
  expect(
    spaceAt({
      spaces: [
        { x0: 0, y0: 0, x1: 9, y1: 9 },
        { x0: 20, y0: 10, x1: 25, y1: 12, idx: 7 },
      ],
    }),
  ).toBe(7);
  expect(spaceAt({})).toBe('present');
});
