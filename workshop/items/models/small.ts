/*
 * Builds small props from curves, sheets and hand-placed triangles. Each function stands alone and
 * draws into the place it is given, without random numbers, so the same call gives the same shape.
 * Where flat layers lie on one another, as on the card and the guitar, small offsets outwards keep
 * them apart, and their order decides what is seen.
 */
import type { Place } from '../../places/kit/place';
import { arc, ball, box, lathe, prism, sheet, tube } from '../../places/kit/shapes';
import type { Point } from '../../places/kit/solid';

/**
 * The fruit is squashed to a half height of 0.06 × 0.82, about 0.049, so with its middle at 0.05
 * it rests on the ground.
 */
export function tomato(place: Place): void {
  place.at(0, 0, 0.05, 0, () => place.put(ball(0.06, 16, 0.82), '#d63a2a'));
  for (let i = 0; i < 5; i++) {
    const angle = (i / 5) * Math.PI * 2;
    place.put(
      tube(
        [
          [0, 0, 0.1],
          [Math.cos(angle) * 0.03, Math.sin(angle) * 0.03, 0.099],
          [Math.cos(angle) * 0.045, Math.sin(angle) * 0.045, 0.09],
        ],
        (along) => 0.007 * (1 - along * 0.8),
        5,
      ),
      '#5d8f3a',
    );
  }
}

/** An open sack of coffee. */
export function sack(place: Place): void {
  place.put(
    lathe(
      [
        [0, 0],
        [0.2, 0],
        [0.24, 0.08],
        [0.23, 0.26],
        [0.19, 0.36],
        [0.22, 0.42],
        [0.2, 0.43],
        [0.17, 0.36],
        [0, 0.34],
      ],
      20,
    ),
    '#cfae7c',
    {
      // Nine whole waves go round, so the folds meet without a seam where atan2 jumps from π to
      // −π; the part with z slants them.
      tone: ({ x, y, z }) => 0.92 + 0.08 * Math.sin(Math.atan2(y, x) * 9 + z * 20),
    },
  );
  for (let i = 0; i < 34; i++) {
    // The square root spreads the beans evenly over the area: the last one reaches 0.149, inside
    // the neck of 0.17.
    const [angle, reach] = [i * 2.39996, 0.026 * Math.sqrt(i)];
    place.at(Math.cos(angle) * reach, Math.sin(angle) * reach, 0.355, angle, () =>
      place.put(ball(0.022, 7, 0.6), '#5a3320', { tone: () => 0.85 + (i % 3) * 0.12 }),
    );
  }
}

/** A drawn card that leans back a little, seen from −y. */
export function postcard(place: Place): void {
  // A positive lift moves towards −y, the picture side; a negative one moves to the back.
  const at = (u: number, v: number, lift = 0): Point => [(u - 0.5) * 0.34, v * 0.05 - lift, v * 0.235];
  const patch = (u0: number, v0: number, u1: number, v1: number, color: string, lift: number) =>
    place.put(
      sheet(1, 1, (u, v) => at(u0 + (u1 - u0) * u, v0 + (v1 - v0) * v, lift)),
      color,
      { thin: true },
    );
  patch(0, 0, 1, 1, '#fffaf0', 0);
  patch(0.04, 0.06, 0.96, 0.94, '#a7d8e8', 0.002);
  patch(0.04, 0.06, 0.96, 0.36, '#e9c98f', 0.003);
  patch(0.12, 0.3, 0.34, 0.72, '#e58a5c', 0.004);
  patch(0.38, 0.3, 0.58, 0.84, '#f3d58f', 0.004);
  patch(0.62, 0.3, 0.86, 0.64, '#8fb996', 0.004);
  patch(0.42, 0.16, 0.6, 0.26, '#4f8a8b', 0.005);
  // Behind: a stamp, an address and a line to somebody.
  patch(0, 0, 1, 1, '#fff3dc', -0.002);
  // From behind, u runs from right to left, so a low u puts the stamp at the upper right.
  patch(0.08, 0.6, 0.24, 0.9, '#e2674e', -0.003);
  for (const line of [0.18, 0.32, 0.46]) patch(0.08, line, 0.44, line + 0.025, '#8b8378', -0.003);
  for (const line of [0.2, 0.36, 0.52, 0.68]) patch(0.54, line, 0.92, line + 0.025, '#5b6b9a', -0.003);
}

/** A guitar standing on its end, seen from −y. */
export function guitar(place: Place): void {
  const half: [number, number][] = [
    [0.02, 0.0],
    [0.12, 0.015],
    [0.19, 0.09],
    [0.195, 0.17],
    [0.155, 0.25],
    [0.125, 0.31],
    [0.135, 0.38],
    [0.14, 0.43],
    [0.1, 0.48],
    [0.03, 0.5],
  ];
  // The mirrored half is reversed so that the outline comes back down the left side; otherwise it
  // would jump to the foot and cross itself.
  const outline = [...half, ...half.map(([x, z]): [number, number] => [-x, z]).reverse()];
  const body = prism(outline, 0.09);
  // A quarter turn about x: (x, y, z) becomes (x, −z, y), so the thickness of 0.09 runs towards −y
  // and the front lies at −0.09.
  const upright = {
    ...body,
    position: body.position.map((_, i) =>
      i % 3 === 1 ? -body.position[i + 1]! : i % 3 === 2 ? body.position[i - 1]! : body.position[i]!,
    ),
  };
  place.put(upright, '#c4793a', { tone: ({ y }) => (y < -0.085 ? 1.25 : 0.8) });
  const disc = (radius: number, y: number): Point[] =>
    arc(radius, 0, Math.PI * 2, 20).map(([x, z]): Point => [x, y, 0.315 + z]);
  // A fan around corner 0. The last triangle uses corners 20 and 21, so the disc needs 21 points,
  // the last lying on the first.
  place.put(
    {
      position: [[0, -0.0925, 0.315] as Point, ...disc(0.048, -0.0925)].flat(),
      index: Array.from({ length: 20 }, (_, i) => [0, i + 1, i + 2]).flat(),
    },
    '#3a2317',
    { thin: true },
  );
  place.at(0, -0.075, 0.42, 0, () => place.put(box(0.05, 0.03, 0.52, 0.006), '#4a2d1c'));
  place.at(0, -0.07, 0.94, 0, () => place.put(box(0.075, 0.022, 0.15, 0.01), '#7a4523'));
  place.at(0, -0.098, 0.14, 0, () => place.put(box(0.13, 0.014, 0.022, 0.004), '#3a2317'));
  for (let i = 0; i < 7; i++) {
    const x = (i - 3) * 0.0062;
    place.put(
      tube(
        [
          [x, -0.1, 0.15],
          [x, -0.094, 0.95],
        ],
        0.0012,
        3,
      ),
      '#f2ead8',
    );
    // Even numbers go left and odd ones right, with each pair at one height: four pegs on the
    // left, three on the right.
    place.at((i % 2 ? 1 : -1) * 0.045, -0.07, 0.965 + Math.floor(i / 2) * 0.035, 0, () =>
      place.put(ball(0.011, 7), '#f2ead8'),
    );
  }
}
