/*
 * Runs a flat room's things against real records, tile map and walls, with only the pictures and
 * the window stubbed. The room is filled first, then changed through the client's things, and at
 * last left by running all that the stage was asked to keep.
 */
import { expect, test, vi } from 'vitest';
import { TileMap } from '../../../engine/core';
import type { DeliveredRoom } from '../../../model/room';
import type { Client } from '../../client/client';
import { Things } from '../../client/things';
import { PresentRoom } from '../../client/visit';
import type { FlatStage } from '../stage';
import { Walls } from '../walls';
import { showFlatThings } from './things';

test('things, decorations, seats and walls come and go as the room’s records do', () => {
  vi.stubGlobal('window', { setInterval: () => 0, clearInterval: () => undefined });
  const ends: (() => void)[] = [];
  const foreground = new TileMap(40);
  // Without a texture, things take the path for those that have no picture, and nothing has to
  // load.
  const pictures = { ofThing: () => undefined };
  const stage = {
    tile: 40,
    foreground,
    walls: new Walls(foreground),
    sittables: new Map(),
    gameTexture: pictures,
    keep: (end: () => void) => ends.push(end),
  } as unknown as FlatStage;
  // The second record has no position and must still become a thing without stopping those after
  // it.
  const room: DeliveredRoom = {
    id: 'r',
    roomObjects: [
      { objectId: '1', kind: 'sittable', position: { x: 2, y: 3 } },
      { objectId: '3', position: null as never },
      { objectId: '2', position: { x: 5, y: 5 }, collision: true },
    ],
    userItens: [{ objectId: 'cup', position: { x: 1, y: 1 } }],
  };
  const visit = new PresentRoom();
  visit.room = room;
  const things = new Things(visit);
  const client = { visit, room, things } as unknown as Client;
  showFlatThings(client, stage);
  const names = () => [...things.all].map((thing) => `${thing.objectId} ${thing.constructor.name}`);
  expect(names()).toEqual(['1 Item2D', '3 Item2D', '2 Item2D', 'cup Item2D']);
  // Seats are keyed by column and line; a tile that blocks the way reads 1 on the map.
  expect([stage.sittables.has('2-3'), foreground.at(5, 5)]).toEqual([true, 1]);

  things.remove('1');
  things.remove('3');
  // Putting a known id again moves the thing, so its old tile must be freed as the new one is
  // taken.
  things.putObject({ objectId: '2', position: { x: 6, y: 5 }, collision: true });
  // A changed kind needs another class under the same id; the second put then only moves the ball.
  things.put({ objectId: 'cup', kind: 'ball', position: { x: 4, y: 1 } });
  things.put({ objectId: 'cup', kind: 'ball', position: { x: 4, y: 2 } });
  expect(names()).toEqual(['2 Item2D', 'cup Ball']);
  expect([stage.sittables.size, foreground.at(5, 5), foreground.at(6, 5)]).toEqual([0, 0, 1]);
  // Places are the middle of a tile, hence the added halves.
  expect(things.find('cup')!.place).toEqual({ x: 4.5, y: 2.5, z: 0 });

  // Leaving the room must free the tiles as well as remove the things.
  ends.forEach((end) => end());
  expect([[...things.all].length, foreground.children.length, foreground.at(6, 5)]).toEqual([0, 0, 0]);
});
