/*
 * Draws the lantern, radio, pool, duck, lookout and smoke machine out of simple solids. Each
 * function gets a Place and adds coloured parts to it; nothing is returned and no state is kept
 * between calls. Measures are metres with z up, and at sets the origin and the turn for whatever
 * is put inside its callback. Parts that meet are often sunk a little into each other, so that no
 * gap shows.
 */
import type { Place } from '../../places/kit/place';
import { arc, ball, box, cylinder, lathe, sheet, tube } from '../../places/kit/shapes';
import type { Point } from '../../places/kit/solid';

const IRON = '#39414a';
const PLANK = '#c08a55';

/** A lamp on a post, two metres high. */
export function lantern(place: Place): void {
  // The profile is a list of radius and height. It starts and ends at radius 0, which closes the
  // post below and above.
  place.put(
    lathe(
      [
        [0, 0],
        [0.19, 0],
        [0.18, 0.05],
        [0.07, 0.1],
        [0.035, 0.2],
        [0.03, 1.62],
        [0.07, 1.66],
        [0.13, 1.7],
        [0, 1.7],
      ],
      16,
    ),
    IRON,
  );
  place.at(0, 0, 1.84, 0, () => place.put(ball(0.15, 18, 1.05), '#ffe9b8', { glow: true }));
  // The lid starts at 1.97 and is 0.03 thick, which gives the full two metres.
  place.at(0, 0, 1.97, 0, () => place.put(cylinder(0.17, 0.03, 16, 0.008, 0.04), IRON));
}

/** A round-shouldered radio on a little table, seen from −y. */
export function radio(place: Place): void {
  // The legs reach 0.62 while the board begins at 0.6, so their ends are hidden in the wood.
  for (const x of [-0.24, 0.24])
    for (const y of [-0.13, 0.13])
      place.at(x, y, 0, 0, () => place.put(cylinder(0.018, 0.62, 8, 0.004), '#7d4a26'));
  place.at(0, 0, 0.6, 0, () => place.put(box(0.62, 0.38, 0.035, 0.012), '#a5653c'));
  place.at(0, 0, 0.635, 0, () => place.put(box(0.5, 0.22, 0.3, 0.05), '#c4573f'));
  // The body's front is at y −0.11. This plate reaches to −0.118 and the slats on it to −0.125, so
  // no two faces share a plane and flicker.
  place.at(-0.1, -0.113, 0.67, 0, () => place.put(box(0.26, 0.01, 0.22, 0.01), '#f3e6cf'));
  for (let line = 0; line < 6; line++)
    place.at(-0.1, -0.121, 0.69 + line * 0.034, 0, () => place.put(box(0.22, 0.008, 0.01, 0.002), '#a8876a'));
  place.at(0.15, -0.113, 0.79, 0, () => place.put(box(0.12, 0.01, 0.08, 0.01), '#ffe3a8', { glow: true }));
  for (const x of [0.115, 0.185])
    place.put(
      tube(
        [
          [x, -0.11, 0.71],
          [x, -0.145, 0.71],
        ],
        0.022,
        12,
      ),
      '#f3e6cf',
    );
  place.put(
    tube(
      [
        [0.2, 0.06, 0.92],
        [0.34, 0.06, 1.28],
      ],
      0.005,
      5,
    ),
    '#9aa3ab',
  );
}

/** A square pool with a stone rim. The water comes by itself. */
export function basin(place: Place): void {
  // Each side is moved out by (2.8 + 0.32) / 2 = 1.56, which puts its inner face at 1.4, just half
  // the inner width. The outer at turns about the middle of the pool, the inner one then moves
  // along the turned axis; swapped, the sides would not form a square.
  const [inner, rim, height] = [2.8, 0.32, 0.46];
  // A little wider than the pool, so that its edge disappears under the rim.
  place.put(box(inner + 0.1, inner + 0.1, 0.05, 0), '#5f8f96', { glow: true });
  for (let side = 0; side < 4; side++)
    place.at(0, 0, 0, (side * Math.PI) / 2, () =>
      place.at(0, (inner + rim) / 2, 0, 0, () => {
        place.put(box(inner + 2 * rim, rim, height - 0.07, 0.01), '#e2d6c0');
        place.at(0, 0, height - 0.07, 0, () =>
          place.put(box(inner + 2 * rim + 0.08, rim + 0.08, 0.07, 0.025), '#f0e6d2'),
        );
      }),
    );
}

/** For the bath. Swims towards −y. */
export function duck(place: Place): void {
  place.at(0, 0, 0.09, 0, () => place.put(ball(0.13, 16, 0.72), '#ffd23f'));
  place.at(0, 0.13, 0.14, 0, () => place.put(ball(0.05, 10, 0.8), '#ffd23f'));
  place.at(0, -0.07, 0.23, 0, () => place.put(ball(0.08, 14), '#ffd23f'));
  place.at(0, -0.155, 0.215, 0, () => place.put(ball(0.032, 10, 0.5), '#f08a24'));
  for (const x of [-0.035, 0.035]) place.at(x, -0.135, 0.25, 0, () => place.put(ball(0.012, 8), '#2b2440'));
}

/** A lookout of planks, 1.6 metres up, and the ramp to it from −y. */
export function deck(place: Place): void {
  // The ramp climbs 1.6 over a run of 4.4, about 20 degrees. Its foot is at y −1.2 − 4.4 = −5.6.
  const [width, depth, height, ramp] = [3.2, 2.4, 1.6, 4.4];
  const foot = -depth / 2 - ramp;
  // Eight planks share the depth of 2.4: 0.3 for each, of which 0.015 stays open as a gap. Their
  // upper faces lie at 1.6, level with the end of the ramp.
  for (let i = 0; i < 8; i++)
    place.at(0, -depth / 2 + (i + 0.5) * (depth / 8), height - 0.06, 0, () =>
      place.put(box(width, depth / 8 - 0.015, 0.06, 0.006), PLANK, { tone: () => 0.92 + (i % 3) * 0.06 }),
    );
  for (const x of [-1, 1])
    for (const y of [-1, 1])
      place.at(x * (width / 2 - 0.1), y * (depth / 2 - 0.1), 0, 0, () =>
        place.put(box(0.13, 0.13, height - 0.05, 0.01), '#7d5534'),
      );
  const slope = (u: number, v: number): Point => [(u - 0.5) * 1.3, foot + v * ramp, v * height];
  // Twelve steps along the slope, because the tone is worked out at the corners of the sheet and
  // needs enough of them to make stripes.
  place.put(sheet(1, 12, slope), PLANK, {
    thin: true,
    tone: ({ y }) => 0.86 + 0.14 * Math.abs(Math.sin(y * 9)),
  });
  // Takes the line of the handrail and sets a post of one metre below each point, so points have
  // to lie a metre above the ground there.
  const rail = (points: readonly Point[]) => {
    place.put(tube([...points], 0.028, 8), '#8d6240');
    for (const [x, y, z] of points)
      place.put(
        tube(
          [
            [x, y, z - 1],
            [x, y, z],
          ],
          0.022,
          6,
        ),
        '#8d6240',
      );
  };
  const [side, back, front, top] = [width / 2 - 0.05, depth / 2 - 0.05, -depth / 2 + 0.05, height + 1];
  // Begins and ends beside the ramp: the opening from −0.68 to 0.68 leaves room for its width of
  // 1.3.
  rail([
    [-0.68, front, top],
    [-side, front, top],
    [-side, 0, top],
    [-side, back, top],
    [0, back, top],
    [side, back, top],
    [side, 0, top],
    [side, front, top],
    [0.68, front, top],
  ]);
  // Halfway up, the ramp is 0.8 high and the rail 1.8, so the posts meet the slope.
  for (const x of [-0.66, 0.66])
    rail([
      [x, foot, 1],
      [x, foot + ramp / 2, 1 + height / 2],
      [x, front, top],
    ]);
}

/** A box with a nozzle towards −y and two blinking eyes. */
export function smokeMachine(place: Place): void {
  place.at(0, 0, 0.03, 0, () => place.put(box(0.34, 0.46, 0.2, 0.03), '#343b45'));
  place.put(
    tube(
      [
        [0, -0.22, 0.13],
        [0, -0.3, 0.14],
      ],
      0.045,
      12,
    ),
    '#9aa3ab',
  );
  for (const x of [-0.09, 0.09])
    place.at(x, -0.232, 0.19, 0, () => place.put(ball(0.014, 8), '#7cf29a', { glow: true }));
  // The ends of the handle are at 0.22, a centimetre inside the box, whose top is at 0.23.
  place.put(
    tube(
      arc(0.13, 0, Math.PI, 10).map(([x, z]): Point => [x, 0.02, 0.22 + z * 0.8]),
      0.012,
      6,
    ),
    '#9aa3ab',
  );
}
