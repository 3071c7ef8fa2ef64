import { BLOCKS, SETTS, WOOD } from '../kit/finishes';
import { eveningMood, lampsOnly } from '../kit/inside';
import { Place } from '../kit/place';
import type { Room } from '../kit/room';
import { ball, box, cylinder, sheet } from '../kit/shapes';
import { moved, type Point } from '../kit/solid';
import { barrel } from './barrel';

const [WIDE, LONG, HIGH] = [6.4, 9, 2.1];
const VAULT = 1.1;
const STONE = '#cfc2b0';

/** Along the walls, and one on the barrel at the end. */
const CANDLES: Point[] = [
  [-2.95, -2.6, 1.5],
  [2.95, -2.6, 1.5],
  [-2.95, 1.9, 1.5],
  [2.95, 1.9, 1.5],
  [0, -3.4, 0.98],
];

/** A wine cellar: a vault of rough stone, and barrels along the walls. One comes in at +y. */
export function cellar(): Room {
  const place = new Place();
  place.in('Vault', () => vault(place));
  place.in('Barrels', () => {
    for (const side of [-1, 1])
      for (let i = 0; i < 5; i++) place.at(side * 2.55, -3.4 + i * 1.45, 0, 0, () => barrel(place, side, i));
    place.at(0, -3.4, 0, 0, () => {
      place.put(cylinder(0.42, 0.85, 20, 0.03), '#a8703f', { finish: WOOD, fine: 0.3 });
      place.at(0.2, 0.1, 0.85, 0, () => place.put(cylinder(0.04, 0.24, 10, 0.01, 0.018), '#3f6b4a'));
    });
  });
  place.in('Candles', () => {
    for (const at of CANDLES) place.at(...at, 0, () => candle(place));
  });
  return {
    id: 'cellar',
    name: 'Adega da praça',
    place,
    spaces: [
      {
        name: 'Adega',
        file: 'room',
        seats: [],
        screens: [],
        npcSpots: [],
        floors: [{ x0: -3, y0: -4.5, x1: 3, y1: 4.5 }],
      },
    ],
    daylight: lampsOnly(2.2),
    start: { x: 0, y: 3.4, z: 0, yaw: 0 },
    arrivals: [],
    mood: eveningMood,
    views: [
      { name: 'arrival', from: [0, 4.2, 1.7], to: [0, -3, 1.1], angle: 64 },
      { name: 'barrels', from: [-1.6, -2.4, 1.6], to: [2.6, 1.2, 0.7], angle: 64 },
      { name: 'stairs', from: [0.6, -3, 1.7], to: [0, 4, 1.3], angle: 64 },
    ],
    thumbnail: { name: 'thumbnail', from: [0.9, 4.1, 1.9], to: [-0.5, -3, 1], angle: 62 },
    panoramas: [],
  };
}

function vault(place: Place) {
  const stone = { finish: BLOCKS, fine: 0.22 };
  place.at(0, 0, -0.1, 0, () => place.put(box(WIDE, LONG, 0.1, 0), '#b8aa9a', { finish: SETTS, fine: 0.22 }));
  // Measured along the wall, up and over, so that the courses stay as high as they are.
  const arc = Math.PI * Math.sqrt(((WIDE / 2) ** 2 + VAULT ** 2) / 2);
  const round = 2 * HIGH + arc;
  const arch = sheet(
    48,
    12,
    (u, v): Point => {
      const [along, way] = [(0.5 - v) * LONG, u * round];
      if (way < HIGH) return [-WIDE / 2, along, way];
      if (way > HIGH + arc) return [WIDE / 2, along, round - way];
      const angle = ((way - HIGH) / arc) * Math.PI;
      return [(-Math.cos(angle) * WIDE) / 2, along, HIGH + Math.sin(angle) * VAULT];
    },
    true,
  );
  const { metres = 1 } = BLOCKS;
  arch.uv = arch.uv!.map((_, i, all) =>
    i % 2 === 0 ? (all[i + 1]! * LONG) / metres : (all[i - 1]! * round) / metres,
  );
  place.put(arch, STONE, stone);
  for (const end of [-1, 1])
    place.at(0, (end * LONG) / 2, 0, end > 0 ? 0 : Math.PI, () =>
      place.put(
        sheet(24, 4, (u, v): Point => [
          (u - 0.5) * WIDE,
          0,
          v * (HIGH + 0.1 + VAULT * Math.sqrt(Math.max(0, 1 - (2 * u - 1) ** 2))),
        ]),
        STONE,
        stone,
      ),
    );
}

function candle(place: Place) {
  place.put(moved(cylinder(0.028, 0.12, 8, 0.004), 0, 0, -0.13), '#fff1cf', { glow: true, casts: false });
  place.put(moved(ball(0.028, 8, 1.7), 0, 0, 0.03), '#ffd27a', { glow: true, casts: false });
  place.lamp([0, 0, 0.1], '#ffd2a0', 1.1, 0.05);
}
