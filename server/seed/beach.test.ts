/*
 * Checks the seeded beach against its real tile map: the light must name existing layers, and
 * people must stand on dry ground. Both tests read one seed, built for a fixed moment.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { paintedCollisions } from '../../src/game/ground';
import type { TileArea } from '../../src/game/records';
import type { ItemDocument } from '../../src/model/item';
import type { RoomRecord } from '../../src/model/room';
import { createSeed } from '.';
import { BEACH, beachColours } from './beach-light';

const { documents } = createSeed(Date.UTC(2024, 2, 6, 12));
const room = documents.get(`rooms/${BEACH}`) as object as RoomRecord;
const file = new URL(`../../assets/public/${room.tileMap!.replace('/assets/', '')}`, import.meta.url);
const map = JSON.parse(readFileSync(file, 'utf8')) as { layers: { name: string }[] };

test('the light of every hour falls on layers that the beach has', () => {
  const layers = map.layers.map(({ name }) => name);
  // All hours are tried because `beachColours` adds `dmar` only when the water's transparency
  // exceeds 0.5. `standing` is no map layer and is allowed separately.
  for (let hour = 0; hour < 24; hour++)
    expect([...layers, 'standing']).toEqual(expect.arrayContaining(Object.keys(beachColours(hour))));
});

test('people arrive on dry sand, and can walk up to whoever stands there', () => {
  const row = ({ x, y, width = 1 }: TileArea) => Array.from({ length: width }, (_, n) => `${x + n} ${y}`);
  const wet = new Set(paintedCollisions(map).flatMap(row));
  const people = [...documents]
    .filter(([path, { kind }]) => path.startsWith(`roomObjects/${BEACH}/`) && kind === 'npc')
    .map(([, { position }]) => position as ItemDocument['position']);
  // Without this, a seed with nobody on the beach would pass unnoticed.
  expect(people.length).toBeGreaterThan(0);
  for (const place of [room.defaultPlace, ...people]) expect(wet).not.toContain(`${place?.x} ${place?.y}`);
});
