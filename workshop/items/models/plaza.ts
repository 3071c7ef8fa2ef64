/*
 * Puts up plaza furniture, from a gatehouse to a cup, by nesting places: a part is drawn around
 * its own origin, and the call around it sets where it stands and how it is turned. The gatehouse
 * is put together from helpers: it draws its walls and door itself, leaves roof and windows to two
 * functions, and hands the place to a callback for what is seen inside. Tone functions vary the
 * colours over a surface, and nothing is returned or kept between calls.
 */
import type { Place } from '../../places/kit/place';
import { ball, box, cylinder, lathe, sheet, tube } from '../../places/kit/shapes';
import { turned, type Point } from '../../places/kit/solid';
import type { Glimpse } from './glimpses';

const IRON = '#39414a';

const WALL = '#f6ead2';
const STONE = '#d9cdb8';
const TILES = '#c4573f';

/** A gatehouse for whoever comes from −y: its door stands ajar, and shows a little of the room behind it. */
export function doorway(place: Place, color: string, inside: Glimpse): void {
  const house = { width: 2.1, depth: 1.5, height: 2.62 };
  const [width, height] = [1.16, 2.3];
  const middle = house.depth / 2;
  // Walls count from the front at y 0 to the back at y 1.5, but base and roof are centred on the
  // house, hence this shift.
  place.at(0, middle, 0, 0, () => {
    place.put(box(house.width + 0.24, house.depth + 0.24, 0.07, 0.02), STONE);
    gatehouseRoof(place, house);
  });
  // Like the houses around it, it has its light painted on.
  const wall = (x: number, y: number, wide: number, deep: number, from = 0.07, to = house.height) =>
    place.at(x, y, from, 0, () =>
      place.put(box(wide, deep, to - from, 0.012), WALL, {
        glow: true,
        // The y is where the wall stands, not a corner of it: the front at 0 starts at 0.95 and
        // the others at 0.84, each gaining 0.05 over the first metre.
        tone: ({ z }) => (y > 0 ? 0.84 : 0.95) + 0.05 * Math.min(1, z),
      }),
    );
  // What is left on each side of the door: (2.1 − 1.16) / 2 = 0.47, centred at x ±0.815.
  const beside = (house.width - width) / 2;
  for (const side of [-1, 1]) {
    wall((side * (width + beside)) / 2, 0, beside, 0.16);
    wall((side * (house.width - 0.12)) / 2, middle, 0.12, house.depth);
    place.at(side * (width / 2 + 0.05), -0.03, 0.07, 0, () =>
      place.put(box(0.1, 0.2, height, 0.015), '#ffffff'),
    );
    // A window to each side, and a box of flowers under it.
    place.at((side * house.width) / 2, middle, 1.05, side * (Math.PI / 2), () => shutters(place, color));
  }
  wall(0, 0, width, 0.16, height + 0.07);
  wall(0, house.depth, house.width, 0.12);
  // Half a turn, because the shutters face −y and this window belongs on the back.
  place.at(0, house.depth + 0.06, 1.05, Math.PI, () => shutters(place, color));
  place.at(0, -0.04, height + 0.07, 0, () => place.put(box(width + 0.3, 0.24, 0.1, 0.02), '#ffffff'));
  // Drawn 0.02 before the inner face of the back wall, which is at 1.5 − 0.06 = 1.44.
  place.at(0, house.depth - 0.08, 0.07, 0, () => inside(place));
  // This is the hinge. Turning here and only then moving half a width along x swings the door
  // about its edge, some 66 degrees out towards −y; the other order would spin it about its
  // middle.
  place.at(-width / 2, -0.1, 0.08, -1.15, () => {
    place.at(width / 2 - 0.02, 0, 0, 0, () => {
      place.put(box(width - 0.06, 0.05, height - 0.04, 0.012), color);
      for (const z of [0.25, 1.32]) {
        for (const face of [-0.03, 0.03])
          place.at(0, face, z, 0, () =>
            place.put(box(width - 0.38, 0.02, 0.78, 0.02), color, { tone: () => 0.82 }),
          );
      }
      place.at(width / 2 - 0.16, -0.06, 1.06, 0, () => place.put(ball(0.035, 10), '#e8c15a'));
    });
  });
}

interface Walls {
  width: number;
  depth: number;
  height: number;
}

/**
 * Two slabs meet over the middle, and a gable closes each end. Half the depth plus the overhang is
 * 0.95, so a rise of 0.62 gives a slope of about 33 degrees and slabs some 1.13 long before the
 * extra 0.04. The place must already be at the centre of the house.
 */
function gatehouseRoof(place: Place, { width, depth, height }: Walls): void {
  const [rise, over] = [0.62, 0.2];
  const half = depth / 2 + over;
  const slope = Math.atan2(rise, half);
  for (const side of [-1, 1]) {
    place.at(0, (side * half) / 2, height + rise / 2 - 0.05, 0, () =>
      place.put(turned(box(width + 0.4, Math.hypot(half, rise) + 0.04, 0.07, 0.015), -side * slope), TILES, {
        tone: ({ x }) => 0.9 + 0.14 * Math.abs(Math.sin(x * 14)),
      }),
    );
    // The rows shrink to a point at v 1, which makes a triangle. Having side in both x and y keeps
    // the sheet wound outwards at either end.
    place.put(
      sheet(1, 1, (u, v): Point => [
        side * (width / 2 - 0.02),
        (u - 0.5) * side * depth * (1 - v),
        height - 0.04 + v * rise * 0.8,
      ]),
      WALL,
      { thin: true, glow: true, tone: () => 0.88 },
    );
  }
}

/** Seen from −y. */
function shutters(place: Place, color: string): void {
  // Frame, pane and bar each reach a little further to −y, with fronts at −0.025, −0.045 and
  // −0.065, so none is hidden in the one behind.
  place.put(box(0.62, 0.05, 0.92, 0), '#ffffff');
  place.at(0, -0.02, 0.06, 0, () => place.put(box(0.5, 0.05, 0.8, 0), '#9cc6d4'));
  place.at(0, -0.05, 0.06, 0, () => place.put(box(0.03, 0.03, 0.8, 0), '#ffffff'));
  for (const side of [-0.4, 0.4]) {
    place.at(side, -0.02, 0.02, 0, () =>
      place.put(box(0.2, 0.035, 0.88, 0), color, {
        tone: ({ z }) => 0.84 + 0.16 * Math.abs(Math.sin(z * 40)),
      }),
    );
  }
  place.at(0, -0.12, -0.1, 0, () => {
    place.put(box(0.66, 0.16, 0.13, 0), '#a5653c');
    // Remainders by 2 and 3 stagger the flowers in depth, height and colour.
    for (let i = 0; i < 7; i++)
      place.at((i - 3) * 0.09, (i % 2) * 0.04 - 0.02, 0.17 + (i % 3) * 0.02, 0, () =>
        place.put(ball(0.055, 4), ['#d8455a', '#5f8f4a', '#f2b33d'][i % 3]!),
      );
  });
}

/** Papers under a little roof, read from −y. */
export function noticeBoard(place: Place): void {
  for (const side of [-0.72, 0.72])
    place.at(side, 0, 0, 0, () => place.put(box(0.08, 0.08, 1.95, 0.012), '#7a5a3c'));
  place.at(0, 0, 0.85, 0, () => place.put(box(1.36, 0.05, 0.95, 0.012), '#c99a63'));
  for (const side of [-1, 1]) {
    place.at(0, side * 0.11, 1.93, 0, () =>
      place.put(turned(box(1.72, 0.3, 0.035, 0.01), side * 0.5), '#c4573f'),
    );
  }
  // Here x is the middle of a paper, z its lower edge and lean an angle in radians.
  const papers: [x: number, z: number, width: number, height: number, color: string, lean: number][] = [
    [-0.46, 1.26, 0.3, 0.42, '#fffaf0', 0.04],
    [-0.08, 1.34, 0.34, 0.26, '#ffe08a', -0.06],
    [0.34, 1.2, 0.36, 0.48, '#fdf3e7', 0.03],
    [-0.42, 0.93, 0.34, 0.22, '#bfe3d0', -0.05],
    [0, 0.95, 0.3, 0.32, '#f7b7a3', 0.05],
  ];
  for (const [x, z, width, height, color, lean] of papers) {
    const middle = z + height / 2;
    // Turns a paper by its lean about its own middle. The foot, at v 0, curls 0.012 away from the
    // board; the cube makes that fade quickly, so the top lies flat.
    const at = (u: number, v: number): Point => {
      const [across, up] = [(u - 0.5) * width, (v - 0.5) * height];
      return [
        x + across * Math.cos(lean) - up * Math.sin(lean),
        -0.032 - 0.012 * (1 - v) ** 3,
        middle + up * Math.cos(lean) + across * Math.sin(lean),
      ];
    };
    // The four steps upwards are there for the curl; across, the paper is straight.
    place.put(sheet(1, 4, at), color, { thin: true });
    place.at(x, -0.038, middle + height * 0.4, 0, () => place.put(ball(0.014, 8), '#d0473c'));
    for (let line = 0; line < 3; line++) {
      const v = 0.68 - line * 0.16;
      // Both ends come from the paper's own function, so the writing leans and curls with it; the
      // last line stops short at 0.55.
      const [left, right] = [at(0.14, v), at(line === 2 ? 0.55 : 0.86, v)];
      place.put(
        tube(
          [
            [left[0], left[1] - 0.004, left[2]],
            [right[0], right[1] - 0.004, right[2]],
          ],
          0.005,
          4,
        ),
        '#6b625c',
      );
    }
  }
}

/** An iron bowl of embers on three legs. */
export function brazier(place: Place): void {
  for (let i = 0; i < 3; i++) {
    const angle = (i / 3) * Math.PI * 2;
    const leg = (reach: number, z: number): Point => [Math.cos(angle) * reach, Math.sin(angle) * reach, z];
    place.put(tube([leg(0.34, 0), leg(0.22, 0.3), leg(0.3, 0.5)], 0.018, 6), IRON);
  }
  // The profile climbs the outside and returns down the inside, which gives the iron its
  // thickness.
  place.at(0, 0, 0.3, 0, () =>
    place.put(
      lathe(
        [
          [0.12, 0],
          [0.3, 0.1],
          [0.4, 0.24],
          [0.42, 0.24],
          [0.4, 0.22],
          [0.28, 0.14],
          [0, 0.1],
        ],
        24,
      ),
      IRON,
    ),
  );
  for (let i = 0; i < 14; i++) {
    // A turn of 2.4 radians, about 137 degrees, lands each ember well away from the last, while
    // the reach grows from 0.06 to 0.294 and stays within the bowl.
    const [angle, reach] = [i * 2.4, 0.06 + 0.018 * i];
    const color = ['#ff9a3c', '#e2512a', '#5a4038', '#ffc45e'][i % 4] as string;
    place.at(Math.cos(angle) * reach, Math.sin(angle) * reach, 0.44, angle, () =>
      place.put(box(0.1, 0.08, 0.07, 0.02), color, { glow: color !== '#5a4038' }),
    );
  }
}

/** A woven mat with the colours of the plaza's awnings. */
export function doorMat(place: Place): void {
  const stripes = [
    '#3f8f8c',
    '#f6ecd9',
    '#d9664f',
    '#f6ecd9',
    '#e9ad45',
    '#f6ecd9',
    '#d9664f',
    '#f6ecd9',
    '#3f8f8c',
  ];
  // Nine stripes share 1.4, about 0.156 each; another colour narrows them, and the fringe still
  // fits.
  const width = 1.4 / stripes.length;
  stripes.forEach((color, i) =>
    place.at((i - (stripes.length - 1) / 2) * width, 0, 0, 0, () =>
      place.put(box(width, 0.74, 0.018, 0.004), color),
    ),
  );
  for (const end of [-1, 1]) {
    for (let i = 0; i < 24; i++) {
      place.at(end * 0.72, (i - 11.5) * 0.031, 0, 0, () => place.put(box(0.06, 0.012, 0.008, 0), '#f6ecd9'));
    }
  }
}

/** A cup on its saucer. */
export function cup(place: Place): void {
  place.put(
    lathe(
      [
        [0, 0],
        [0.05, 0],
        [0.095, 0.014],
        [0.093, 0.02],
        [0.05, 0.01],
        [0, 0.01],
      ],
      24,
    ),
    '#fdf8ee',
  );
  place.at(0, 0, 0.012, 0, () => {
    place.put(
      lathe(
        [
          [0, 0],
          [0.03, 0],
          [0.036, 0.012],
          [0.056, 0.07],
          [0.053, 0.07],
          [0.045, 0.04],
          [0, 0.036],
        ],
        24,
      ),
      '#e2725b',
    );
    // At 0.058 the inner wall is about 0.05 from the middle, so the coffee just reaches it;
    // another height needs another radius.
    place.at(0, 0, 0.058, 0, () => place.put(cylinder(0.05, 0.002, 20, 0.0005), '#5b3220'));
    place.put(
      tube(
        [
          [0.052, 0, 0.058],
          [0.082, 0, 0.052],
          [0.078, 0, 0.024],
          [0.044, 0, 0.02],
        ],
        0.007,
        6,
      ),
      '#e2725b',
    );
  });
}
