/*
 * Builds town houses from a short description: a plain box of wall and a roof, with windows,
 * doors, shop front and awning set before it in thin layers towards −y. The house walks over its
 * floors and bays and hands each opening to a helper, which draws around its own origin. Chance
 * comes from seeds alone, so the same description gives the same house again. The awning is
 * exported and can hang on other walls as well.
 */
import { between, pick, randomFrom } from './random';
import { PLASTER, ROOF_TILES, WOOD } from './finishes';
import { foliage } from './plants';
import type { Place } from './place';
import { arc, board, box, prism, sheet, tube } from './shapes';
import { insideOut, moved, turned, type Point } from './solid';

/**
 * floors counts the ground floor, so 1 means no row of upper windows. Without street the ground
 * floor stays a plain wall; awning has an effect only together with 'shop'.
 */
export interface House {
  width: number;
  floors: number;
  wall: string;
  trim: string;
  shutters: string;
  seed: number;
  /** What the ground floor shows. */
  street?: 'shop' | 'doors' | 'open';
  awning?: readonly [string, string];
  /** Somebody is at home behind most windows. */
  night?: boolean;
}

const GROUND = 3.9;
const STOREY = 3.15;

/** A town house. Its front stands on the x axis and looks to −y; everything lies behind. */
export function house(place: Place, spec: House): number {
  // One stream serves balcony, flower boxes, door colours and chimney in that order, so an added
  // or removed draw changes everything after it.
  const random = randomFrom(spec.seed);
  // Three floors give 3.9 + 2 × 3.15 = 10.2.
  const height = GROUND + STOREY * (spec.floors - 1);
  const { width } = spec;
  const deep = 6;
  // An open ground floor lifts the wall's lower edge to 3.65 and drops the plinth; the corner
  // strips start from foot too.
  const foot = spec.street === 'open' ? GROUND - 0.25 : 0;
  place.at(0, deep / 2, foot, 0, () =>
    place.put(box(width, deep, height - foot, 0), spec.wall, { finish: PLASTER, fine: 0.42 }),
  );
  if (foot === 0)
    place.at(0, -0.04, 0, 0, () =>
      place.put(box(width, 0.12, 0.55, 0.02), '#c9bdaa', { finish: PLASTER, fine: 0.6 }),
    );
  place.at(0, -0.05, GROUND - 0.32, 0, () => place.put(box(width, 0.16, 0.16, 0.03), spec.trim, { fine: 1 }));
  place.at(0, -0.1, height - 0.2, 0, () =>
    place.put(box(width + 0.1, 0.3, 0.26, 0.05), spec.trim, { fine: 1 }),
  );
  for (const side of [-1, 1]) {
    place.at(side * (width / 2 - 0.16), -0.03, foot + 0.5, 0, () =>
      place.put(box(0.32, 0.08, height - 0.7 - foot, 0.015), spec.trim, { fine: 1.2 }),
    );
  }
  roof(place, width, deep, height, spec.wall);
  // A width of 6 gives 3 bays, with centres at about -1.77, 0 and 1.77; narrow houses still get 2.
  const bays = Math.max(2, Math.round(width / 2.3));
  for (let floor = 1; floor < spec.floors; floor++) {
    // The draw happens on the first upper floor only, and one result holds for all its bays.
    // Below, random() stands before !balcony so that each window uses up one draw either way.
    const balcony = floor === 1 && random() < 0.6;
    for (let bay = 0; bay < bays; bay++) {
      const x = ((bay + 0.5) / bays - 0.5) * (width - 0.7);
      place.at(x, 0, GROUND + STOREY * (floor - 1) + 0.55, 0, () => {
        windowOf(
          place,
          spec,
          balcony ? 2.1 : 1.65,
          random() < 0.3 && !balcony,
          spec.seed * 31 + bay + floor * 7,
        );
        if (balcony) balconyOf(place);
      });
    }
  }
  if (spec.street === 'shop') shopFront(place, spec);
  if (spec.street === 'doors') {
    for (let bay = 0; bay < bays; bay++) {
      const x = ((bay + 0.5) / bays - 0.5) * (width - 0.7);
      place.at(x, 0, 0, 0, () =>
        archedDoor(place, pick(random, ['#3f6f73', '#8a4b3c', '#4c5f87', '#6d7f4e']), spec.trim),
      );
    }
  }
  if (random() < 0.7) {
    place.at(between(random, -0.3, 0.3) * width, 3.4, height + 0.7, 0, () =>
      place.put(box(0.7, 0.6, 1.6, 0.03), '#c98d6e', { finish: PLASTER }),
    );
  }
  // This is the top of the wall; the ridge lies 1.61 higher.
  return height;
}

function roof(place: Place, width: number, deep: number, height: number, wall: string) {
  place.at(0, -0.2, height - 0.04, 0, () =>
    place.put(box(width + 0.2, 0.5, 0.1, 0), '#fffaf0', { fine: 1.2 }),
  );
  // Rises from an eave 0.45 before the front to the ridge over the middle of the depth.
  const slope = sheet(1, 1, (u, v): Point => [
    (u - 0.5) * (width + 0.2),
    -0.45 + v * (deep / 2 + 0.45),
    height + 0.06 + v * 1.55,
  ]);
  place.put(slope, '#d77a4f', { finish: ROOF_TILES, fine: 1.2 });
  // Runs from an eave 0.3 behind the house up to the same ridge. u is mirrored because v now
  // climbs the other way; without that the face would look inwards.
  const back = sheet(1, 1, (u, v): Point => [
    (0.5 - u) * (width + 0.2),
    deep + 0.3 - v * (deep / 2 + 0.3),
    height + 0.06 + v * 1.55,
  ]);
  place.put(back, '#d77a4f', { finish: ROOF_TILES, fine: 2 });
  for (const side of [-1, 1]) {
    place.at(side * (width / 2), 0, height, 0, () => {
      // The gable stays just under the tiles: 1.58 against 1.61 at the ridge, 0.24 against about
      // 0.26 at the front. The back corner is lower because the eave there reaches out less. The
      // turns stand the flat outline upright along the depth.
      const triangle = turned(
        prism(
          [
            [0, 0],
            [deep, 0],
            [deep, 0.18],
            [deep / 2, 1.58],
            [0, 0.24],
          ],
          0.02,
        ),
        Math.PI / 2,
        0,
        Math.PI / 2,
      );
      place.put(triangle, wall, { finish: PLASTER, fine: 1 });
    });
  }
}

/**
 * Splits a pane at half its height: for 1.65, points above 0.825 get the high colour.
 */
const PANE_TONE = (low: string, high: string, height: number) => (point: { z: number }) =>
  point.z > height / 2 ? high : low;

/** What is seen behind glass, low and high: the sky in it, a dark room, or a lamp. */
function panesAt(night = false, home = false): [low: string, high: string] {
  if (home) return ['#ffc871', '#ffe3a6'];
  return night ? ['#222b45', '#39456b'] : ['#3d5a70', '#a5cbdc'];
}

function windowOf(place: Place, spec: House, height: number, flowers: boolean, seed: number) {
  const width = 1.02;
  const flat = { casts: false, fine: 1.6 };
  // Only night houses can have somebody at home. A fresh generator from the window's seed leaves
  // the house's own stream untouched.
  const home = (spec.night ?? false) && randomFrom(seed)() < 0.7;
  // Layers step outwards: the frame's face is at -0.06, the glass at -0.065 and the bars at -0.08.
  // Bringing them level would hide the glass or make it flicker.
  place.at(0, -0.02, 0, 0, () => {
    place.put(box(width + 0.24, 0.08, height + 0.2, 0), spec.trim, flat);
    place.at(0, -0.045, 0.1, 0, () =>
      place.put(board(width, height), '#5c8198', {
        ...flat,
        glow: home,
        tone: PANE_TONE(...panesAt(spec.night, home), height),
      }),
    );
    place.at(0, -0.06, 0.1, 0, () => {
      place.put(board(0.05, height), '#fbf6ec', flat);
      // 0.97 and not 1, so that the top bar, 0.05 high, ends within the glass: 1.6 + 0.05 for a
      // height of 1.65.
      for (const share of [0, 0.62, 0.97])
        place.at(0, 0, height * share, 0, () => place.put(board(width, 0.05), '#fbf6ec', flat));
    });
    place.at(0, -0.1, -0.04, 0, () => place.put(box(width + 0.36, 0.2, 0.08, 0), spec.trim, flat));
  });
  for (const side of [-1, 1]) {
    place.at(side * (width / 2 + 0.32), -0.05, 0.1, 0, () => {
      place.put(box(0.46, 0.05, height, 0), spec.shutters, flat);
      const slats = 5;
      for (let i = 0; i < slats; i++) {
        const tall = (height - 0.2) / slats;
        const slat = moved(turned(board(0.36, tall - 0.04), 0.06), 0, -0.03, 0.12 + i * tall);
        place.put(slat, spec.shutters, {
          ...flat,
          // Shades each slat from 0.8 at its lower edge to about 1.1 at the upper. The 0.12 + i *
          // tall taken off here must match the shift in moved above.
          tone: ({ z }) => 0.8 + (0.35 * (z - 0.12 - i * tall)) / tall,
        });
      }
    });
  }
  if (flowers) {
    place.at(0, -0.26, 0.04, 0, () => {
      place.put(box(1.05, 0.2, 0.18, 0), '#c9704e', flat);
      const color = pick(randomFrom(seed), ['#f08fa4', '#f7b04c', '#86b84e', '#e5604d']);
      foliage(
        place,
        [{ centre: [0, 0, 0.26], reach: [0.5, 0.16, 0.14], sprays: 9, size: 0.3 }],
        color,
        seed,
        false,
      );
    });
  }
}

function balconyOf(place: Place) {
  place.at(0, -0.38, -0.12, 0, () => place.put(box(1.9, 0.72, 0.1, 0.02), '#ded3c1', { fine: 0.6 }));
  const iron = '#3b434b';
  const corners: Point[] = [
    [-0.92, 0, 0.9],
    [-0.92, -0.7, 0.9],
    [0.92, -0.7, 0.9],
    [0.92, 0, 0.9],
  ];
  place.put(tube(corners, 0.02, 4), iron, { fine: 2 });
  // Thirteen bars at steps of about 0.15, ends included, along the front; the sides have the rail
  // only.
  for (let i = 0; i <= 12; i++) {
    const x = -0.92 + (i * 1.84) / 12;
    place.put(
      tube(
        [
          [x, -0.7, 0],
          [x, -0.7, 0.9],
        ],
        0.01,
        3,
      ),
      iron,
      { fine: 2 },
    );
  }
}

function archedDoor(place: Place, color: string, trim: string) {
  // A rectangle closed by a half circle, listed in one direction round the edge: up to spring the
  // sides are straight, so half 0.6 and spring 2.25 give a top at 2.85.
  const outline = (half: number, spring: number): [number, number][] => [
    [-half, 0],
    [half, 0],
    ...arc(half, 0, Math.PI, 10).map(([x, z]): [number, number] => [x, z + spring]),
  ];
  const standing = (half: number, spring: number, thick: number) =>
    turned(prism(outline(half, spring), thick), Math.PI / 2);
  // Both stand before the foot of the wall, or it would hide theirs.
  place.put(standing(0.78, 2.25, 0.13), trim, { fine: 0.8 });
  // Thicker than the trim, 0.16 against 0.13, so the door stands out before its surround.
  place.put(standing(0.6, 2.25, 0.16), color, { fine: 0.6, finish: WOOD });
  place.at(0, -0.17, 0, 0, () => {
    place.put(box(0.025, 0.02, 2.25, 0), '#2b3238');
    for (const x of [-0.29, 0.29]) {
      for (const [z, tall] of [
        [0.25, 0.75],
        [1.15, 0.95],
      ] as const)
        place.at(x, 0, z, 0, () => place.put(box(0.4, 0.025, tall, 0), color, { finish: WOOD }));
    }
    place.at(0.08, -0.03, 1.08, 0, () => place.put(box(0.03, 0.05, 0.14, 0.01), '#d9b45a'));
  });
}

function shopFront(place: Place, spec: House) {
  const wide = spec.width - 0.9;
  place.at(0, -0.06, 0.12, 0, () => place.put(box(wide, 0.1, 3.1, 0.02), spec.shutters, { fine: 0.8 }));
  const bays = Math.max(2, Math.round(wide / 1.8));
  for (let i = 0; i < bays; i++) {
    const x = ((i + 0.5) / bays - 0.5) * wide;
    // With 3 bays the door is the middle one, with 2 the second. Door and windows end at nearly
    // the same height, 2.53 and 2.52, below the sign at 2.72.
    const door = i === Math.floor(bays / 2);
    place.at(x, -0.12, door ? 0.18 : 0.62, 0, () =>
      place.put(box(wide / bays - 0.22, 0.03, door ? 2.35 : 1.9, 0), '#86a9b5', {
        fine: 0.6,
        glow: spec.night,
        tone: spec.night ? PANE_TONE('#e8924a', '#ffd28a', 2) : PANE_TONE('#f4d9a4', '#6f95a8', 2),
      }),
    );
  }
  place.at(0, -0.14, 2.72, 0, () => place.put(box(wide, 0.06, 0.5, 0.015), spec.trim, { fine: 1 }));
  if (spec.awning) awning(place, wide, 2.72, 1.35, spec.awning);
}

/** Striped cloth sloping down to −y from a wall, with a scalloped hem. */
export function awning(
  place: Place,
  width: number,
  z: number,
  reach: number,
  colors: readonly [string, string],
): void {
  // A width of 5.1 gives 12 stripes of 0.425; there are at least 4.
  const stripes = Math.max(4, Math.round(width / 0.42));
  for (let i = 0; i < stripes; i++) {
    const x = (u: number) => ((i + u) / stripes - 0.5) * width;
    // v = 1 is the edge at the wall and v = 0 the outer edge, 0.62 lower. The hem starts from that
    // outer edge and drops 0.14 at the sides of a stripe and 0.21 in its middle, which makes the
    // scallops.
    const cloth = sheet(1, 4, (u, v): Point => [x(u), -0.15 - reach * (1 - v), z - 0.62 * (1 - v) ** 1.15]);
    const hem = sheet(4, 1, (u, v): Point => [
      x(u),
      -0.15 - reach,
      z - 0.62 - (1 - v) * (0.14 + 0.07 * Math.sin(u * Math.PI)),
    ]);
    const color = colors[i % 2] as string;
    for (const side of [cloth, hem]) {
      place.put(side, color, { thin: true, fine: 0.6 });
      // The turned copy shows the cloth from below; it casts no shadow, as the first one already
      // does.
      place.put(insideOut(side), color, { thin: true, fine: 0.6, casts: false });
    }
  }
}
