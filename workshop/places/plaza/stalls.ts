/*
 * Builds the kiosk, the large letters and the flower barrow, each around its own origin with the
 * front towards −y. Each blocks its own footprint, so the caller in index.ts only chooses position
 * and turn. Repeated parts are spread by index, which also picks their colours, and curved or
 * sloping cloth is made with sheet functions.
 */
import { BLADE, WOOD } from '../kit/finishes';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { bush } from '../kit/plants';
import { ball, box, cylinder, lathe, sheet, tube } from '../kit/shapes';
import { insideOut, moved, turned, type Point } from '../kit/solid';

const TEAL = '#2f7f7c';

const CREAM = '#fdf5e4';

const CORAL = '#e2674e';

/** A round ice-cream kiosk with a striped hat. */
export function kiosk(place: Place): void {
  place.block(3, 3);
  place.put(cylinder(1.45, 0.12, 32, 0.02), '#d9cbb2', { fine: 0.3 });
  place.put(
    lathe(
      [
        [1.2, 0.12],
        [1.2, 1.02],
      ],
      32,
    ),
    TEAL,
    { fine: 0.3 },
  );
  // Steps of two leave every other place empty, so 16 cream slats alternate with the teal wall.
  // Turning each by its own angle keeps its thin side pointing outwards.
  for (let i = 0; i < 32; i += 2) {
    const angle = (i / 32) * Math.PI * 2;
    place.at(Math.cos(angle) * 1.21, Math.sin(angle) * 1.21, 0.2, angle, () =>
      place.put(box(0.03, 0.1, 0.74, 0.008), CREAM, { fine: 1 }),
    );
  }
  place.at(0, 0, 1.02, 0, () => place.put(cylinder(1.42, 0.06, 32, 0.02), CREAM, { fine: 0.25 }));
  for (let i = 0; i < 8; i++) {
    // The half step puts the posts at 22.5°, 67.5° and so on. The front at −90° thus falls midway
    // between two of them, which leaves the tubs and the sign unobstructed.
    const angle = ((i + 0.5) / 8) * Math.PI * 2;
    place.put(
      tube(
        [
          [Math.cos(angle) * 1.2, Math.sin(angle) * 1.2, 1.05],
          [Math.cos(angle) * 1.2, Math.sin(angle) * 1.2, 2.5],
        ],
        0.035,
        8,
      ),
      CREAM,
      { fine: 0.6 },
    );
  }
  place.put(cylinder(0.35, 1.9, 16), '#f3b9a8', { fine: 0.4 });
  // One slice of the hat, between two fractions of a full turn. At v 0 it is the rim, with radius
  // 1.75 at 2.45; at v 1 all slices meet on the axis at 3.6, where the ice cream stands.
  const hat = (from: number, to: number) =>
    sheet(3, 6, (u, v): Point => {
      const angle = (from + (to - from) * u) * Math.PI * 2;
      const reach = 1.75 * (1 - v) ** 0.8;
      return [
        Math.cos(angle) * reach,
        Math.sin(angle) * reach,
        2.45 + 1.15 * v ** 1.5 + 0.12 * Math.sin(v * Math.PI),
      ];
    });
  // Each slice is a separate solid because it takes a single colour; sixteen is even, so the
  // stripes also alternate where the circle closes. The copy turned inside out, 2 cm lower, gives
  // the hat a plain cream underside.
  for (let i = 0; i < 16; i++) {
    const cloth = hat(i / 16, (i + 1) / 16);
    place.put(cloth, i % 2 ? CREAM : CORAL, { fine: 0.5 });
    place.put(insideOut(moved(cloth, 0, 0, -0.02)), CREAM, { thin: true, fine: 0.6 });
  }
  place.at(0, 0, 3.6, 0, () => {
    place.put(moved(ball(0.24, 16), 0, 0, 0.28), '#f7c6cf', { fine: 1 });
    place.put(moved(ball(0.2, 16), 0, 0, 0.58), '#fff3d6', { fine: 1 });
    place.put(
      lathe(
        [
          [0, -0.12],
          [0.2, 0.24],
          [0, 0.24],
        ],
        14,
      ),
      '#d9a25c',
      { fine: 1 },
    );
  });
  // The six tubs fan out evenly about −π/2, from −0.65 to 0.65 rad either side of the front, and
  // stand on the counter's top at 1.02 + 0.06 = 1.08.
  for (let i = 0; i < 6; i++) {
    const angle = -Math.PI / 2 + (i - 2.5) * 0.26;
    place.at(Math.cos(angle) * 1.05, Math.sin(angle) * 1.05, 1.08, 0, () =>
      place.put(
        cylinder(0.1, 0.09, 14),
        ['#f7c6cf', '#bfe3cf', '#fff3d6', '#a8704a', '#f4b45e', '#e8e0f2'][i] as string,
      ),
    );
  }
  place.at(0, -1.53, 2.5, 0, () => {
    place.put(box(1.7, 0.06, 0.36, 0.02), TEAL, { fine: 0.5 });
    place.at(0, -0.035, 0.08, 0, () =>
      place.put(letters('GELATO', 0.2, 'sans', 0.02), '#ffe3a3', { fine: 1 }),
    );
  });
}

/** The name of the square in letters that people like to be photographed with. */
export function cityLetters(place: Place, name: string): void {
  const colors = [CORAL, '#f0b64c', '#3f9a95', '#6a8fb8'];
  place.block(name.length * 0.95, 0.6);
  place.put(box(name.length * 0.95, 0.62, 0.36, 0.02), '#efe4d0', { fine: 0.3 });
  // Subtracting half the length centres the row: six letters stand from −2.25 to 2.25 on a base
  // 5.7 long. Colours start over at the fifth letter. This relies on name.length equalling the
  // number of letters, as it does for AURORA.
  [...name].forEach((letter, i) => {
    place.at((i + 0.5 - name.length / 2) * 0.9, 0.16, 0.36, 0, () =>
      place.put(letters(letter, 1.15, 'sans', 0.3), colors[i % colors.length] as string, { fine: 0.35 }),
    );
  });
}

/** A flower barrow with buckets in steps. */
export function flowerCart(place: Place): void {
  place.block(2.1, 1.2);
  // The front step is the lower one, at 0.5 against 0.78, so the rear buckets show above it.
  for (const y of [-0.2, 0.28]) {
    const z = y < 0 ? 0.5 : 0.78;
    place.at(0, y, z, 0, () => place.put(box(1.9, 0.5, 0.05, 0.01), '#c99a68', { finish: WOOD, fine: 0.3 }));
    for (let i = 0; i < 5; i++) {
      place.at(-0.76 + i * 0.38, y, z + 0.05, 0, () => {
        place.put(
          lathe(
            [
              [0.1, 0],
              [0.14, 0.24],
              [0.12, 0.24],
              [0.1, 0.2],
              [0, 0.2],
            ],
            12,
          ),
          '#aeb9bd',
          { fine: 0.5 },
        );
        const colors = ['#f08fa4', '#ffd45e', '#e5604d', '#ffffff', '#b58ad6', '#ff9f5a'];
        // The rear row starts three colours on, so a bucket never matches the one in front of it.
        // The seeds come to 88 to 92 in front and 93 to 97 behind, without overlap.
        place.at(0, 0, 0.2, 0, () =>
          bush(place, 0.17, 0.34, colors[(i + (y < 0 ? 0 : 3)) % 6] as string, 90 + i + Math.round(y * 10)),
        );
      });
    }
  }
  for (const x of [-0.9, 0.9]) {
    place.put(
      tube(
        [
          [x, -0.42, 0.5],
          [x, -0.42, 0],
        ],
        0.025,
        6,
      ),
      TEAL,
    );
    place.put(
      tube(
        [
          [x, 0.5, 0],
          [x, 0.5, 2.1],
        ],
        0.025,
        6,
      ),
      TEAL,
    );
    place.put(
      tube(
        [
          [x, -0.5, 1.85],
          [x, 0.5, 2.1],
        ],
        0.02,
        6,
      ),
      TEAL,
    );
    // The disc is tipped on its side, and its centre at 0.3 equals its radius, so the wheel
    // touches the ground.
    place.at(x * 1.06, 0.2, 0.3, 0, () => place.put(turned(cylinder(0.3, 0.05, 20), 0, Math.PI / 2), CREAM));
  }
  // The cloth slopes at nearly the same rate as the two side rails and passes 1 to 4 cm above
  // them.
  const roof = sheet(8, 2, (u, v): Point => [(u - 0.5) * 2.1, -0.62 + v * 1.2, 1.86 + v * 0.27]);
  place.put(roof, CORAL, {
    finish: BLADE,
    thin: true,
    fine: 0.4,
    // Stripes are 0.26 wide. Over the roof's 2.1 the index runs from 15 to 23, and odd means
    // cream, so both edges are cream.
    tone: ({ x }) => (Math.floor((x + 5) / 0.26) % 2 ? CREAM : CORAL),
  });
}
