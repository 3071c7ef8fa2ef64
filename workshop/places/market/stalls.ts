/*
 * Builds a market stall and the six kinds of goods that can lie on it. stall sets up counter,
 * cloth, posts and roof, then moves the origin to the counter's top and calls the goods function
 * it was given. Each goods function therefore works in the same small frame, with −y towards the
 * customer, and knows nothing of the stall's colour or place. Variety comes from index arithmetic,
 * and from seeded random numbers for fruit and plants.
 */
import { WOOD } from '../kit/finishes';
import { awning } from '../kit/houses';
import { bottle, pottedPlant } from '../kit/indoor';
import type { Place } from '../kit/place';
import { between, randomFrom } from '../kit/random';
import { ball, box, cushion, cylinder, lathe, tube } from '../kit/shapes';
import { moved, turned } from '../kit/solid';
import { paperLight } from './paper-lights';

/** Lays goods on the counter: 2.4 m wide, 0.8 m deep, the origin in its middle. */
type Goods = (place: Place) => void;

const OAK = '#b97b48';

/** A counter below striped cloth, for somebody who comes from −y. */
export function stall(place: Place, cloth: string, goods: Goods): void {
  // Larger than the counter, so the ground below the posts at x = ±1.34 and y = ±0.5 is blocked
  // too.
  place.block(2.9, 1.5);
  place.put(box(2.6, 0.85, 0.82, 0.02), OAK, { finish: WOOD, fine: 0.45 });
  for (let i = 0; i < 6; i++)
    place.at(-1.08 + i * 0.43, -0.44, 0.08, 0, () =>
      place.put(box(0.36, 0.02, 0.64, 0), cloth, { fine: 0.8 }),
    );
  place.at(0, 0, 0.82, 0, () => place.put(box(2.76, 1, 0.05, 0.01), '#d79a62', { finish: WOOD, fine: 0.35 }));
  // The front posts are 0.6 lower than the back ones, since the roof slopes down to the customer.
  for (const x of [-1.34, 1.34])
    for (const [y, high] of [
      [-0.5, 2.15],
      [0.5, 2.75],
    ] as const)
      place.put(
        tube(
          [
            [x, y, 0],
            [x, y, high],
          ],
          0.03,
          6,
        ),
        OAK,
        { fine: 0.8 },
      );
  place.at(0, 0.62, 0, 0, () => awning(place, 2.9, 2.78, 1.25, [cloth, '#fbeed6']));
  // 0.87 is the counter's 0.82 plus the 0.05 of its top board. Goods start at z = 0 there.
  place.at(0, 0, 0.87, 0, () => goods(place));
  for (const x of [-0.8, 0.8]) place.at(x, -0.3, 2.2, 0, () => paperLight(place, '#ffe0a0', 0.12));
  place.lamp([0, -0.35, 1.85], '#ffc67e', 1.5, 0.12);
}

/** Crates in two steps, each of one kind. */
export const fruit: Goods = (place) => {
  const random = randomFrom(51);
  const kinds = ['#e2453a', '#f2a531', '#7fb241', '#f2d04a', '#a6416b', '#e9784a'];
  kinds.forEach((color, i) => {
    // Three crates per row; the back row is raised by 0.16, which makes the second step.
    place.at(-0.84 + (i % 3) * 0.84, i < 3 ? -0.2 : 0.24, i < 3 ? 0 : 0.16, 0, () => {
      place.put(box(0.78, 0.42, 0.14, 0), '#9c6a40', { finish: WOOD, fine: 0.8 });
      // Five across and three deep: k = 7 lands in the crate's middle. Only the height is random.
      for (let k = 0; k < 15; k++)
        place.put(
          moved(
            ball(0.075, 7),
            -0.3 + (k % 5) * 0.15,
            -0.13 + Math.floor(k / 5) * 0.13,
            0.16 + random() * 0.04,
          ),
          color,
          { fine: 1 },
        );
    });
  });
};

export const bread: Goods = (place) => {
  // Seven loaves per row. Each is turned before it is moved, because turning afterwards would
  // swing it round the counter's middle.
  for (let i = 0; i < 14; i++)
    place.put(
      moved(
        turned(cushion(0.4, 0.16, 0.14, 2.4, 10), 0, 0, 0.25),
        -1.05 + (i % 7) * 0.35,
        i < 7 ? -0.24 : 0.12,
        0.08,
      ),
      i % 3 ? '#d9964f' : '#c27a3a',
      { fine: 1 },
    );
  place.at(0.75, 0.3, 0, 0, () => place.put(cylinder(0.22, 0.34, 14, 0.02), '#c9ced3', { fine: 0.6 }));
};

export const ceramics: Goods = (place) => {
  const glaze = ['#2f7f9a', '#e9dcc2', '#d9664f', '#e9ad45'];
  for (let i = 0; i < 15; i++) {
    // Gives sizes from 0.7 to 1.12, which scale the whole profile, so pots are about 0.23 to 0.37
    // high.
    const size = 0.7 + ((i * 5) % 4) * 0.14;
    const pot = lathe(
      [
        [0.05 * size, 0],
        [0.11 * size, 0.1 * size],
        [0.1 * size, 0.22 * size],
        [0.05 * size, 0.28 * size],
        [0.07 * size, 0.33 * size],
      ],
      10,
    );
    place.put(moved(pot, -1.1 + (i % 8) * 0.31, i < 8 ? -0.26 : 0.16, 0), glaze[i % 4]!, {
      fine: 1,
      thin: true,
    });
  }
};

export const lamps: Goods = (place) => {
  // paperLight hangs down from its origin, hence the start at 0.42. With radius 0.15 it ends near
  // 0.11, just over the foot, which goes back down by 0.42 to stand on the counter.
  for (let i = 0; i < 7; i++)
    place.at(-1.05 + i * 0.35, i % 2 ? 0.16 : -0.2, 0.42, 0, () => {
      paperLight(place, ['#ff8f5a', '#ffe0a0', '#7fd6c9', '#ffb3c7'][i % 4]!, 0.15);
      place.at(0, 0, -0.42, 0, () => place.put(cylinder(0.05, 0.1, 8, 0.01), '#3a2f38'));
    });
};

/** Rolls of cloth, and some that hang from the roof. */
export const textiles: Goods = (place) => {
  const dyes = ['#c8353c', '#2f6f8c', '#e9ad45', '#6d8f5c', '#8a4f7c', '#f2dcc0', '#d9784f'];
  for (const [i, dye] of dyes.entries()) {
    place.at(-1.05 + i * 0.35, -0.1, 0, 0, () => {
      // Turned, the roll points to −y; the move by 0.3 roughly centres it, and 0.1, its radius,
      // lays it on the counter.
      place.put(moved(turned(cylinder(0.1, 0.62, 10, 0.01), Math.PI / 2), 0, 0.3, 0.1), dye, { fine: 1 });
      place.at(0, 0.52, 0.35, 0, () => place.put(box(0.3, 0.02, 1.1, 0), dyes[(i + 3) % 7]!, { fine: 0.6 }));
    });
  }
};

export const plants: Goods = (place) => {
  const random = randomFrom(63);
  // Two draws per plant, first the turn and then the height, so changing their order or number
  // alters the plants that follow.
  for (let i = 0; i < 7; i++)
    place.at(-1.05 + i * 0.35, i % 2 ? 0.18 : -0.18, 0, random() * 6, () =>
      pottedPlant(
        place,
        between(random, 0.42, 0.62),
        ['#d9664f', '#f2dcc0', '#2f8f8c'][i % 3]!,
        '#79a65c',
        640 + i,
      ),
    );
  place.at(1.2, 0.25, 0, 0, () => bottle(place, '#4f8a6c'));
};
