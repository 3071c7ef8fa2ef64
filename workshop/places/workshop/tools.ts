/*
 * Holds the furniture and gear of a workshop: bench, vice, tool board, timber, ladder and crate.
 * The functions draw at the origin of the frame they are called in, and the ones that lean or hang
 * expect a wall at y = 0 with the room towards -y. Random choices come from a seed, so a caller
 * gets the same wall again for the same number. Only workbench and timber block the ground
 * themselves; for the ladder the caller does it.
 */
import { WOOD } from '../kit/finishes';
import type { Place } from '../kit/place';
import { between, pick, randomFrom } from '../kit/random';
import { box, prism, tube } from '../kit/shapes';
import { turned, type Point } from '../kit/solid';
import { BRIGHT, OAK } from './products';

const STEEL = '#aeb7bd';

/** A heavy bench, worked at from −y. */
export function workbench(place: Place, width: number, depth: number): void {
  place.block(width, depth);
  // Legs are set in from the edge of the top: 0.09 at the ends and 0.06 at the front and back,
  // whatever the size.
  for (const x of [-1, 1])
    for (const y of [-1, 1])
      place.at((x * (width - 0.3)) / 2, (y * (depth - 0.24)) / 2, 0, 0, () =>
        place.put(box(0.12, 0.12, 0.84, 0.01), '#c98f57', { finish: WOOD, fine: 0.3 }),
      );
  place.at(0, 0, 0.22, 0, () =>
    place.put(box(width - 0.3, depth - 0.2, 0.04, 0.01), '#c98f57', { finish: WOOD, fine: 0.3 }),
  );
  place.at(0, 0, 0.84, 0, () => place.put(box(width, depth, 0.08, 0.012), OAK, { finish: WOOD, fine: 0.18 }));
}

/**
 * Two jaws with a gap of 0.11 between them. The screw runs through both at height 0.08 and sticks
 * out to the front, where the cross bar sits.
 */
export function vice(place: Place): void {
  place.put(box(0.16, 0.2, 0.1, 0.02), '#3f6f8a');
  for (const y of [-0.14, 0.02])
    place.at(0, y, 0.08, 0, () => place.put(box(0.2, 0.05, 0.12, 0.01), '#3f6f8a'));
  place.put(
    tube(
      [
        [0, -0.34, 0.08],
        [0, 0.05, 0.08],
      ],
      0.016,
      8,
    ),
    STEEL,
  );
  place.put(
    tube(
      [
        [-0.1, -0.33, 0.08],
        [0.1, -0.33, 0.08],
      ],
      0.009,
      6,
    ),
    STEEL,
  );
}

type Tool = (place: Place, color: string) => void;

/**
 * A straight round bar between two points, used for grips as well as for steel shafts.
 */
const handle = (from: Point, to: Point, thick: number) => tube([from, to], thick, 7);

/** Tools hang with their top at the origin and lie flat against the wall. */
const TOOLS: readonly Tool[] = [
  (place, color) => {
    place.put(handle([0, 0, -0.34], [0, 0, -0.04], 0.015), color);
    place.at(0, 0, -0.06, 0, () => place.put(box(0.15, 0.045, 0.05, 0.008), STEEL));
  },
  (place, color) => {
    // The blade is drawn flat as x and height and then stood up, so its 6 mm of thickness point
    // away from the wall.
    place.put(
      turned(
        prism(
          [
            [-0.05, -0.42],
            [0.03, -0.42],
            [0.07, -0.1],
            [-0.07, -0.1],
          ],
          0.006,
        ),
        Math.PI / 2,
      ),
      STEEL,
    );
    place.at(0, 0, -0.12, 0, () => place.put(box(0.15, 0.03, 0.12, 0.02), color));
  },
  (place, color) => {
    place.put(handle([0, 0, -0.13], [0, 0, 0], 0.019), color);
    place.put(handle([0, 0, -0.28], [0, 0, -0.13], 0.006), STEEL);
  },
  (place, color) => {
    // The halves cross at z = -0.1: a coloured grip goes down from there on each side, and a steel
    // jaw goes up.
    for (const side of [-1, 1]) {
      place.put(
        tube(
          [
            [side * 0.05, 0, -0.28],
            [side * 0.035, 0, -0.16],
            [0, 0, -0.1],
          ],
          0.012,
          6,
        ),
        color,
      );
      place.put(
        tube(
          [
            [0, 0, -0.1],
            [side * 0.014, 0, 0],
          ],
          0.01,
          6,
        ),
        STEEL,
      );
    }
  },
  (place) => {
    place.put(handle([0, 0, -0.3], [0, 0, -0.03], 0.012), STEEL);
    for (const z of [0, -0.3])
      place.put(
        tube(
          Array.from({ length: 9 }, (_, i): Point => [
            Math.cos((i / 10) * 6.28 + 0.3) * 0.03,
            0,
            z + Math.sin((i / 10) * 6.28 + 0.3) * 0.03,
          ]),
          0.011,
          6,
        ),
        STEEL,
      );
  },
  (place, color) => {
    place.put(
      tube(
        [
          [-0.1, 0, 0],
          [-0.1, 0, -0.34],
          [0.02, 0, -0.34],
        ],
        0.009,
        6,
      ),
      STEEL,
    );
    place.put(
      tube(
        [
          [-0.1, 0, 0],
          [0.1, 0, -0.02],
          [0.1, 0, -0.14],
        ],
        0.009,
        6,
      ),
      STEEL,
    );
    place.put(handle([0.1, 0, -0.26], [0.1, 0, -0.13], 0.018), color);
  },
];

/** A board of holes with rows of tools on it, facing −y. */
export function toolWall(place: Place, width: number, height: number, seed: number): void {
  const random = randomFrom(seed);
  place.at(0, -0.03, 0, 0, () => place.put(box(width, 0.04, height, 0.008), '#f6ead6', { fine: 0.3 }));
  // Rows are 0.5 apart and begin only while more than 0.4 of height is left for the tools to hang
  // in. A height of 1.6 gives three rows, at 1.52, 1.02 and 0.52.
  for (let row = 0; row * 0.5 < height - 0.4; row++) {
    const count = Math.floor(width / 0.23);
    for (let i = 0; i < count; i++) {
      // Leaves some pegs out, about one in eight. This draw comes before the others, so an empty
      // place uses up a single number.
      if (random() < 0.12) continue;
      const [x, z] = [(i + 0.5 - count / 2) * 0.23, height - 0.08 - row * 0.5];
      // Goes through the list in order, shifted by two per row and by a random 0 or 1. Neighbours
      // mostly differ and the rows do not line up, while the remainder keeps the index inside the
      // list.
      const tool = TOOLS[(i + row * 2 + Math.floor(random() * 2)) % TOOLS.length] as Tool;
      place.at(x, -0.085, z, 0, () => tool(place, pick(random, BRIGHT)), 1.3);
      // The peg starts inside the board, whose face is at y = -0.05, and rises slightly to just
      // beyond the tool at -0.085.
      place.put(
        tube(
          [
            [x, -0.04, z],
            [x, -0.09, z + 0.005],
          ],
          0.006,
          4,
        ),
        '#5a6066',
      );
    }
  }
}

/** Boards leaning on a wall, facing −y. */
export function timber(place: Place, seed: number): void {
  const random = randomFrom(seed);
  for (let i = 0; i < 9; i++) {
    // The tilt leans the top towards the wall. The longest board, 2.6, moves back by about 0.36
    // and so still ends in front of the wall, even from the nearest foot at -0.42.
    const board = turned(box(between(random, 0.12, 0.24), 0.035, between(random, 1.7, 2.6), 0.006), -0.14);
    // The feet take three depths in turn, so neighbouring boards overlap without cutting into each
    // other.
    place.at(-0.75 + i * 0.18, -0.42 - (i % 3) * 0.05, 0.02, 0, () =>
      place.put(board, pick(random, ['#e8b67c', '#d59a5e', '#f2d3a4', '#b57d49']), {
        finish: WOOD,
        fine: 0.5,
      }),
    );
  }
  place.block(1.9, 1.2);
}

export function ladder(place: Place): void {
  for (const side of [-1, 1])
    place.put(
      tube(
        [
          [side * 0.26, -0.75, 0],
          [side * 0.2, -0.06, 2.9],
        ],
        0.028,
        6,
      ),
      '#efc08a',
      { fine: 0.5 },
    );
  // Eight rungs at ninths of the height, none at the very foot or top.
  for (let i = 1; i < 9; i++) {
    const t = i / 9;
    // Width, y and z follow the same straight line as the rails, so the rungs end on them. At i =
    // 3 the half width is 0.24, y is -0.52 and z about 0.97. If the rails change, the factors
    // 0.06, 0.69 and 2.9 must change too.
    const half = 0.26 - 0.06 * t;
    place.put(
      tube(
        [
          [-half, -0.75 + 0.69 * t, 2.9 * t],
          [half, -0.75 + 0.69 * t, 2.9 * t],
        ],
        0.018,
        6,
      ),
      '#efc08a',
    );
  }
}

export function crate(place: Place, color: string): void {
  // Slats of 0.09 at steps of 0.11 leave gaps of 0.02, and the crate ends at 0.32.
  for (let row = 0; row < 3; row++) {
    for (const side of [-1, 1]) {
      place.at(0, side * 0.2, 0.01 + row * 0.11, 0, () =>
        place.put(box(0.56, 0.02, 0.09, 0.004), color, { finish: WOOD, fine: 0.6 }),
      );
      // The end slats are 0.38 long, just what is left between the inner faces of the long sides
      // at -0.19 and 0.19.
      place.at(side * 0.27, 0, 0.01 + row * 0.11, 0, () =>
        place.put(box(0.02, 0.38, 0.09, 0.004), color, { finish: WOOD, fine: 0.6 }),
      );
    }
  }
  place.put(box(0.54, 0.4, 0.02, 0), color, { finish: WOOD });
}
