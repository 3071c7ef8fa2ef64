import { describe, expect, it } from 'vitest';
import { homes } from '../homes/homes';
import { places } from './all';
import { isDrawn, type Room, type Space } from './kit/room';
import { isFree } from './output/ground';
import { tileGrid } from './output/tiles-grid';

const rooms = [...Object.values({ ...places, ...homes }).map((describe) => describe())];

function unreachable(room: Room, spots: readonly { x: number; y: number }[], spaces: readonly Space[]) {
  const floors = spaces.flatMap((space) => space.floors);
  return spots.filter(({ x, y }) => !isFree(x, y, floors, room.place.blocked));
}

describe.each(rooms.map((room) => [room.id, room] as const))('%s', (_, room) => {
  it('lets people arrive and characters stand on free ground', () => {
    expect(unreachable(room, [room.start, ...room.arrivals], room.spaces.slice(0, 1))).toEqual([]);
    for (const space of room.spaces) expect(unreachable(room, space.npcSpots, [space])).toEqual([]);
  });

  it('is built of whole, finite pieces', () => {
    const broken = room.place.parts.filter(({ solid, color }) =>
      [solid.position, solid.normal, solid.uv, color].some((values) => !values.every(Number.isFinite)),
    );
    expect(broken).toEqual([]);
  });
});

describe.each(rooms.filter(isDrawn).map((room) => [room.id, room] as const))('%s on tiles', (_, room) => {
  it('has one free tile under the 2D arrival and seats inside the grid', () => {
    const grid = tileGrid(room);
    const blocked = ({ x, y }: { x: number; y: number }) =>
      grid.collisions.some((r) => x >= r.x && x < r.x + r.w && y >= r.y && y < r.y + r.h);
    expect(blocked(grid.defaultPlace)).toBe(false);
    expect(grid.seats.filter(({ x, y }) => x < 0 || y < 0 || x >= grid.columns || y >= grid.rows)).toEqual(
      [],
    );
  });
});
