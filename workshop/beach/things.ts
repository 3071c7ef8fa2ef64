/*
 * Models what stands on the beach, as functions that put coloured shapes into the place they are
 * given and return nothing. Measures run from the foot at the origin, with z upwards. Variation
 * comes from sines and remainders of a counter, so every run gives the same shapes. The order of
 * `plants` and `palms` matters, because map.ts picks from them by position, while the keys of
 * `beachThings` become file names that photo.ts asks for.
 */
import { ball, box, cylinder, lathe, sheet, tube } from '../places/kit/shapes';
import type { Place } from '../places/kit/place';
import { moved, type Point } from '../places/kit/solid';
import { parasol } from '../places/kit/street';

const SAND_WOOD = '#c99a68';

/** Leaves that rise from the trunk's end, and hang down again. */
export function palm(place: Place, height: number, reach: number, seed: number): void {
  // The sign of the sine decides the side: seed 2 leans towards positive x, seed 4.1 towards
  // negative. The trunk has only a quarter of the lean at half its height, so it bends instead of
  // slanting.
  const lean = 0.12 * height * Math.sin(seed);
  const top: Point = [lean, 0, height];
  place.put(
    tube([[0, 0, 0], [lean * 0.25, 0, height * 0.5], top], (along) => 0.05 + 0.05 * reach * (1 - along), 8),
    '#a98058',
    { tone: ({ z }) => 0.9 + 0.1 * Math.sin(z * 38) },
  );
  for (let i = 0; i < 11; i++) {
    const angle = seed + (i / 11) * Math.PI * 2;
    const rise = 0.28 + 0.14 * (i % 3);
    // Here u runs across the leaf and v from the trunk to the tip.
    const leaf = sheet(2, 9, (u, v): Point => {
      const out = reach * v * (1 - 0.12 * v);
      // The sine makes the leaf narrow at the trunk, wide in the middle and pointed at the tip.
      // The cap at 1 matters: past it the sine turns negative, and a negative number to the power
      // 0.7 is NaN.
      const half = 0.16 * reach * Math.sin(Math.PI * Math.min(1, v * 0.92 + 0.08)) ** 0.7;
      const side = (u - 0.5) * 2 * half;
      // A parabola along the leaf: with rise 0.28 it climbs to about 0.09 of the reach and ends
      // 0.49 below the trunk's end. The last term lowers both edges, which folds the leaf along
      // its middle.
      const up = reach * (rise * 2.2 * v - (rise * 2 + 0.55) * v * v) - Math.abs(side) * 0.5;
      // Turns the leaf about the trunk. Only x needs the top's offset, since the trunk leans along
      // x alone.
      return [
        top[0] + Math.cos(angle) * out - Math.sin(angle) * side,
        Math.sin(angle) * out + Math.cos(angle) * side,
        top[2] + up,
      ];
    });
    place.put(leaf, i % 2 ? '#5f9a4c' : '#79b257', { thin: true });
  }
  for (const [x, y] of [
    [0.09, 0.02],
    [-0.05, 0.09],
    [-0.03, -0.09],
  ] as const)
    place.put(moved(ball(0.07 * reach + 0.02, 8), top[0] + x * reach, y * reach, top[2] - 0.06), '#8a6234');
}

function reeds(place: Place): void {
  for (let i = 0; i < 26; i++) {
    // A step of 2.4 radians is close to the golden angle, so the stems don't line up in rows, and
    // the square root keeps them evenly dense from the middle outwards.
    const [angle, out] = [i * 2.4, 0.05 + 0.3 * Math.sqrt(i / 26)];
    const [x, y] = [Math.cos(angle) * out, Math.sin(angle) * out];
    const high = 0.5 + 0.35 * Math.abs(Math.sin(i * 5.1));
    place.put(
      tube(
        [
          [x, y, 0],
          [x * 1.25, y * 1.25, high * 0.6],
          [x * 1.8, y * 1.8, high],
        ],
        (along) => 0.018 * (1 - along * 0.8),
        4,
      ),
      i % 3 ? '#8fb457' : '#cdbf6d',
    );
  }
}

function hibiscus(place: Place): void {
  for (const [x, y, size] of [
    [0, 0, 0.3],
    [0.26, 0.08, 0.22],
    [-0.22, 0.14, 0.23],
  ] as const)
    place.at(x, y, size * 0.8, 0, () => {
      place.put(ball(size, 10, 0.9), '#6fa65a');
      for (let n = 0; n < 8; n++) {
        const [angle, tilt] = [n * 2.4, 0.1 + (n % 4) * 0.3];
        // Puts the blossom on the skin of its bush. The 0.9 in the height repeats the one given to
        // the ball, so the two must change together. For size 0.3 and tilt 1 it sits 0.16 out and
        // 0.23 up.
        const flat = Math.cos(tilt) * size;
        place.at(Math.cos(angle) * flat, Math.sin(angle) * flat, Math.sin(tilt) * size * 0.9, 0, () =>
          place.put(ball(0.055, 7), n % 3 ? '#ef6f8f' : '#ffc2d1'),
        );
      }
    });
}

function rock(place: Place): void {
  for (const [x, y, size, colour] of [
    [0, 0, 0.36, '#a39a92'],
    [0.28, 0.1, 0.2, '#b5aca2'],
    [-0.2, 0.24, 0.16, '#958c86'],
  ] as const)
    place.put(moved(ball(size, 9, 0.75), x, y, size * 0.3), colour, { crease: 10 });
}

/** Stand on the map itself: seen from there they are no wider than a tile. */
export const plants: readonly ((place: Place) => void)[] = [
  reeds,
  (place) => palm(place, 1.5, 0.62, 2),
  hibiscus,
  rock,
];

/** Red and white, with a light that burns day and night. */
function lighthouse(place: Place): void {
  for (const [x, y, size] of [
    [0.9, 0.2, 0.7],
    [-0.7, 0.7, 0.8],
    [0.1, -0.8, 0.75],
    [0.5, 0.9, 0.6],
    [-0.9, -0.3, 0.65],
  ] as const)
    place.put(moved(ball(size, 9, 0.6), x, y, 0), '#9b938c', { crease: 10 });
  // The tower's radius at a height, shared by neighbouring bands so that their edges meet: 0.76 at
  // the bottom, 0.44 at the top.
  const wide = (z: number) => 0.78 - 0.07 * z;
  for (let band = 0; band < 6; band++) {
    const [low, high] = [0.3 + band * 0.75, 0.3 + (band + 1) * 0.75];
    place.put(
      lathe(
        [
          [wide(low), low],
          [wide(high), high],
        ],
        28,
      ),
      band % 2 ? '#fff8ea' : '#d8443a',
    );
  }
  // Six bands of 0.75 from 0.3 upwards end at 4.8. Another number or height of bands has to move
  // this too.
  place.at(0, 0, 4.8, 0, () => {
    place.put(cylinder(0.72, 0.1, 28, 0.02), '#fff8ea');
    // 0.5236 is a twelfth of a full turn in radians, so twelve posts close the ring.
    for (let i = 0; i < 12; i++)
      place.at(Math.cos(i * 0.5236) * 0.66, Math.sin(i * 0.5236) * 0.66, 0.1, 0, () =>
        place.put(cylinder(0.018, 0.32, 5, 0), '#3a4a58'),
      );
    // From 0.1 up by 0.62 it ends at 0.72, where the roof begins.
    place.put(moved(cylinder(0.36, 0.62, 20, 0), 0, 0, 0.1), '#ffe58a', { glow: true });
    place.put(
      lathe(
        [
          [0.48, 0.72],
          [0.4, 0.86],
          [0.1, 1.12],
          [0, 1.3],
        ],
        24,
      ),
      '#d8443a',
    );
  });
}

/** A fishing boat, as it lies at the planks. */
function boat(place: Place): void {
  // The sine is taken from 0.12 to 0.92 of a half turn, not from 0 to 1, so bow and stern keep
  // some width.
  const half = (along: number) => 0.56 * Math.sin(Math.PI * (0.12 + 0.8 * along)) ** 0.6;
  const hull = (lift: number, inner: number) =>
    sheet(10, 20, (u, v): Point => {
      const across = (u - 0.5) * 2;
      const wide = half(v) * inner;
      // The sides rise by 0.5 and the two ends by another 0.22. Without `Math.abs`, the negative
      // half of `across` to the power 2.4 would be NaN.
      return [across * wide, (v - 0.5) * 2.9, lift + 0.5 * Math.abs(across) ** 2.4 + 0.22 * (2 * v - 1) ** 4];
    });
  place.put(hull(-0.12, 1), '#2f7fb0', { thin: true });
  place.put(hull(-0.06, 0.93), '#f3e3c2', { thin: true });
  // `0.5 + y / 2.9` undoes the hull's own stretch, so each bench gets three quarters of the boat's
  // width at its place: y = 0.2 is 0.57 along.
  for (const y of [-0.65, 0.2, 0.85])
    place.at(0, y, 0.24, 0, () => place.put(box(half(0.5 + y / 2.9) * 1.5, 0.2, 0.04, 0), SAND_WOOD));
  for (const side of [-1, 1])
    place.put(
      tube(
        [
          [side * 0.2, -1, 0.3],
          [side * 0.75, 0.7, 0.5],
        ],
        0.025,
        6,
      ),
      '#e0b883',
    );
}

/** Where coconuts are opened: boards on trestles under a roof of straw. */
function kiosk(place: Place): void {
  for (const x of [-0.85, 0.85])
    for (const y of [-0.6, 0.6])
      place.at(x, y, 0, 0, () => place.put(cylinder(0.05, 2.1, 8, 0.01), SAND_WOOD));
  place.at(0, -0.55, 0, 0, () => {
    place.put(box(1.8, 0.4, 0.95, 0.02), '#2f9aa0');
    // The counter's face is at -0.2. The slats lie a little beyond it, so that the two surfaces
    // don't coincide.
    for (let i = 0; i < 6; i++)
      place.at(-0.75 + i * 0.3, -0.205, 0.08, 0, () => place.put(box(0.14, 0.02, 0.8, 0), '#ffd166'));
    place.at(0, 0, 0.95, 0, () => place.put(box(2, 0.56, 0.06, 0.01), SAND_WOOD));
    // The height is the counter's 0.95, the board's 0.06 and nearly the radius of 0.12, so the
    // coconuts rest on the board.
    for (let i = 0; i < 5; i++)
      place.put(moved(ball(0.12, 10), -0.6 + i * 0.24, 0.02 * (i % 2), 1.12), i % 2 ? '#7fae4a' : '#93bd56');
  });
  const roof = lathe(
    [
      [1.5, 1.95],
      [0.9, 2.4],
      [0.1, 2.95],
      [0, 3],
    ],
    22,
  );
  place.put(roof, '#d9b565', {
    thin: true,
    // Streaks around the roof, between 0.72 and 1. The 34 has to stay whole, or a seam would show
    // where the angle jumps from π to -π.
    tone: ({ x, y }) => 0.86 + 0.14 * Math.sin(Math.atan2(y, x) * 34),
  });
}

/** A towel in the shade. */
function shade(place: Place): void {
  parasol(place, 1.25, ['#fff6e6', '#e8574b']);
  place.at(0.55, -0.35, 0, 0.5, () => {
    // Stripes 0.25 deep at steps of 0.25 touch without overlapping, 1.75 in all.
    for (let i = 0; i < 7; i++)
      place.at(0, -0.75 + i * 0.25, 0, 0, () =>
        place.put(box(0.8, 0.25, 0.02, 0), i % 2 ? '#ffffff' : '#3f9ac0'),
      );
  });
}

/**
 * Turns a finished thing about its own foot, by radians, so that its builder can keep to simple
 * axes.
 */
const turnedTo =
  (build: (place: Place) => void, turn: number) =>
  (place: Place): void =>
    place.at(0, 0, 0, turn, () => build(place));

/** Things that people bring to the beach, or that have always been there. */
export const beachThings: Readonly<Record<string, (place: Place) => void>> = {
  lighthouse,
  boat: turnedTo(boat, 0.25),
  'coconut-bar': turnedTo(kiosk, Math.PI),
  'beach-shade': turnedTo(shade, Math.PI * 0.9),
};

/** Wider than a tile: the map shows each in three strips, beside each other. */
export const palms: readonly ((place: Place) => void)[] = [
  (place) => palm(place, 3.6, 1.5, 0.9),
  (place) => palm(place, 2.5, 1.25, 4.1),
];
