import { HOUSE, PLOT } from '../../src/model/room/plot-grounds';
import { FROM_ABOVE } from '../homes/home';
import { BLOCKS, PLASTER, ROOF_TILES, SETTS, WOOD } from '../places/kit/finishes';
import { Place, type Finish } from '../places/kit/place';
import { bush } from '../places/kit/plants';
import type { Room } from '../places/kit/room';
import { ball, box, cylinder, plane } from '../places/kit/shapes';
import { moved } from '../places/kit/solid';
import { cloudNoise } from '../places/textures/noise';

/** Tiles are metres. Lines are counted towards the viewer, and y goes away from them. */
const [WIDE, DEEP, HIGH] = [HOUSE.width, HOUSE.height, 2.7];
const [MIDDLE, BACK, FRONT] = [HOUSE.x + WIDE / 2, -HOUSE.y, -HOUSE.y - DEEP];
/** Half the width of the way in, of the path that leads there, and of what is fenced in. */
const [DOOR, PATH, LAND] = [1.5, 0.9, 7];
/** The fence before the house, and the kerb of the street behind it. */
const [FENCE, KERB] = [-9.5, -10.3];

interface Surface {
  finish?: Finish;
  color: string;
}

export interface PlotLook {
  name: string;
  /** There is no house: people stand under the sky. */
  isOpen?: true;
  floor: Surface;
  walls: readonly [back: string, low: string];
  trim: string;
  roof: string;
  path: Surface;
  lawn: Surface;
  fence: 'hedge' | 'pickets' | 'stones' | 'canes';
  /** Of the hedge, and of what grows behind the house. */
  green: string;
  flowers: readonly string[];
  /** Hangs at the far wall, looked at from −y; the origin is the middle of its foot. */
  wall: (place: Place) => void;
  /** Grows or stands around the house; the middle of its threshold is the origin. */
  garden: (place: Place) => void;
}

/** A house without a front, in its garden by the street. What stands in it people have put there. */
export function plot(look: PlotLook): Room {
  const place = new Place();
  place.in('Garden', () => {
    land(place, look);
    fence(place, look);
    place.at(MIDDLE, FRONT, 0, 0, () => look.garden(place));
  });
  if (!look.isOpen) place.in('House', () => house(place, look));
  const { x, y, width, height } = PLOT;
  return {
    id: 'plot',
    name: look.name,
    place,
    spaces: [
      {
        name: look.name,
        file: 'room',
        seats: [],
        screens: [],
        npcSpots: [],
        floors: [{ x0: x, y0: -(y + height), x1: x + width, y1: -y }],
      },
    ],
    daylight: {
      toSun: [0.5, -0.4, 0.95],
      sun: [1.36, 1.18, 0.92],
      softness: 0.14,
      zenith: [0.44, 0.56, 0.76],
      horizon: [0.7, 0.76, 0.8],
      below: [0.3, 0.34, 0.22],
      exposure: 1.05,
    },
    start: { x: MIDDLE, y: FRONT / 2, z: 0, yaw: 0 },
    ...FROM_ABOVE,
    thumbnail: { name: '', from: [0, 0, 0], to: [0, 0, 0] },
  };
}

/** Mottled as what grows is. */
const grown = ({ x, y }: { x: number; y: number }) =>
  0.93 + 0.14 * cloudNoise((x + 20) / 40, (y + 20) / 40, 9, 3, 3);

function land(place: Place, { lawn, path, green }: PlotLook) {
  // On a floor of its own kind a path isn't seen.
  const begin = path.finish === lawn.finish ? FENCE : FRONT;
  const flat = { casts: false, fine: 0.22 };
  place.at(MIDDLE, -3, -0.06, 0, () => place.put(plane(26, 30), '#8eae6c', { fine: 0.5, tone: grown }));
  place.at(MIDDLE, (FENCE + 2) / 2, -0.03, 0, () =>
    place.put(plane(2 * LAND, 2 - FENCE), lawn.color, {
      ...flat,
      ...(lawn.finish ? { finish: lawn.finish } : { tone: grown }),
    }),
  );
  place.at(MIDDLE, (begin + KERB) / 2, 0, 0, () =>
    place.put(box(2 * PATH, begin - KERB, 0.02, 0), path.color, { ...flat, finish: path.finish }),
  );
  place.at(MIDDLE, KERB - 1.6, -0.02, 0, () =>
    place.put(plane(26, 3.2), '#e9dcc4', { ...flat, finish: SETTS }),
  );
  place.at(MIDDLE, KERB, 0, 0, () => place.put(box(26, 0.14, 0.06, 0.01), '#f3ead8', { fine: 0.8 }));
  // Behind the house the wood begins.
  for (let i = 0; i < 26; i++)
    place.at(
      MIDDLE + (i - 12.5) * 0.78,
      (i % 2 ? 3.1 : 2.3) - (Math.abs(i - 12.5) > 6.5 ? 0.9 : 0),
      0,
      0,
      () => bush(place, 0.95, 1.5 + ((i * 5) % 4) * 0.2, green, 700 + i),
    );
}

function fence(place: Place, { fence, green, flowers, trim }: PlotLook) {
  const grow = (seed: number) => {
    bush(place, 0.56, 0.85, green, 800 + seed);
    if (flowers.length && seed % 3 === 0)
      place.at(0, -0.12, 0.28, 0, () => bush(place, 0.4, 0.6, flowers[seed % flowers.length]!, 860 + seed));
  };
  const piece = (seed: number) => {
    if (fence === 'hedge') grow(seed);
    else if (fence === 'pickets') {
      for (const z of [0.25, 0.6])
        place.at(0, 0, z, 0, () => place.put(box(0.8, 0.03, 0.07, 0.005), trim, { fine: 1 }));
      for (let i = 0; i < 4; i++)
        place.at(i * 0.2 - 0.3, -0.03, 0, 0, () => place.put(box(0.1, 0.03, 0.8, 0.01), trim, { fine: 1 }));
    } else if (fence === 'stones') {
      place.put(box(0.82, 0.3, 0.55, 0.01), '#efe3cf', { finish: BLOCKS, fine: 0.4 });
      place.at(0, 0, 0.55, 0, () => place.put(box(0.84, 0.38, 0.06, 0.01), trim, { fine: 0.6 }));
    } else
      for (let i = 0; i < 8; i++)
        place.at(i * 0.1 - 0.35, 0, 0, 0, () =>
          place.put(cylinder(0.045, 0.95 + ((i * 7 + seed) % 3) * 0.05, 8), i % 3 ? '#d9bd7a' : '#c4a765', {
            fine: 1,
          }),
        );
  };
  for (const side of [-1, 1]) {
    for (let i = 0; i < 6; i++)
      place.at(MIDDLE + side * (2.1 + i * 0.8), FENCE, 0, 0, () => piece(i * 2 + (side > 0 ? 1 : 0)));
    for (let i = 0; i < 13; i++)
      place.at(MIDDLE + side * LAND, FENCE + 0.4 + i * 0.8, 0, fence === 'hedge' ? 0 : Math.PI / 2, () =>
        piece(20 + i * 2 + (side > 0 ? 1 : 0)),
      );
    // Two posts with a light say where one comes and goes.
    place.at(MIDDLE + side * 1.55, FENCE, 0, 0, () => {
      place.put(box(0.26, 0.26, 1.15, 0.02), trim, { fine: 0.5 });
      place.put(moved(ball(0.17, 14), 0, 0, 1.3), '#fff0cf', { glow: true });
    });
  }
}

function house(place: Place, { floor, walls, trim, roof, wall }: PlotLook) {
  const y = (BACK + FRONT) / 2;
  const plaster = { finish: PLASTER, fine: 0.3 };
  const edge = { fine: 0.6 };
  // Boards run towards the viewer.
  const strips = floor.finish === WOOD ? 6 : 1;
  for (let i = 0; i < strips; i++)
    place.at(MIDDLE + ((i + 0.5) / strips - 0.5) * WIDE, y, 0, 0, () =>
      place.put(box(WIDE / strips, DEEP, 0.05, 0), floor.color, { finish: floor.finish, fine: 0.25 }),
    );
  place.at(MIDDLE, BACK + 0.1, 0, 0, () => {
    place.put(box(WIDE + 0.4, 0.2, HIGH, 0.01), walls[0], plaster);
    place.at(0, -0.115, 0.05, 0, () => place.put(box(WIDE, 0.03, 0.16, 0.005), trim, edge));
    place.at(0, 0.12, HIGH, 0, () =>
      place.put(box(WIDE + 0.8, 0.62, 0.16, 0.03), roof, { finish: ROOF_TILES, fine: 0.6 }),
    );
  });
  for (const side of [-1, 1]) {
    place.at(MIDDLE + side * (WIDE / 2 + 0.1), y, 0, 0, () => {
      place.put(box(0.2, DEEP, 0.9, 0.01), walls[1], plaster);
      place.at(0, 0, 0.9, 0, () => place.put(box(0.26, DEEP + 0.06, 0.06, 0.01), trim, edge));
    });
    const long = WIDE / 2 - DOOR + 0.2;
    place.at(MIDDLE + side * (DOOR + long / 2), FRONT - 0.1, 0, 0, () => {
      place.put(box(long, 0.2, 0.36, 0.01), walls[1], { ...plaster, fine: 0.5 });
      place.at(0, 0, 0.36, 0, () => place.put(box(long + 0.06, 0.26, 0.05, 0.01), trim, edge));
    });
  }
  place.at(MIDDLE, FRONT - 0.22, 0, 0, () => place.put(box(2 * DOOR, 0.44, 0.04, 0.01), trim, { fine: 0.4 }));
  // Somebody has put down a mat.
  place.at(MIDDLE, FRONT - 0.75, 0.02, 0, () =>
    place.put(box(1.1, 0.6, 0.025, 0.01), '#9c5138', { casts: false }),
  );
  place.at(MIDDLE, BACK, 0.05, 0, () => wall(place));
}
