/*
 * Each exported function builds one furnishing by putting coloured solids into the given Place,
 * around the frame that is current when it is called, with z up and sizes in metres. Sub-pieces
 * are set with `place.at`, which runs its callback at once, so random numbers drawn inside
 * callbacks keep their written order. Pieces that vary make their own generator from a seed, so an
 * added or dropped draw changes what is drawn after it. The pendant also registers a lamp, and
 * `shelves` leaves the filling of its boards to a callback.
 */
import { BLADE, WOOD } from './finishes';
import type { Place } from './place';
import { between, pick, randomFrom } from './random';
import { ball, board, box, cushion, cylinder, lathe, prism, roundedRectangle, sheet, tube } from './shapes';
import { insideOut, moved, turned, type Point } from './solid';

/** A lamp on a cord; the origin is where it leaves the ceiling. */
export function pendant(place: Place, drop: number, color: string, wide = 0.24, power = 0.9): void {
  place.put(
    tube(
      [
        [0, 0, 0],
        [0, 0, -drop],
      ],
      0.006,
      4,
    ),
    '#2d2d2d',
    { casts: false },
  );
  // The origin moves to the shade's open rim. The shade rises to 0.95 of `wide` while the cord
  // ends at 0.9, so the cord reaches slightly into the closed top.
  place.at(0, 0, -drop - wide * 0.9, 0, () => {
    const shade = lathe(
      [
        [wide, 0],
        [wide * 0.96, wide * 0.25],
        [wide * 0.7, wide * 0.62],
        [wide * 0.26, wide * 0.85],
        [0.02, wide * 0.95],
      ],
      20,
    );
    place.put(shade, color, { fine: 1 });
    // The lining is the same shell turned inside out; it casts nothing because it lies right on
    // the outer shell.
    place.put(insideOut(shade), '#fff1d6', { glow: true, casts: false });
    place.put(moved(ball(wide * 0.34, 10), 0, 0, wide * 0.22), '#fffaf0', { glow: true, casts: false });
    place.lamp([0, 0, wide * 0.2], '#fff0dc', power, 0.05);
  });
}

export function barStool(place: Place, seat: string, metal = '#3a3f45'): void {
  for (let i = 0; i < 4; i++) {
    const angle = Math.PI / 4 + (i * Math.PI) / 2;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    place.put(
      tube(
        [
          [x * 0.22, y * 0.22, 0],
          [x * 0.13, y * 0.13, 0.7],
        ],
        0.012,
        5,
      ),
      metal,
    );
  }
  // Thirteen points for twelve steps: the last repeats the first and closes the foot ring. At
  // height 0.26 the slanted legs stand about 0.187 from the axis, so the radius of 0.185 meets
  // them; change the two together.
  const ring = Array.from({ length: 13 }, (_, i): Point => [
    Math.cos((i / 12) * Math.PI * 2) * 0.185,
    Math.sin((i / 12) * Math.PI * 2) * 0.185,
    0.26,
  ]);
  place.put(tube(ring, 0.009, 5), metal);
  place.put(moved(cushion(0.4, 0.4, 0.1, 3.4, 16), 0, 0, 0.74), seat, { fine: 0.3 });
}

/** A sofa for people facing −y; the seat is 0.43 high. */
export function sofa(place: Place, width: number, color: string, pillows: readonly string[] = []): void {
  const soft = { fine: 0.22 };
  for (const x of [-1, 1])
    for (const y of [-1, 1])
      place.at((x * (width - 0.24)) / 2, y * 0.34, 0, 0, () =>
        place.put(cylinder(0.022, 0.13, 8, 0, 0.03), '#8a6242'),
      );
  place.put(moved(cushion(width, 0.88, 0.26, 9, 28), 0, 0, 0.24), color, soft);
  // Seats are about 0.75 wide and there is at least one. A width of 2.2 gives 1.8 / 0.75 = 2.4, so
  // two seats of 1.78 / 2 = 0.89 each, the 0.42 being two arms of 0.2 and a little play.
  const seats = Math.max(1, Math.round((width - 0.4) / 0.75));
  const wide = (width - 0.42) / seats;
  for (let i = 0; i < seats; i++) {
    const x = (i + 0.5 - seats / 2) * wide;
    place.put(moved(cushion(wide - 0.01, 0.68, 0.2, 6, 24), x, -0.08, 0.4), color, {
      ...soft,
      // A numeric tone multiplies the base colour, so the seat cushions stand out slightly lighter
      // than the body.
      tone: () => 1.06,
    });
    place.put(moved(turned(cushion(wide - 0.02, 0.2, 0.46, 5, 24), -0.16), x, 0.24, 0.62), color, soft);
  }
  place.put(moved(cushion(width, 0.2, 0.62, 8, 24), 0, 0.37, 0.44), color, soft);
  for (const side of [-1, 1])
    place.put(moved(cushion(0.2, 0.86, 0.42, 7, 24), side * (width / 2 - 0.1), 0, 0.42), color, soft);
  // Pillows alternate left and right, and each further pair moves 0.34 inwards. On a width of 2.2
  // the first four land at −0.68, 0.68, −0.34 and 0.34.
  pillows.forEach((pillow, i) => {
    const side = i % 2 === 0 ? -1 : 1;
    const x = side * (width / 2 - 0.42 - Math.floor(i / 2) * 0.34);
    place.put(
      moved(turned(cushion(0.42, 0.15, 0.4, 3.2, 18), -0.35, side * 0.18), x, 0.06, 0.66),
      pillow,
      soft,
    );
  });
}

export function roundTable(place: Place, radius: number, height: number, top: string, leg = '#3a3f45'): void {
  // The profile lists distance from the axis and height, from the floor up. The stem stops 0.04
  // short of `height`, which the top then fills.
  place.put(
    lathe(
      [
        [0, 0],
        [radius * 0.55, 0],
        [radius * 0.55, 0.02],
        [0.03, 0.04],
        [0.025, height - 0.04],
        [0, height - 0.04],
      ],
      20,
    ),
    leg,
    { fine: 0.4 },
  );
  place.at(0, 0, height - 0.04, 0, () =>
    place.put(cylinder(radius, 0.04, 32, 0.012), top, { finish: WOOD, fine: 0.22 }),
  );
}

/** A plant of arching blades in a pot. */
export function pottedPlant(
  place: Place,
  height: number,
  potColor: string,
  leaf: string,
  seed: number,
): void {
  const random = randomFrom(seed);
  // The pot takes 30% of the height but at most 0.5: a plant of 1 gets 0.3, one of 2 gets 0.5.
  const potHeight = Math.min(0.5, height * 0.3);
  const wide = potHeight * 0.52;
  // The profile climbs the outside, crosses the rim and comes back to the axis at 86% of the pot's
  // height, which closes the pot with a flat surface. The blades start just below it.
  place.put(
    lathe(
      [
        [0, 0],
        [wide * 0.72, 0],
        [wide, potHeight - 0.02],
        [wide, potHeight],
        [wide * 0.88, potHeight],
        [wide * 0.86, potHeight * 0.86],
        [0, potHeight * 0.86],
      ],
      20,
    ),
    potColor,
    { fine: 0.3 },
  );
  const blades = 16;
  for (let i = 0; i < blades; i++) {
    // Steps of 2.4 radians, close to the golden angle, keep blades from lining up above each
    // other.
    const angle = i * 2.4 + random() * 0.5;
    // Later blades get a smaller value, down to about half for the last, so they stand more
    // upright while the early ones spread.
    const steep = between(random, 0.25, 1) * (1 - (i / blades) * 0.55);
    const long = (height - potHeight) * between(random, 0.8, 1.08);
    place.at(0, 0, potHeight * 0.85, angle, () =>
      place.put(blade(long, steep, between(random, 0.1, 0.15) * (0.6 + height * 0.35)), leaf, {
        finish: BLADE,
        thin: true,
        fine: 0.5,
        tone: ({ z }) => 0.66 + 0.42 * Math.min(1, z / long),
      }),
    );
  }
}

/**
 * One arching blade, with v running from root to tip and u across. A larger `steep` carries it
 * further out and lowers the tip: at 1 the tip lies 0.87 of `long` out and 0.58 up, at 0.25 about
 * 0.31 out and 0.9 up.
 */
function blade(long: number, steep: number, wide: number) {
  return sheet(2, 7, (u, v): Point => {
    const out = long * (0.12 + 0.75 * steep) * v ** 1.3;
    const up = long * (v - 0.42 * steep * v ** 2.6);
    // The 0.07 keeps some width at the root, and the width falls to nothing at the tip. The cap at
    // 1 matters because a negative sine raised to 0.8 would give NaN.
    const half = wide * Math.sin(Math.min(1, v * 0.93 + 0.07) * Math.PI) ** 0.8;
    // Both edges rise by a quarter of the half width, which folds the blade along its middle.
    const fold = Math.abs(u - 0.5) * half * 0.5;
    return [out, (u - 0.5) * 2 * half, up + fold];
  });
}

/** Open shelves on a wall (facing −y) filled by `fill`, called with each board's height and usable width. */
export function shelves(
  place: Place,
  width: number,
  heights: readonly number[],
  depth: number,
  color: string,
  fill: (z: number, width: number, row: number) => void,
): void {
  // Each board hangs 0.035 below its `z`, so `z` is the surface things stand on.
  heights.forEach((z, row) => {
    place.at(0, -depth / 2, z - 0.035, 0, () =>
      place.put(box(width, depth, 0.035, 0.006), color, { finish: WOOD, fine: 0.35 }),
    );
    // The frame for `fill` is centred in the shelf's depth but stays at height 0, so the callback
    // has to add `z` itself.
    place.at(0, -depth / 2, 0, 0, () => fill(z, width - 0.1, row));
  });
}

const BOOKS = ['#d9664f', '#efe3cc', '#3f7f86', '#e3b04b', '#7d9a6c', '#34506b', '#c98d6e', '#f5efe2'];

export function books(place: Place, z: number, from: number, to: number, seed: number): void {
  const random = randomFrom(seed);
  let x = from;
  // A book is at most 0.05 thick, so stopping at that distance keeps the last one from passing
  // `to`. A shorter span stays empty.
  while (x < to - 0.05) {
    const thick = between(random, 0.022, 0.05);
    const tall = between(random, 0.19, 0.28);
    place.at(x + thick / 2, between(random, -0.01, 0.01), z, 0, () =>
      place.put(box(thick - 0.002, 0.17, tall, 0), pick(random, BOOKS), { fine: 1 }),
    );
    x += thick;
    // About one book in seventeen is followed by a gap.
    if (random() < 0.06) x += 0.08;
  }
}

export function bottle(place: Place, color: string, tall = 0.28): void {
  place.put(
    lathe(
      [
        [0, 0],
        [0.036, 0],
        [0.038, tall * 0.58],
        [0.013, tall * 0.74],
        [0.013, tall],
        [0, tall],
      ],
      9,
    ),
    color,
    { fine: 1 },
  );
}

export function cup(place: Place, color: string): void {
  place.put(
    lathe(
      [
        [0, 0],
        [0.026, 0],
        [0.042, 0.07],
        [0.038, 0.07],
        [0.03, 0.04],
        [0, 0.035],
      ],
      10,
    ),
    color,
    { fine: 1 },
  );
}

/** A framed picture of flat shapes on a wall facing −y; `z` 0 is its lower edge. */
export function pictureFrame(
  place: Place,
  width: number,
  height: number,
  seed: number,
  frame = '#f7f3ea',
): void {
  const random = randomFrom(seed);
  place.at(0, -0.02, 0, 0, () => place.put(box(width, 0.035, height, 0.006), frame, { fine: 0.6 }));
  const tones = ['#e7795b', '#f2b04a', '#2f7f83', '#f4e7cf', '#25465a', '#9dbf9e'];
  // The shift rotates the palette. Background and shapes use offsets 3, 0, 2 and 4, which stay
  // different modulo 6, so no shape vanishes into the background or repeats another's tone.
  const shift = Math.floor(random() * tones.length);
  place.at(0, -0.042, height * 0.08, 0, () =>
    place.put(box(width * 0.86, 0.01, height * 0.84, 0), tones[(3 + shift) % 6] as string, { fine: 0.6 }),
  );
  for (let i = 0; i < 3; i++) {
    const size = between(random, 0.16, 0.3) * Math.min(width, height);
    // The middle shape gets small corners and looks square; the other two have a corner radius of
    // almost half their side and look round.
    const round = prism(roundedRectangle(size * 2, size * 2, size * (i === 1 ? 0.1 : 0.999), 5), 0.004);
    const x = between(random, -0.2, 0.2) * width;
    const z = height * between(random, 0.32, 0.68);
    // Each shape sits 0.003 further out than the one before, so overlapping faces do not share a
    // plane.
    place.at(x, -0.048 - i * 0.003, z, 0, () =>
      place.put(turned(round, Math.PI / 2), tones[(i * 2 + shift) % 6] as string, { fine: 0.6 }),
    );
  }
}

/** A thick carpet with bands of colour. */
export function rug(
  place: Place,
  width: number,
  depth: number,
  colors: readonly string[],
  round = false,
): void {
  const outline = roundedRectangle(
    width,
    depth,
    round ? Math.min(width, depth) / 2 - 0.001 : 0.06,
    round ? 12 : 3,
  );
  // Colours run from the border inwards, each layer 0.003 higher than the last so that it shows.
  // Taking the same length off width and depth keeps the bands even: on a 2 by 3 rug with four
  // colours the second layer measures 1.6 by 2.6.
  colors.forEach((color, i) => {
    const shrink = 1 - (i / colors.length) * 0.8;
    const size = Math.min(width, depth) * (1 - shrink);
    const inner = outline.map(([x, y]): [number, number] => [
      x * ((width - size) / width),
      y * ((depth - size) / depth),
    ]);
    place.put(moved(prism(inner, 0.004 + 0.003 * i), 0, 0, 0.006), color, { fine: 0.22, casts: false });
  });
}

/** A window as one sees it from inside, with so many upright bars. */
export function windowInside(place: Place, width: number, height: number, frame: string, bars = 1): void {
  place.put(box(width + 0.16, 0.06, height + 0.16, 0.01), frame, { fine: 0.8 });
  place.at(0, -0.035, 0.08, 0, () =>
    place.put(board(width, height), '#ffffff', {
      glow: true,
      casts: false,
      fine: 0.3,
      // A string tone replaces the base colour, giving sky above 40% of the height and green
      // below.
      tone: ({ z }) => (z > height * 0.4 ? '#bfe4f5' : '#a9d48a'),
    }),
  );
  // Bars divide the width evenly: one stands in the middle, two stand a sixth of the width either
  // side of it, and 0 leaves the pane undivided.
  for (let bar = 1; bar <= bars; bar++)
    place.at((bar / (bars + 1) - 0.5) * width, -0.06, 0.08, 0, () =>
      place.put(box(0.05, 0.03, height, 0), frame, { fine: 0.8 }),
    );
  place.at(0, -0.06, 0.08 + height * 0.6, 0, () =>
    place.put(box(width, 0.03, 0.05, 0), frame, { fine: 0.8 }),
  );
}
