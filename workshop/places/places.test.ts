/*
 * Checks all places and homes from their descriptions alone, without baking light or taking
 * pictures. The rooms are built once and shared by every test, so no test may change them. Most
 * checks collect the offenders and compare them with an empty list, so that a failure names them.
 */
import { Box3, Ray, Vector3 } from 'three';
import { describe, expect, it, test } from 'vitest';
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
    // Arrivals must stand on the first space's floors, while characters are checked against the
    // floors of their own space.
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

/** So far behind them, and a little higher, the camera stands, with some room around it. */
const BEHIND = 3.85;
const EYES = 1.6;
/**
 * In radians. At yaw 0 the way back is +y, rising by tan 0.16, about 0.16 a metre; 3.85 along it
 * ends about 3.80 behind and 0.61 above the eyes.
 */
const TILT = 0.16;

test('nothing stands between the camera and whoever arrives', () => {
  // Homes are left out here.
  const arrivals = rooms.filter(({ id }) => id in places);
  const hidden = arrivals.filter(({ start: { x, y, z, yaw }, place }) => {
    const back = new Vector3(-Math.sin(yaw), Math.cos(yaw), Math.tan(TILT)).normalize();
    const sight = new Ray(new Vector3(x, y, z + EYES), back);
    return place.parts.some(({ solid: { position, index } }) => {
      // The box spares most parts the test of each triangle.
      if (!sight.intersectsBox(new Box3().setFromArray(position))) return false;
      const corner = (at: number) => new Vector3().fromArray(position, index[at]! * 3);
      for (let at = 0; at < index.length; at += 3) {
        // Without culling, a triangle counts from both sides. Hits farther off than the camera
        // don't matter.
        const met = sight.intersectTriangle(corner(at), corner(at + 1), corner(at + 2), false, new Vector3());
        if (met && met.distanceTo(sight.origin) < BEHIND) return true;
      }
      return false;
    });
  });
  expect(hidden.map(({ id }) => id)).toEqual([]);
});

describe.each(rooms.filter(isDrawn).map((room) => [room.id, room] as const))('%s on tiles', (_, room) => {
  it('has one free tile under the 2D arrival and seats inside the grid', () => {
    const grid = tileGrid(room);
    // Far edges are exclusive: x 2 with w 3 covers columns 2, 3 and 4.
    const blocked = ({ x, y }: { x: number; y: number }) =>
      grid.collisions.some((r) => x >= r.x && x < r.x + r.w && y >= r.y && y < r.y + r.h);
    expect(blocked(grid.defaultPlace)).toBe(false);
    expect(grid.seats.filter(({ x, y }) => x < 0 || y < 0 || x >= grid.columns || y >= grid.rows)).toEqual(
      [],
    );
  });
});
