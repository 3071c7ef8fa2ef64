/*
 * Builds two party games as still models out of coloured solids and sheets. The wheel places its
 * fields, lamps and ring through one polar helper, so they share a centre and stay aligned when it
 * moves. The cup table has its heights written out from the floor, so a thicker top means lifting
 * the cups and the ball too.
 */
import type { Place } from '../../places/kit/place';
import { ball, box, cylinder, lathe, sheet, tube } from '../../places/kit/shapes';
import type { Point } from '../../places/kit/solid';

const WALNUT = '#6b4228';
const BRASS = '#e8b13c';

/** From the pointer on, against the clock, as the game shows them. */
const FIELDS = [
  ...['#3f297e', '#1d61ac', '#169ed8', '#209b6c', '#60b236', '#efe61f'],
  ...['#f7a416', '#e6471d', '#dc0936', '#e5177b', '#be107f', '#881f7e'],
];

/** A wheel of fortune on its stand, as high as a person. Seen from −y. */
export function partyWheel(place: Place): void {
  const [radius, height] = [0.66, 1.22];
  for (const side of [-1, 1]) {
    place.put(
      tube(
        [
          [side * 0.42, 0.22, 0.03],
          [side * 0.06, 0.1, height + 0.1],
        ],
        0.032,
        10,
      ),
      WALNUT,
    );
    place.at(side * 0.42, 0.12, 0, 0, () => place.put(box(0.09, 0.5, 0.07, 0.02), WALNUT));
  }
  // Angle 0 points to +x and grows towards +z, which from −y is against the clock.
  const onDisc = (angle: number, far: number, y: number): Point => [
    Math.cos(angle) * far,
    y,
    height + Math.sin(angle) * far,
  ];
  const step = (2 * Math.PI) / FIELDS.length;
  FIELDS.forEach((color, i) => {
    // The first field is centred on π, on the pointer's side; twelve fields give steps of 30
    // degrees, so it spans 165 to 195.
    const middle = Math.PI + i * step;
    const field = (u: number, v: number) => onDisc(middle + (u - 0.5) * step, radius * v, 0);
    place.put(sheet(4, 1, field), color, { thin: true });
    const lamp = onDisc(middle + step / 2, radius + 0.045, -0.045);
    place.at(...lamp, 0, () => place.put(ball(0.022, 6), '#fff3c4', { glow: true }));
  });
  // The 37th point repeats the first, so the ring closes.
  const ring = Array.from({ length: 37 }, (_, i) => onDisc((i / 36) * 2 * Math.PI, radius + 0.04, 0));
  place.put(tube(ring, 0.045, 7), BRASS);
  const hub: Point[] = [
    [0, 0.1, height],
    [0, -0.05, height],
  ];
  place.put(tube(hub, 0.13, 20), BRASS);
  place.put(
    tube(
      [
        [-radius - 0.12, -0.07, height],
        [-radius + 0.1, -0.05, height],
      ],
      (along) => 0.055 * (1 - along) + 0.006,
      10,
    ),
    '#d8432f',
  );
}

/** Six cups at the end of a table, and the ball before them. Played from −y. */
export function cupTable(place: Place): void {
  for (const x of [-0.38, 0.38])
    for (const y of [-0.68, 0.68])
      place.at(x, y, 0, 0, () => place.put(cylinder(0.028, 0.74, 10, 0.004), WALNUT));
  place.at(0, 0, 0.73, 0, () => place.put(box(0.9, 1.5, 0.05, 0.015), '#b57243'));
  // Row 0 holds one cup and lies nearest to −y; row 2 holds three, at x −0.17, 0 and 0.17.
  for (const row of [0, 1, 2])
    for (let cup = 0; cup <= row; cup++)
      place.at((cup - row / 2) * 0.17, 0.2 + row * 0.16, 0.78, 0, () => {
        place.put(
          lathe(
            [
              [0, 0.004],
              [0.05, 0.004],
              [0.075, 0.165],
              [0.08, 0.17],
              [0.07, 0.165],
              [0.066, 0.13],
              [0, 0.13],
            ],
            12,
          ),
          '#d63f22',
          {
            // The outer wall stays red because it is already about 0.068 wide at z 0.12, just past
            // the limit of 0.067 for the drink.
            tone: ({ x, y, z }) =>
              z > 0.16 ? '#ffffff' : Math.hypot(x, y) < 0.067 && z > 0.12 ? '#f4b13a' : 1,
          },
        );
      });
  place.at(0.12, -0.5, 0.8, 0, () => place.put(ball(0.03, 14), '#fff6dc'));
}
