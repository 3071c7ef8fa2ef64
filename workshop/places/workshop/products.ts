/*
 * Makes small goods for shelves and tables from a seed. A row is filled by products, which picks a
 * maker, a slight turn and a colour for each slot, and the maker draws the thing at the origin of
 * the frame it is given. All choices come from one stream of random numbers, so their order
 * matters: an extra draw in one maker changes everything to its right.
 */
import type { Place } from '../kit/place';
import { between, pick, randomFrom } from '../kit/random';
import { ball, box, cushion, cylinder, lathe, tube } from '../kit/shapes';
import { moved, turned } from '../kit/solid';

export const OAK = '#e8b67c';

export const BRIGHT = ['#e2674e', '#efb24c', '#3f8f8c', '#5f86b0', '#f4ead6'] as const;

type Product = (place: Place, color: string, random: () => number) => void;

/** Things for sale, each standing on the origin and less than 0.4 high. */
const PRODUCTS: readonly Product[] = [
  (place, color, random) => {
    // The only maker that draws a number of its own. With tall at 0.3 the belly is widest at 0.12,
    // the neck narrowest at 0.246, and the hollow ends at 0.15.
    const tall = between(random, 0.2, 0.34);
    place.put(
      lathe(
        [
          [0, 0],
          [0.05, 0],
          [0.085, tall * 0.4],
          [0.04, tall * 0.82],
          [0.055, tall],
          [0.045, tall],
          [0.03, tall * 0.8],
          [0, tall * 0.5],
        ],
        16,
      ),
      color,
      { fine: 0.4 },
    );
  },
  (place, color) => {
    // Up the outside and down the inside again, with a wall 8 mm thick at the rim.
    place.put(
      lathe(
        [
          [0, 0],
          [0.05, 0],
          [0.1, 0.09],
          [0.092, 0.09],
          [0.04, 0.02],
          [0, 0.015],
        ],
        16,
      ),
      color,
      { fine: 0.4 },
    );
  },
  (place, color) => {
    place.put(box(0.2, 0.09, 0.07, 0.02), color);
    place.at(-0.02, 0, 0.07, 0, () => place.put(box(0.1, 0.08, 0.06, 0.02), '#f4ead6'));
    for (const x of [-0.06, 0.06])
      for (const y of [-0.05, 0.05])
        place.put(moved(turned(cylinder(0.028, 0.02, 12), Math.PI / 2), x, y + 0.01, 0.02), '#34393e');
  },
  (place, color) => {
    place.put(cylinder(0.06, 0.02, 16), OAK);
    place.put(
      tube(
        [
          [0, 0, 0.02],
          [0, 0, 0.17],
        ],
        0.01,
        6,
      ),
      OAK,
    );
    place.at(0, 0, 0.15, 0, () =>
      place.put(
        lathe(
          [
            [0.1, 0],
            [0.055, 0.14],
            [0, 0.14],
          ],
          16,
        ),
        color,
        { glow: true },
      ),
    );
  },
  (place, color) => {
    place.put(moved(cushion(0.14, 0.1, 0.18, 2.6, 14), 0, 0, 0.09), color);
    place.put(moved(ball(0.055, 12), 0, -0.01, 0.215), color);
    for (const side of [-1, 1]) place.put(moved(ball(0.02, 8), side * 0.038, -0.01, 0.265), color);
  },
  (place, color) => {
    place.put(box(0.18, 0.14, 0.13, 0.01), color);
    // Both bands are 4 mm larger than the parcel, so they lie over its faces and do not flicker in
    // the same plane.
    place.put(moved(box(0.03, 0.144, 0.134, 0), 0, 0, 0), '#fffaf0');
    place.put(moved(box(0.184, 0.03, 0.134, 0), 0, 0, 0), '#fffaf0');
  },
];

/**
 * Fills a strip centred on x = 0 at height z. The same seed and width give the same row again.
 */
export function products(place: Place, z: number, width: number, seed: number): void {
  const random = randomFrom(seed);
  // Slots are 0.3 wide and what is left over stays empty at both ends. A width of 1.5 gives five
  // things at x from -0.6 to 0.6, and a width below 0.3 gives none.
  const count = Math.floor(width / 0.3);
  for (let i = 0; i < count; i++) {
    const make = PRODUCTS[Math.floor(random() * PRODUCTS.length)] as Product;
    place.at((i + 0.5 - count / 2) * 0.3, 0, z, between(random, -0.3, 0.3), () =>
      make(place, pick(random, BRIGHT), random),
    );
  }
}
