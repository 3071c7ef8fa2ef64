import { PLASTER, SETTS } from '../places/kit/finishes';
import { Place, type Finish } from '../places/kit/place';
import { bush, tree } from '../places/kit/plants';
import type { DrawnRoom } from '../places/kit/room';
import { box, plane } from '../places/kit/shapes';

/** The plot, in metres: x to the lower left of the picture, y to its lower right. */
const PLOT = { x: 13, y: 11 };
/** The house on it. Its two far walls stand; the others are cut low, so that one looks in. */
const HOUSE = { x0: 1, y0: 1, x1: 9, y1: 8 };
const HIGH = 2.7;
/** Middle of the way in, through the wall towards the street. */
const DOOR = 5;
const DOORWAY = 1.3;

/** What a room has none of that is only ever seen from above. */
export const FROM_ABOVE = {
  arrivals: [],
  mood: { sky: '', skyPower: 0, ground: '', sun: '', sunPower: 0, fog: '', fogNear: 0, fogFar: 0 },
  views: [],
  panoramas: [],
};

export interface HomeLook {
  id: string;
  name: string;
  floor: { finish: Finish; color: string };
  /** The wall on the right of the picture, and the one on the left. */
  walls: readonly [string, string];
  trim: string;
  door: string;
  flowers: readonly string[];
  /** Hangs or stands at the wall on the right, and at the one on the left: both are looked at from −y. */
  decorate: readonly [(place: Place) => void, (place: Place) => void];
}

/** A house that is open to the viewer, in its garden. What stands in it people have bought. */
export function home(look: HomeLook): DrawnRoom {
  const place = new Place();
  place.in('Garden', () => garden(place, look));
  place.in('House', () => house(place, look));
  return {
    id: look.id,
    name: look.name,
    place,
    spaces: [
      {
        name: look.name,
        file: 'room',
        seats: [],
        screens: [],
        npcSpots: [],
        floors: [{ x0: 0, y0: 0, x1: PLOT.x, y1: PLOT.y }],
      },
    ],
    daylight: {
      toSun: [0.62, 0.4, 0.95],
      sun: [1.36, 1.18, 0.92],
      softness: 0.04,
      zenith: [0.44, 0.56, 0.76],
      horizon: [0.7, 0.76, 0.8],
      below: [0.3, 0.34, 0.22],
      exposure: 1.05,
    },
    // One step over the threshold.
    start: { x: DOOR, y: HOUSE.y1 - 1.5, z: 0, yaw: 0 },
    ...FROM_ABOVE,
    thumbnail: { name: 'thumbnail', from: [15, 14, 8.5], to: [5.2, 4.8, 0.6], angle: 42 },
    floorPicture: { tileWidth: 160, headroom: 3, cut: 9, without: [] },
  };
}

function garden(place: Place, { flowers }: HomeLook) {
  const [x, y] = [PLOT.x / 2, PLOT.y / 2];
  place.at(x, y, 0, 0, () => place.put(plane(PLOT.x, PLOT.y), '#8eae6c', { fine: 0.35 }));
  place.at(DOOR + 0.1, (HOUSE.y1 + PLOT.y) / 2, 0.01, 0, () =>
    place.put(box(1.6, PLOT.y - HOUSE.y1, 0.03, 0), '#efe2cc', { finish: SETTS, fine: 0.35, casts: false }),
  );
  const hedge = (atX: number, atY: number, seed: number) =>
    place.at(atX, atY, 0, 0, () => {
      bush(place, 0.55, 0.8, '#7fae4f', 800 + seed);
      if (seed % 2)
        place.at(0, 0, 0.3, 0, () => bush(place, 0.42, 0.6, flowers[seed % flowers.length]!, 860 + seed));
      place.block(0.9, 0.9);
    });
  for (let i = 0; i < 13; i++) if (Math.abs(i + 0.5 - DOOR) > 1.1) hedge(i + 0.5, PLOT.y - 0.3, i);
  for (let i = 0; i < 10; i++) hedge(PLOT.x - 0.3, i + 0.5, 20 + i);
  for (let i = 0; i < 3; i++) hedge(0.45, HOUSE.y1 + 0.4 + i, 40 + i);
  for (let i = 0; i < 3; i++) hedge(HOUSE.x1 + 0.6 + i, 0.45, 50 + i);
  place.at(11.2, 2.4, 0, 0, () => {
    tree(place, 4.3, '#8fbe56', 880);
    place.block(0.6, 0.6);
  });
}

function house(place: Place, look: HomeLook) {
  const { x0, y0, x1, y1 } = HOUSE;
  const [wide, deep] = [x1 - x0, y1 - y0];
  const [x, y] = [(x0 + x1) / 2, (y0 + y1) / 2];
  place.at(x, y, 0, 0, () =>
    place.put(box(wide, deep, 0.05, 0), look.floor.color, { finish: look.floor.finish, fine: 0.3 }),
  );
  const wall = { finish: PLASTER, fine: 0.3 };
  place.at(x0, y, 0, 0, () => {
    place.put(box(0.2, deep + 0.2, HIGH, 0.01), look.walls[0], wall);
    place.block(0.6, deep);
  });
  place.at(x, y0, 0, 0, () => {
    place.put(box(wide + 0.2, 0.2, HIGH, 0.01), look.walls[1], wall);
    place.block(wide, 0.6);
  });
  for (const [atX, atY, w, d] of [
    [x0, y, 0.26, deep + 0.26],
    [x, y0, wide + 0.26, 0.26],
  ] as const)
    place.at(atX, atY, HIGH, 0, () => place.put(box(w, d, 0.07, 0.01), look.trim, { fine: 0.8 }));
  place.at(x0 + 0.11, y, 0, Math.PI / 2, () => look.decorate[0](place));
  place.at(x, y0 + 0.11, 0, Math.PI, () => look.decorate[1](place));
  // The two near walls are cut off at the height of a step.
  const low = { finish: PLASTER, fine: 0.5 };
  place.at(x1, y, 0, 0, () => {
    place.put(box(0.2, deep + 0.2, 0.3, 0.01), look.walls[0], low);
    place.block(0.3, deep);
  });
  for (const [from, to] of [
    [x0, DOOR - DOORWAY / 2],
    [DOOR + DOORWAY / 2, x1],
  ] as const)
    place.at((from + to) / 2, y1, 0, 0, () => {
      place.put(box(to - from, 0.2, 0.3, 0.01), look.walls[1], low);
    });
  // On tiles people go through where two of them are free.
  for (const [from, to] of [
    [x0, DOOR - 1],
    [DOOR + 1, x1],
  ] as const)
    place.at((from + to) / 2, y1, 0, 0, () => place.block(to - from, 0.3));
  for (const side of [-1, 1])
    place.at(DOOR + (side * DOORWAY) / 2, y1, 0, 0, () =>
      place.put(box(0.14, 0.26, 2.2, 0.01), look.trim, { fine: 0.6 }),
    );
  place.at(DOOR, y1, 2.15, 0, () =>
    place.put(box(DOORWAY + 0.3, 0.28, 0.14, 0.01), look.trim, { fine: 0.6 }),
  );
  // The door stands open, into the garden.
  place.at(DOOR - DOORWAY / 2, y1 + 0.55, 0.05, Math.PI / 2, () =>
    place.put(box(1.05, 0.06, 2.05, 0.01), look.door, { fine: 0.6 }),
  );
}
