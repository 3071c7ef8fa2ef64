/*
 * Puts the cellar together from its parts and describes it as a room. `seating` gives a pair: the
 * tasting table calls `sit` for its stools, and `seats` goes into the room's one space. The parts
 * are drawn round their own origins, so the turns given here make them face the room. Sizes come
 * from the vault, which keeps the furniture at its walls.
 */
import { eveningMood, lampsOnly, seating } from '../kit/inside';
import { Place } from '../kit/place';
import type { Room } from '../kit/room';
import { ball, box, cylinder } from '../kit/shapes';
import { moved, type Point } from '../kit/solid';
import { greatCask, stack } from './barrel';
import { bottleRack, slings, tastingTable } from './furniture';
import { FAR, NEAR, stairs, vault, WIDE } from './vault';

/**
 * Shared by the table and the candle on it, so that they move together.
 */
const TABLE = { x: -1.75, y: 2 };

/** Along the walls. */
const CANDLES: Point[] = [
  [-2.95, -3.9, 2],
  [2.95, -3.9, 2],
  [-2.95, 0.75, 1.7],
  [2.95, 0.75, 1.7],
];

/** A wine cellar: a vault of rough stone, barrels along the walls and a great cask at the end. One comes down at +y. */
export function cellar(): Room {
  const place = new Place();
  const { seats, sit } = seating(place);
  place.in('Vault', () => vault(place));
  place.in('Stairs', () => stairs(place));
  place.in('Barrels', () => {
    // A barrel reaches 0.475 to either side of its middle, so it ends at 3.125, just inside the
    // wall at 3.2.
    for (const side of [-1, 1]) place.at(side * 2.65, -1.85, 0, 0, () => stack(place, side));
    // The cask looks to −y; half a turn at the far end makes it look back into the room.
    place.at(0, FAR, 0, Math.PI, () => greatCask(place));
    place.at(1.2, -0.6, 2.05, 0, () => slings(place));
  });
  place.in('Tasting', () => {
    place.at(TABLE.x, TABLE.y, 0, 0, () => tastingTable(place, sit));
    // A quarter turn brings the rack's back from +y to +x, where the wall is.
    place.at(WIDE / 2, 2.8, 0, -Math.PI / 2, () => bottleRack(place));
  });
  place.in('Candles', () => {
    // A hanging candle expects its wall at +x, so those on the other side are turned round.
    for (const at of CANDLES) place.at(...at, at[0] > 0 ? 0 : Math.PI, () => candle(place, true));
    // The dish is 0.15 below the flame, so 1.14 sets it on the table top at 0.99.
    place.at(TABLE.x, TABLE.y, 1.14, 0, () => candle(place));
  });
  // The floor ends 0.2 before the side walls, at 3 instead of 3.2.
  return {
    id: 'cellar',
    name: 'Adega da praça',
    place,
    spaces: [
      {
        name: 'Adega',
        file: 'room',
        seats,
        screens: [],
        npcSpots: [{ id: 'keeper', role: 'guide', x: 1.15, y: 0.9, z: 0, yaw: -2.7 }],
        floors: [{ x0: -3, y0: FAR, x1: 3, y1: NEAR }],
      },
    ],
    daylight: lampsOnly(1.9),
    start: { x: 0, y: 3.4, z: 0, yaw: 0 },
    arrivals: [],
    mood: eveningMood,
    views: [
      { name: 'arrival', from: [0, 5.4, 1.8], to: [0, -3, 1.2], angle: 60 },
      { name: 'stairs', from: [0.9, -1, 1.7], to: [-0.4, 7, 1.4], angle: 64 },
      { name: 'barrels', from: [-1.6, -2.4, 1.6], to: [2.6, 1.2, 0.7], angle: 64 },
    ],
    thumbnail: { name: 'thumbnail', from: [0.7, 5.2, 1.9], to: [-0.4, -3, 1.1], angle: 54 },
    panoramas: [],
  };
}

/** On a dish of iron; the origin is its flame. One that hangs has its wall at +x. */
function candle(place: Place, hangs = false) {
  // From 2.95 the arm reaches to 3.23, a little into the wall, so no gap shows.
  if (hangs) place.put(moved(box(0.3, 0.04, 0.02, 0), 0.13, 0, -0.17), '#3a3430', { fine: 1, casts: false });
  place.put(moved(cylinder(0.08, 0.02, 10, 0.004), 0, 0, -0.15), '#3a3430', { fine: 1, casts: false });
  place.put(moved(cylinder(0.028, 0.12, 8, 0.004), 0, 0, -0.13), '#fff1cf', { glow: true, casts: false });
  place.put(moved(ball(0.028, 8, 1.7), 0, 0, 0.03), '#ffd27a', { glow: true, casts: false });
  place.lamp([0, 0, 0.1], '#ffd8ac', 0.85, 0.05);
}
