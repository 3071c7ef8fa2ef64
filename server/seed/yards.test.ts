/*
 * Checks that in the seeded rooms with a given ground a path leads from the default place to each
 * thing that one sits on, talks to or leaves by. The seed is made while the file loads, because
 * `it.each` needs its rows before any test runs.
 */
import { expect, it } from 'vitest';
import { PathFinder, TileMap } from '../../src/engine/core';
import { block, blockedAreas, onGround } from '../../src/game/ground';
import type { ItemDocument } from '../../src/model/item';
import { givenGround, type RoomRecord } from '../../src/model/room';
import { createSeed } from '.';

const { documents } = createSeed(Date.UTC(2024, 2, 6, 12));
/**
 * Rooms without a given ground or without things yield an empty list, which `flatMap` drops.
 */
const furnished = [...documents].flatMap(([path, room]) => {
  const things = [...documents.keys()].filter((one) => one.startsWith(`roomObjects/${path.split('/')[1]}/`));
  const isHome = path.startsWith('rooms/') && givenGround(room as Partial<RoomRecord>) && things.length;
  return isHome ? [[room.roomName, room, things.map((one) => documents.get(one))] as const] : [];
});

it.each(furnished)('in %s one can go up to the host, to every seat, and out again', (_, room, things) => {
  const ground = new TileMap(1, 1);
  const items = things as ItemDocument[];
  block(ground, blockedAreas(room as object as RoomRecord, items));
  const { x, y } = room.defaultPlace as { x: number; y: number };
  const used = items.filter(({ triggers }) =>
    triggers?.onClick?.some(({ kind }) => ['sittable', 'npcTalk', 'door'].includes(kind)),
  );
  // Without this, a room whose things had lost their triggers would pass, as the loop would check
  // nothing.
  expect(used.length).toBeGreaterThan(4);
  for (const { name, position } of used) {
    const tile = { x: onGround(Math.round(position!.x!)), y: onGround(Math.round(position!.y!)) };
    // Name and tile are there only to show in a failure which thing can't be reached. An empty
    // path puts a bare 0 in the list; a 0 inside `tile` doesn't count.
    expect([name, tile, new PathFinder().find(ground, { x, y }, tile).length]).not.toContain(0);
  }
});
