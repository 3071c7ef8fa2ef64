/*
 * Provides the open-air screen, the bicycles and the strung lights, all drawn around the current
 * origin. Larger parts are boxes and lathes, thin ones are tubes along lists of points. The screen
 * and the poles block their own footprint, whereas a bicycle does not, so its caller has to do
 * that.
 */
import { WOOD } from '../kit/finishes';
import type { Place } from '../kit/place';
import { bush, pot } from '../kit/plants';
import { box, lathe, tube } from '../kit/shapes';
import { type Point } from '../kit/solid';
import { lightString } from '../kit/street';

const CORAL = '#e2674e';

/** A large outdoor screen on a low wooden deck; the picture faces −y. */
export function openAirScreen(place: Place, width: number, height: number): void {
  place.at(0, 0.1, 0, 0, () =>
    place.put(box(width + 1.6, 1.3, 0.16, 0.02), '#c99a68', { finish: WOOD, fine: 0.3 }),
  );
  place.block(width + 1.6, 1.5);
  for (const side of [-1, 1]) {
    place.at(side * (width / 2 + 0.2), 0.1, 0.16, 0, () =>
      place.put(box(0.16, 0.16, height + 1.35, 0.02), '#39414a', { fine: 0.6 }),
    );
    place.at(side * (width / 2 + 0.55), -0.05, 0.16, 0, () => {
      pot(place, 0.26, 0.42, CORAL);
      place.at(0, 0, 0.34, 0, () => bush(place, 0.3, 0.6, '#7fae4c', 60 + side));
    });
  }
  // The frame exceeds the picture by 0.24 and the picture is raised by 0.12, which leaves an even
  // border. index.ts relies on these offsets for the height of its screen entry.
  place.at(0, 0.1, 1.0, 0, () => {
    place.put(box(width + 0.24, 0.14, height + 0.24, 0.03), '#20262c', { fine: 0.6 });
    // Brightness grows from 0.55 at the bottom to 1 at the top and fades slightly to the sides.
    // Neither factor exceeds 1, so the colour is only ever darkened.
    const glow = ({ x, z }: { x: number; z: number }) =>
      (0.55 + 0.45 * (z / height)) * (0.9 + 0.1 * Math.cos(x));
    place.at(0, -0.075, 0.12, 0, () =>
      place.put(box(width, 0.01, height, 0), '#2b5f74', { glow: true, fine: 0.6, tone: glow }),
    );
  });
}

export function bicycle(place: Place, color: string): void {
  const wheel = (x: number) => {
    // The 25 points divide the circle by 24, so the last falls on the first and closes the tyre.
    const ring = Array.from({ length: 25 }, (_, i): Point => [
      x + Math.cos((i / 24) * Math.PI * 2) * 0.33,
      0,
      0.34 + Math.sin((i / 24) * Math.PI * 2) * 0.33,
    ]);
    place.put(tube(ring, 0.016, 5), '#34383c');
    // Each tube crosses the whole wheel, so six angles over half a turn give twelve spokes; a full
    // turn would draw each one twice.
    for (let i = 0; i < 6; i++) {
      const angle = (i / 6) * Math.PI;
      const [dx, dz] = [Math.cos(angle) * 0.32, Math.sin(angle) * 0.32];
      place.put(
        tube(
          [
            [x - dx, 0, 0.34 - dz],
            [x + dx, 0, 0.34 + dz],
          ],
          0.003,
          3,
        ),
        '#c9ced2',
        { casts: false },
      );
    }
  };
  wheel(-0.52);
  wheel(0.52);
  const bar = (from: Point, to: Point, thick = 0.016) => place.put(tube([from, to], thick, 6), color);
  // The front and back points must stay at the wheels' centres, x ±0.52 and z 0.34, or the frame
  // would miss the hubs.
  const [crank, saddle, head, front, back]: Point[] = [
    [-0.05, 0, 0.3],
    [-0.18, 0, 0.82],
    [0.36, 0, 0.86],
    [0.52, 0, 0.34],
    [-0.52, 0, 0.34],
  ] as [Point, Point, Point, Point, Point];
  // Narrows the types only: indexing a Point array may yield undefined for the checker, but all
  // five points are given above.
  if (!crank || !saddle || !head || !front || !back) return;
  bar(crank, saddle);
  bar(crank, head);
  bar([-0.16, 0, 0.74], head);
  bar(head, front);
  bar(back, crank, 0.011);
  bar(back, saddle, 0.011);
  place.put(
    tube(
      [
        [0.32, -0.26, 1.0],
        [0.36, -0.2, 1.02],
        [0.34, 0, 0.98],
        [0.36, 0.2, 1.02],
        [0.32, 0.26, 1.0],
      ],
      0.013,
      6,
    ),
    '#34383c',
  );
  bar(head, [0.34, 0, 0.99]);
  place.at(-0.2, 0, 0.84, 0, () => place.put(box(0.26, 0.14, 0.05, 0.02), '#7a4a30'));
  place.at(0.55, 0, 0.72, 0, () => place.put(box(0.26, 0.34, 0.2, 0.02), '#d9b17c'));
}

/** Tall poles with slack lines of bulbs from one to the next. */
export function lightPoles(
  place: Place,
  poles: readonly (readonly [number, number])[],
  height: number,
): void {
  for (const [x, y] of poles) {
    place.at(x, y, 0, 0, () => {
      place.block(0.25, 0.25);
      place.put(
        lathe(
          [
            [0, 0],
            [0.11, 0],
            [0.11, 0.04],
            [0.03, 0.1],
            [0.022, height],
            [0, height + 0.04],
          ],
          10,
        ),
        '#39414a',
        { fine: 0.8 },
      );
    });
  }
  // Because slice(1) drops the first pole, index i in poles is the one before the current. A list
  // with one pole or none gives no line, and the last pole is not joined to the first.
  poles.slice(1).forEach(([x, y], i) => {
    const [fromX, fromY] = poles[i] as readonly [number, number];
    // The count follows the distance at 1.5 per unit: the terrace's first two poles are about 8.6
    // apart, which gives 13.
    lightString(
      place,
      [fromX, fromY, height],
      [x, y, height],
      Math.round(Math.hypot(x - fromX, y - fromY) * 1.5),
      0.7,
    );
  });
}
