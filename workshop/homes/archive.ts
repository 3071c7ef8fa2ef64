/*
 * Builds one furnished room and returns it with its light, start and picture settings. A fresh
 * Place is filled group by group, with shell, shelves, table and loose boxes, and then goes into
 * the returned record. The larger things also call place.block with their footprint, beside the
 * shapes that are drawn. What fills the shelves comes from generators made from fixed seeds, so
 * the numbers passed to shelf decide which boxes stand where.
 */
import { PLASTER, WOOD } from '../places/kit/finishes';
import { letters } from '../places/kit/letters';
import { Place } from '../places/kit/place';
import { between, pick, randomFrom } from '../places/kit/random';
import type { DrawnRoom } from '../places/kit/room';
import { box, cylinder, lathe } from '../places/kit/shapes';
import { moved } from '../places/kit/solid';

/** In metres: x to the lower left of the picture, y to its lower right. */
const [WIDE, DEEP, HIGH] = [14, 15, 2.9];
const CARD = ['#d8b583', '#c99e69', '#e3c79b', '#b98d5d', '#9fb4a8', '#c9856a'];
const SHELF = '#6f7f7a';

/** Where the square keeps what it was: shelves of boxes, a table to open them on, and a lamp. */
export function archive(): DrawnRoom {
  const place = new Place();
  const [x, y] = [WIDE / 2, DEEP / 2];
  place.in('Shell', () => {
    // The slab is 0.1 thick and starts at −0.1, so one walks at z = 0.
    place.at(x, y, -0.1, 0, () =>
      place.put(box(WIDE, DEEP, 0.1, 0), '#a88f78', { finish: WOOD, fine: 0.35 }),
    );
    const wall = { finish: PLASTER, fine: 0.35 };
    // Centred on −0.1 and 0.2 thick, the wall has its inner face exactly at x = 0, where the floor
    // begins. Only this side and the one at y = 0 get a wall; the other two stay open to the
    // picture.
    place.at(-0.1, y, -0.1, 0, () => place.put(box(0.2, DEEP + 0.4, HIGH, 0), '#8fa39b', wall));
    place.at(x, -0.1, -0.1, 0, () => place.put(box(WIDE + 0.4, 0.2, HIGH, 0), '#b9c4b4', wall));
    place.at(x - 1.5, 0.03, 1.55, Math.PI, () =>
      place.put(letters('ARQUIVO', 0.7, 'serif', 0.05), '#fff4dc', { fine: 1 }),
    );
  });
  place.in('Shelves', () => {
    // 0.35 is half the depth of 0.7 that a shelf blocks, so the blocked strip starts right at the
    // wall. The position doubles as the seed, which gives the two shelves different boxes.
    for (const along of [4.2, 8.6]) place.at(0.35, along, 0, Math.PI / 2, () => shelf(place, 3.6, along));
    // These stand free in the room and are 1.5 high instead of 2.3. Their seeds, 20 and 21 here
    // and 30 and 31 below, are all different.
    for (const [row, across] of [5.4, 10.4].entries())
      place.at(across, 3.1, 0, Math.PI, () => shelf(place, 3.4, 20 + row, 1.5));
    for (const [row, across] of [4.6, 10].entries())
      place.at(across, 11.4, 0, Math.PI, () => shelf(place, 3.4, 30 + row, 1.5));
  });
  place.in('Table', () => table(place, 6.4, 7));
  place.in('Boxes', () => {
    for (const [i, [atX, atY]] of (
      [
        [12.8, 1.2],
        [13.2, 13.6],
        [1.2, 13.6],
        [12.4, 8.4],
      ] as const
    ).entries())
      place.at(atX, atY, 0, i, () => {
        place.block(0.8, 0.7);
        // Stacks are two or three high by turns. The step of 0.36 clears the body of a carton,
        // 0.44 × 0.8 = 0.352. The 6 is the length of CARD and has to follow it, or the index could
        // run past the end.
        for (let n = 0; n < 2 + (i % 2); n++)
          place.at(0, 0, n * 0.36, n * 0.2, () => carton(place, 0.62, 0.44, CARD[(i + n) % 6]!));
      });
  });
  return {
    id: 'archive',
    name: 'Arquivo da praça',
    place,
    spaces: [
      {
        name: 'Arquivo',
        file: 'room',
        seats: [],
        screens: [],
        npcSpots: [],
        floors: [{ x0: 0, y0: 0, x1: WIDE, y1: DEEP }],
      },
    ],
    daylight: {
      toSun: [0.5, 0.55, 0.8],
      sun: [1.1, 0.94, 0.72],
      softness: 0.08,
      zenith: [0.4, 0.46, 0.54],
      horizon: [0.6, 0.6, 0.58],
      below: [0.26, 0.24, 0.2],
      exposure: 1.05,
    },
    start: { x: 9.4, y: 8.6, z: 0, yaw: 0 },
    arrivals: [],
    mood: { sky: '', skyPower: 0, ground: '', sun: '', sunPower: 0, fog: '', fogNear: 0, fogFar: 0 },
    views: [],
    thumbnail: { name: 'thumbnail', from: [16, 17, 9], to: [6, 6, 0.6], angle: 42 },
    panoramas: [],
    floorPicture: { tileWidth: 128, headroom: 3.2, cut: 9, without: [] },
  };
}

/**
 * The finished carton is lower than high: the body takes 0.8 of it, and the lid starts at 0.68 and
 * adds a fixed 0.08. With 0.44 the lid ends at about 0.38.
 */
function carton(place: Place, wide: number, high: number, color: string) {
  place.put(box(wide, wide * 0.8, high * 0.8, 0.01), color, { fine: 0.5 });
  place.put(moved(box(wide + 0.03, wide * 0.8 + 0.03, 0.08, 0.01), 0, 0, high * 0.68), color, { fine: 0.6 });
  // The label is 0.01 thick and set out by half of that, so its back lies on the −y side and its
  // face stands clear.
  place.at(0, -wide * 0.4 - 0.005, high * 0.25, 0, () =>
    place.put(box(wide * 0.45, 0.01, high * 0.25, 0), '#fff8ea', { fine: 1 }),
  );
}

/** Four boards of boxes; one sees into it from −y. */
function shelf(place: Place, wide: number, seed: number, high = 2.3) {
  // Every size, height, colour and gap on the shelf is drawn from this one generator in turn. One
  // more draw, or another order, changes all the boxes after it.
  const random = randomFrom(seed);
  place.block(wide, 0.7);
  for (const side of [-wide / 2, 0, wide / 2])
    place.at(side, 0, 0, 0, () => place.put(box(0.06, 0.55, high, 0), SHELF, { fine: 0.6 }));
  for (let z = 0.12; z < high; z += 0.52) {
    place.at(0, 0, z, 0, () => place.put(box(wide, 0.55, 0.04, 0), SHELF, { fine: 0.5 }));
    // A board in the top 5 cm would stay empty. At a height of 2.3 the highest board is at 2.2 and
    // still gets boxes, as 2.65 is below 2.7.
    if (z + 0.45 > high + 0.4) continue;
    let along = -wide / 2 + 0.1;
    while (along < wide / 2 - 0.35) {
      const size = between(random, 0.24, 0.42);
      // Here along is the near edge of the box, while a carton is drawn about its middle, hence
      // half its size on top.
      place.at(along + size / 2, 0, z + 0.04, 0, () =>
        carton(place, size, between(random, 0.3, 0.42), pick(random, CARD)),
      );
      // A lid stands out 0.015 on each side, so a gap of 0.03 lets neighbours just touch. About
      // one gap in seven is wider, as if a box had been taken out.
      along += size + (random() < 0.15 ? 0.3 : 0.03);
    }
  }
}

/** Photographs spread out under a green lamp. */
function table(place: Place, x: number, y: number) {
  place.at(x, y, 0, 0, () => {
    place.block(2.6, 1.3);
    place.at(0, 0, 0.72, 0, () =>
      place.put(box(2.6, 1.3, 0.06, 0.01), '#8a5a34', { finish: WOOD, fine: 0.3 }),
    );
    for (const side of [-1.1, 1.1])
      place.at(side, 0, 0, 0, () => place.put(box(0.16, 1.1, 0.72, 0), '#7a4d2c', { fine: 0.5 }));
    // Nine photographs make a row of five and a row of four: i = 7 falls in column 2 of the second
    // row, at x = −0.11 and y = 0.2. The place missing at the end of that row leaves room for the
    // lamp.
    for (let i = 0; i < 9; i++)
      place.at(-0.95 + (i % 5) * 0.42, -0.3 + Math.floor(i / 5) * 0.5, 0.78, i * 0.7, () => {
        place.put(box(0.3, 0.22, 0.006, 0), '#fbf3e2', { fine: 1 });
        place.put(moved(box(0.25, 0.17, 0.004, 0), 0, 0, 0.006), ['#c7a77c', '#8f9c8a', '#b98a6a'][i % 3]!, {
          fine: 1,
        });
      });
    place.at(1.05, 0.35, 0.78, 0, () => {
      place.put(cylinder(0.11, 0.03, 16), '#c8a24a');
      place.put(cylinder(0.016, 0.42, 8), '#c8a24a');
      place.put(
        moved(
          lathe(
            [
              [0.2, 0],
              [0.13, 0.14],
              [0, 0.16],
            ],
            18,
          ),
          0,
          0,
          0.38,
        ),
        '#2f7a55',
        { thin: true },
      );
      // The light sits 4 cm below the rim of the shade, which starts at 0.38.
      place.lamp([0, 0, 0.34], '#ffd9a0', 0.7, 0.08);
    });
  });
}
