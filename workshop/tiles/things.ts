/*
 * Builds small furniture, plants and trees out of coloured solids, in the table of builders that
 * ends the code. A builder gets a Place and puts shapes into it, with place.at shifting and
 * turning whatever its callback adds. Heights run along z, and things with a front are modelled
 * facing -y, then turned by facing in the table. Some entries come ready-made from models through
 * known, and fruitTree returns a builder for given colours and height. The table calls facing,
 * known and fruitTree while the module loads, so these constants must stand above it; shapes are
 * made only when an entry is run.
 */
import { palm } from '../beach/things';
import { models } from '../items/build';
import { board, box, cylinder, lathe, sheet, tube, ball } from '../places/kit/shapes';
import type { Place } from '../places/kit/place';
import type { Point } from '../places/kit/solid';

const WOOD = '#b9824f';

/** Turned so that its front shows. */
const facing =
  (build: (place: Place) => void, turn = Math.PI) =>
  (place: Place): void =>
    place.at(0, 0, 0, turn, () => build(place));

function sunflower(place: Place): void {
  // Pairs are radius and height, swept round the z axis. The outline returns to the axis at 0.25,
  // so the pot is closed a little below its rim at 0.28.
  place.put(
    lathe(
      [
        [0, 0],
        [0.15, 0],
        [0.21, 0.28],
        [0.18, 0.28],
        [0, 0.25],
      ],
      20,
    ),
    '#d9744f',
  );
  place.put(
    tube(
      [
        [0, 0, 0.25],
        [0.01, 0, 0.7],
        [0, -0.03, 1.05],
      ],
      0.016,
      6,
    ),
    '#5f8f3e',
  );
  // Leaves grow along +x from the origin, so the turn alone fans them round the stem, which runs
  // from 0.25 to 1.05.
  for (const [turn, z] of [
    [0.5, 0.5],
    [2.6, 0.62],
    [4.4, 0.76],
  ] as const)
    place.at(0, 0, z, turn, () => place.put(leaf(0.3, 0.1), '#6fa14a', { thin: true }));
  place.at(0, -0.05, 1.08, 0, () => {
    for (let i = 0; i < 18; i++) {
      const angle = (i / 18) * Math.PI * 2;
      // v runs along the petal and u across it. Half the width peaks at v = 0.35; from 0.85 on,
      // Math.min holds the sine at zero, where it would otherwise go negative and fold the tip
      // inside out.
      const petal = sheet(1, 4, (u, v): Point => {
        const [out, half] = [0.09 + v * 0.13, 0.032 * Math.sin(Math.PI * Math.min(1, v + 0.15))];
        const side = (u - 0.5) * 2 * half;
        // Turns the flat petal by its angle in the upright x-z plane. Odd petals lie 0.006 further
        // forward, so that neighbours can overlap without sharing a plane.
        return [
          Math.cos(angle) * out - Math.sin(angle) * side,
          -0.012 * v - (i % 2) * 0.006,
          Math.sin(angle) * out + Math.cos(angle) * side,
        ];
      });
      place.put(petal, i % 2 ? '#f5b52e' : '#ffcb45', { thin: true });
    }
    place.at(0, -0.01, 0, 0, () => place.put(ball(0.1, 16, 0.99), '#6a4426'));
  });
}

/**
 * The sine brings the width to nothing at both ends. The middle line rises to 0.1 at v = 0.625 and
 * then droops, while the edges stand 0.015 higher and make a shallow fold.
 */
const leaf = (long: number, wide: number) =>
  sheet(2, 6, (u, v): Point => [
    long * v,
    (u - 0.5) * 2 * wide * Math.sin(Math.PI * v),
    0.1 * Math.sin(Math.PI * v * 0.8) + Math.abs(u - 0.5) * 0.03,
  ]);

/** A painting of the square on an easel. */
function easel(place: Place): void {
  for (const x of [-0.3, 0.3])
    place.put(
      tube(
        [
          [x * 1.3, -0.08, 0],
          [x * 0.3, 0.1, 1.6],
        ],
        0.02,
        6,
      ),
      WOOD,
    );
  // The back leg starts at y = 0.5 and meets the front pair's lean at y = 0.1, z = 1.6.
  place.put(
    tube(
      [
        [0, 0.5, 0],
        [0, 0.1, 1.6],
      ],
      0.02,
      6,
    ),
    WOOD,
  );
  place.at(0, -0.07, 0.62, 0, () => {
    place.put(box(0.96, 0.04, 0.72, 0.01), '#fff7e8');
    // The canvas front is at y = -0.02, so a patch floats 0.004 before it. An outer place.at adds
    // to that: the four patches in a row lie at -0.026 and the small blue one at -0.028.
    const patch = (x: number, z: number, width: number, height: number, color: string) =>
      place.at(x, -0.024, z, 0, () => place.put(board(width, height), color));
    patch(0, 0.05, 0.86, 0.62, '#a7d8e8');
    patch(0, 0.05, 0.86, 0.2, '#e9d6b0');
    for (const [i, color] of ['#f0a36a', '#f6d58c', '#e58a6b', '#9cc3b0'].entries())
      place.at(0, -0.002, 0, 0, () => patch(-0.32 + i * 0.21, 0.2, 0.2, 0.24 + (i % 2) * 0.07, color));
    place.at(0, -0.004, 0, 0, () => patch(0, 0.12, 0.2, 0.06, '#6fc3cf'));
  });
}

function basket(place: Place): void {
  // Brightness swings between 0.72 and 1 with height. One wave is 2π / 130, about 0.048, which
  // gives some five bands on a wall 0.26 high.
  const weave = { tone: ({ z }: { z: number }) => 0.86 + 0.14 * Math.sin(z * 130) };
  place.put(
    lathe(
      [
        [0, 0],
        [0.25, 0],
        [0.33, 0.26],
        [0.3, 0.26],
        [0.24, 0.1],
        [0, 0.1],
      ],
      28,
    ),
    '#c98f55',
    weave,
  );
  place.at(0, 0, 0.22, 0, () => place.put(cylinder(0.29, 0.05, 24, 0.02), '#e2674e'));
  // Thirteen points need a division by 12 for the handle to reach both sides: it starts at x =
  // 0.31, peaks at z = 0.55 and ends at x = -0.31.
  const arch = Array.from({ length: 13 }, (_, i): Point => {
    const angle = (i / 12) * Math.PI;
    return [Math.cos(angle) * 0.31, 0, 0.25 + Math.sin(angle) * 0.3];
  });
  place.put(tube(arch, 0.018, 8), '#a96f3a');
}

function chair(place: Place): void {
  // Legs at positive y are the back ones and go on up to 0.95 to carry the slats. The front ones
  // stop at 0.45, inside the seat.
  for (const x of [-0.2, 0.2])
    for (const y of [-0.2, 0.2])
      place.at(x, y, 0, 0, () => place.put(cylinder(0.022, y > 0 ? 0.95 : 0.45, 8, 0.005), WOOD));
  place.at(0, 0, 0.43, 0, () => place.put(box(0.48, 0.48, 0.05, 0.015), '#3f8f8c'));
  for (const z of [0.62, 0.78]) place.at(0, 0.2, z, 0, () => place.put(box(0.42, 0.03, 0.1, 0.01), WOOD));
}

/** A little booth with a striped roof, where tickets are shown. */
function booth(place: Place): void {
  place.put(box(1.1, 0.7, 0.95, 0.02), '#2f7f7c');
  place.at(0, 0, 0.95, 0, () => place.put(box(1.24, 0.84, 0.06, 0.015), '#fdf5e4'));
  for (const x of [-0.52, 0.52])
    for (const y of [-0.32, 0.32])
      place.at(x, y, 1, 0, () => place.put(cylinder(0.02, 0.85, 8, 0.004), '#fdf5e4'));
  // Eight strips of 0.16 lie edge to edge from -0.64 to 0.64. The posts end at 1.85, just inside
  // them.
  for (let i = 0; i < 8; i++)
    place.at(-0.56 + i * 0.16, 0, 1.84, 0, () =>
      place.put(box(0.16, 1, 0.07, 0.01), i % 2 ? '#fdf5e4' : '#e2674e'),
    );
  // Height is halved to centre both boards on z = 0.5. The body's front is at y = -0.35, and a
  // larger out brings the smaller board before the larger one.
  const ticket = (width: number, height: number, out: number, color: string) =>
    place.at(0, -0.352 - out, 0.5 - height / 2, 0, () => place.put(board(width, height), color));
  ticket(0.62, 0.32, 0, '#f6c24a');
  ticket(0.36, 0.2, 0.002, '#fff3d6');
}

/** A door in its frame, for rooms that have walls of their own. */
function doorframe(place: Place): void {
  // The posts' inner faces are at ±0.48, which leaves exactly the 0.96 of the door leaf.
  for (const x of [-0.53, 0.53]) place.at(x, 0, 0, 0, () => place.put(box(0.1, 0.16, 2.15, 0.01), '#fdf5e4'));
  place.at(0, 0, 2.1, 0, () => place.put(box(1.16, 0.16, 0.1, 0.01), '#fdf5e4'));
  place.put(box(0.96, 0.07, 2.1, 0.005), '#3f8f8c');
  for (const z of [0.2, 1.15])
    place.at(0, -0.04, z, 0, () => place.put(box(0.66, 0.02, 0.75, 0.008), '#4ba3a0'));
  place.at(0.37, -0.07, 1.02, 0, () => place.put(ball(0.04, 12), '#e9ad45'));
}

/** Yesterday's paper on a stool. */
function newspaper(place: Place): void {
  known('stool')(place);
  place.at(0.02, 0, 0.46, 0.3, () => {
    place.put(box(0.34, 0.26, 0.03, 0.005), '#fbf6ea');
    // Row 0 is the headline, thicker and darker; the rest are lines of text 0.055 apart.
    for (const [i, width] of [0.28, 0.2, 0.28, 0.24].entries())
      place.at(0, 0.09 - i * 0.055, 0.03, 0, () =>
        place.put(box(width, i ? 0.014 : 0.03, 0.002, 0), i ? '#9a958a' : '#3d4450'),
      );
  });
}

/** A round crown of a few clouds, with what hangs in it. */
const fruitTree =
  (leaves: string, fruit: string, high = 2.6): ((place: Place) => void) =>
  (place) => {
    // The trunk thins upwards and ends at half the height. The middle ball of the crown reaches
    // down to about 0.43 of it, so the trunk's top stays hidden at any height.
    place.put(
      tube(
        [
          [0, 0, 0],
          [0.05, 0, high * 0.5],
        ],
        (along) => 0.13 - 0.05 * along,
        8,
      ),
      '#8a6244',
    );
    // Positions and sizes are shares of the height, so the crown grows with the tree; trunk
    // thickness and fruit size do not.
    for (const [i, [x, y, z, size]] of (
      [
        [0, 0, 0.72, 0.34],
        [0.3, 0.12, 0.58, 0.26],
        [-0.28, 0.18, 0.56, 0.25],
        [0.06, -0.3, 0.56, 0.26],
        [0.1, 0.3, 0.6, 0.24],
      ] as const
    ).entries()) {
      place.at(x * high, y * high, z * high, 0, () => {
        place.put(ball(size * high, 14, 0.86), leaves, {
          tone: ({ z: up }) => 0.86 + 0.2 * (up / high + 0.1),
        });
        for (let n = 0; n < 9; n++) {
          // Steps of 2.4 radians, close to the golden angle, keep fruits from lining up, and
          // adding i turns the pattern from ball to ball. Tilt takes five levels from -0.5 to 0.7.
          const [angle, tilt] = [n * 2.4 + i, -0.5 + (n % 5) * 0.3];
          // Just under the radius, so that fruits sit partly in the leaves. The 0.86 on their
          // height must match the flattening of the ball, or they would leave its surface.
          const out = size * high * 0.97;
          place.at(
            Math.cos(angle) * Math.cos(tilt) * out,
            Math.sin(angle) * Math.cos(tilt) * out,
            Math.sin(tilt) * out * 0.86,
            0,
            () => place.put(ball(0.065, 8), fruit),
          );
        }
      });
    }
  };

/** A bush that is as red as it is green. */
function pitanga(place: Place): void {
  for (const [x, y, size] of [
    [0, 0, 0.42],
    [0.34, 0.1, 0.32],
    [-0.3, 0.16, 0.33],
    [0.05, 0.36, 0.3],
  ] as const)
    place.at(x, y, size * 0.75, 0, () => {
      // The centre is at 0.75 of the size but the ball reaches 0.9 down, so its foot sinks into
      // the floor.
      place.put(ball(size, 12, 0.9), '#5f9a4c');
      for (let n = 0; n < 14; n++) {
        const [angle, tilt] = [n * 2.4, -0.2 + (n % 6) * 0.22];
        place.at(
          Math.cos(angle) * Math.cos(tilt) * size,
          Math.sin(angle) * Math.cos(tilt) * size,
          Math.sin(tilt) * size * 0.9,
          0,
          () => place.put(ball(0.045, 7), '#e5382f'),
        );
      }
    });
}

function lavender(place: Place): void {
  for (let i = 0; i < 34; i++) {
    // The square root spreads the stalks evenly over the circle; a plain i / 34 would crowd them
    // in the middle.
    const [angle, out] = [i * 2.4, 0.07 + 0.36 * Math.sqrt(i / 34)];
    const [x, y, high] = [
      Math.cos(angle) * out,
      Math.sin(angle) * out,
      0.42 + 0.2 * Math.abs(Math.sin(i * 3)),
    ];
    // Gives the two ends of a piece of one stalk, from and to being shares of its height. It leans
    // outwards: a foot at x = 0.07 has its tip at 0.105.
    const stem = (from: number, to: number): Point[] => [
      [x * (1 + from * 0.5), y * (1 + from * 0.5), high * from],
      [x * (1 + to * 0.5), y * (1 + to * 0.5), high * to],
    ];
    place.put(tube(stem(0, 0.62), 0.012, 4), '#86a860');
    // Starts at 0.6 while the green ends at 0.62, so no gap shows between them.
    place.put(tube(stem(0.6, 1), 0.034, 5), i % 3 ? '#8f74cc' : '#ab92de');
  }
}

/** Three of them, as one puts stones that are to be looked at. */
function stones(place: Place): void {
  // Each stone is sunk by half its size: the largest has its centre at 0.225 and reaches 0.25
  // below the floor.
  for (const [x, y, size, colour] of [
    [0, 0, 0.5, '#8f8c88'],
    [0.55, 0.2, 0.3, '#a5a29c'],
    [-0.15, 0.62, 0.2, '#7d7a76'],
  ] as const)
    place.at(x, y, size * 0.45, 0, () => place.put(ball(size, 10, 0.95), colour, { crease: 10 }));
}

/**
 * The exclamation mark only quiets the type checker: a name that models lacks comes back as
 * undefined.
 */
const known = (name: string) => models[name]!;

/** What stands on drawn floors, as one sees it from up there. */
export const tileThings: Record<string, (place: Place) => void> = {
  basket,
  beans: known('sack'),
  board: facing(known('board'), Math.PI / 2),
  booth: facing(booth, Math.PI / 2),
  chair: facing(chair, Math.PI / 2),
  cup: known('cup'),
  door: facing(known('door-yellow'), Math.PI / 2),
  doorframe: facing(doorframe, Math.PI / 2),
  easel: facing(easel, Math.PI / 2 + 0.3),
  lantern: known('lantern'),
  lavender,
  'mango-tree': fruitTree('#5d9a45', '#f5b32e', 2.9),
  newspaper: facing(newspaper, Math.PI / 2),
  'orange-tree': fruitTree('#6fae4a', '#ff8f2a', 2.2),
  'palm-tall': (place) => palm(place, 3.6, 1.5, 0.9),
  pitanga,
  postcard: facing(known('postcard'), Math.PI / 2 + 0.5),
  radio: facing(known('radio'), Math.PI / 2 + 0.3),
  stones,
  sunflower: facing(sunflower, Math.PI / 2 + 0.5),
  umbrella: known('umbrella'),
};
