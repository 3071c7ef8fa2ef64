import type { Place } from '../../places/kit/place';
import { ball, box, cylinder, lathe, tube } from '../../places/kit/shapes';

const IRON = '#39414a';
const PINE = '#d9a866';
const CEDAR = '#b5713f';

/** A lever's handle, upright over the axle on which it turns. */
export function lever(place: Place): void {
  place.put(
    tube(
      [
        [0, 0, 0],
        [0, 0, 0.46],
      ],
      0.02,
      10,
    ),
    IRON,
  );
  place.at(0, 0, 0.5, 0, () => place.put(ball(0.06, 16), '#d8432f'));
}

/** What a lever stands in: a cast box with a slot, its axle on top. */
export function leverBox(place: Place): void {
  place.put(box(0.5, 0.3, 0.06, 0.02), '#4c5560');
  place.at(0, 0, 0.06, 0, () => place.put(box(0.42, 0.2, 0.74, 0.03), '#2f8f83'));
  for (const y of [-0.06, 0.06]) place.at(0, y, 0.8, 0, () => place.put(box(0.34, 0.03, 0.08, 0.01), IRON));
}

/** Leans on nothing: two rails and five rungs, up to a platform of 1.5 m. */
export function ladder(place: Place): void {
  for (const x of [-0.24, 0.24]) place.at(x, 0, 0, 0, () => place.put(box(0.05, 0.07, 2, 0.01), PINE));
  for (let rung = 1; rung <= 5; rung += 1)
    place.at(0, 0, rung * 0.29, 0, () => place.put(box(0.46, 0.045, 0.04, 0.008), CEDAR));
}

/** A loft on four posts, 1.5 m up, with a rail on three sides. Its open side looks to −y. */
export function loft(place: Place): void {
  const [width, depth, height] = [3, 2.2, 1.5];
  for (const x of [-1, 1])
    for (const y of [-1, 1])
      place.at((x * (width - 0.12)) / 2, (y * (depth - 0.12)) / 2, 0, 0, () =>
        place.put(box(0.12, 0.12, height - 0.08, 0.015), CEDAR),
      );
  for (let plank = 0; plank < 11; plank += 1)
    place.at(0, -depth / 2 + 0.1 + plank * 0.2, height - 0.08, 0, () =>
      place.put(box(width, 0.19, 0.08, 0.008), plank % 2 ? PINE : '#cf9b58'),
    );
  const rail = (x: number, y: number, long: number, deep: number) => {
    for (const up of [0.45, 0.9])
      place.at(x, y, height + up, 0, () => place.put(box(long, deep, 0.05, 0.01), CEDAR));
  };
  rail(0, depth / 2 - 0.04, width, 0.05);
  rail(-width / 2 + 0.04, 0, 0.05, depth);
  rail(width / 2 - 0.04, 0, 0.05, depth);
  for (const [x, y] of [
    [-1, -1],
    [1, -1],
    [-1, 1],
    [1, 1],
  ] as const)
    place.at((x * (width - 0.08)) / 2, (y * (depth - 0.08)) / 2, height, 0, () =>
      place.put(box(0.07, 0.07, 0.95, 0.01), CEDAR),
    );
}

/** A round table to put things on. */
export function sideTable(place: Place): void {
  place.put(cylinder(0.24, 0.03, 24, 0.008), IRON);
  place.at(0, 0, 0.03, 0, () => place.put(cylinder(0.03, 0.68, 12, 0.002), IRON));
  place.at(0, 0, 0.71, 0, () => place.put(cylinder(0.42, 0.035, 32, 0.01), PINE));
}

/** A tray with a low rim. */
export function tray(place: Place): void {
  place.put(
    lathe(
      [
        [0.001, 0],
        [0.19, 0],
        [0.21, 0.03],
        [0.2, 0.03],
        [0.18, 0.012],
        [0.001, 0.012],
      ],
      28,
    ),
    '#e9ad45',
  );
}

/** A cap with its peak to −y. Its rim lies on the head. */
export function cap(place: Place, crown: string, peak: string): void {
  place.put(
    lathe(
      [
        [0.125, 0],
        [0.128, 0.05],
        [0.1, 0.11],
        [0.05, 0.135],
        [0.001, 0.14],
      ],
      24,
    ),
    crown,
  );
  place.at(0, -0.13, 0, 0, () => place.put(box(0.19, 0.14, 0.015, 0.007), peak));
}

/** A hammer, upright in the hand that holds its middle. */
export function hammer(place: Place): void {
  place.at(0, 0, -0.14, 0, () => place.put(cylinder(0.016, 0.32, 12, 0.003), PINE));
  place.at(0, 0, 0.16, 0, () => place.put(box(0.05, 0.15, 0.055, 0.008), IRON));
}

/** A pole with a yard at 2.5 m, from which a banner hangs. */
export function pole(place: Place): void {
  place.put(cylinder(0.2, 0.05, 24, 0.01), IRON);
  place.at(0, 0, 0.05, 0, () => place.put(cylinder(0.025, 2.55, 12, 0.002), '#c9ced6'));
  place.at(0, 0, 2.49, 0, () => place.put(box(1.12, 0.03, 0.03, 0.008), '#c9ced6'));
  place.at(0, 0, 2.62, 0, () => place.put(ball(0.045, 14), '#e8c15a'));
}

/** A pole with pegs for what people take off. */
export function rack(place: Place): void {
  place.put(cylinder(0.2, 0.04, 24, 0.01), CEDAR);
  place.at(0, 0, 0.04, 0, () => place.put(cylinder(0.025, 1.62, 12, 0.004), CEDAR));
  place.at(0, 0, 1.68, 0, () => place.put(ball(0.04, 14), PINE));
  for (let peg = 0; peg < 4; peg += 1)
    place.at(0, 0, peg % 2 ? 1.5 : 1.36, (peg * Math.PI) / 2, () =>
      place.put(
        tube(
          [
            [0, 0, 0],
            [0, -0.13, 0.03],
            [0, -0.16, 0.09],
          ],
          0.012,
          8,
        ),
        PINE,
      ),
    );
}

/** A forked branch with a rubber band. The hand holds its stem; it shoots to −y. */
export function slingshot(place: Place): void {
  place.at(0, 0, -0.1, 0, () => place.put(cylinder(0.014, 0.13, 10, 0.004), CEDAR));
  for (const side of [-1, 1])
    place.put(
      tube(
        [
          [0, 0, 0.02],
          [side * 0.045, 0, 0.06],
          [side * 0.055, 0, 0.14],
        ],
        0.011,
        8,
      ),
      CEDAR,
    );
  place.put(
    tube(
      [
        [-0.055, 0, 0.13],
        [0, 0.07, 0.12],
        [0.055, 0, 0.13],
      ],
      0.004,
      6,
    ),
    '#d8432f',
  );
}

/** A balloon on its string, which is tied to the place itself. */
export function balloon(place: Place, colour: string): void {
  place.put(
    tube(
      [
        [0, 0, 0],
        [0.02, 0, 0.3],
        [0, 0, 0.6],
      ],
      0.003,
      5,
    ),
    '#f4efe4',
  );
  place.at(0, 0, 0.6, 0, () => place.put(cylinder(0.02, 0.03, 10, 0.002, 0.006), colour));
  place.at(0, 0, 0.8, 0, () => place.put(ball(0.16, 20, 1.18), colour));
}
