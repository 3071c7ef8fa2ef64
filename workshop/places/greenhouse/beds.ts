import { WOOD } from '../kit/finishes';
import { pottedPlant } from '../kit/indoor';
import type { Place } from '../kit/place';
import { bush, foliage, pot } from '../kit/plants';
import { ball, box, cylinder, lathe } from '../kit/shapes';
import { HALF } from './glasshouse';

/** All round the house, as in a rainbow: from the door along the west side to the far end, and back along the east. */
const RAINBOW = [
  '#e2453a',
  '#f0653f',
  '#f78f3b',
  '#fbb83f',
  '#ffe05a',
  '#fff6dc',
  '#f7b9cf',
  '#ef7fae',
  '#b884d9',
  '#7f7fe0',
  '#5f9fe6',
];
const LEAF = '#7fae4f';

/** Two steps of boxes along the walls. What flowers in them changes colour from box to box. */
export function beds(place: Place): void {
  const along = 10;
  const side = RAINBOW.length;
  for (let i = 0; i < along; i++) {
    const y = HALF - 1.9 - i * 1.16;
    const at = (i / (along - 1)) * 0.36;
    for (const west of [true, false])
      place.at((west ? -1 : 1) * (HALF - 0.75), y, 0, west ? Math.PI / 2 : -Math.PI / 2, () =>
        bed(place, RAINBOW[Math.floor((west ? at : 1 - at) * (side - 1))]!, 400 + i * 2 + (west ? 0 : 1)),
      );
  }
  for (let i = 0; i < 9; i++)
    place.at(-4.64 + i * 1.16, -HALF + 0.75, 0, Math.PI, () =>
      bed(place, RAINBOW[Math.floor((0.36 + (i / 8) * 0.28) * (side - 1))]!, 440 + i),
    );
}

/** 1.1 m of bed, its back to a wall at +y. */
function bed(place: Place, color: string, seed: number) {
  place.block(1.16, 1.3);
  for (const [y, high] of [
    [-0.32, 0.36],
    [0.3, 0.74],
  ] as const) {
    place.at(0, y, 0, 0, () =>
      place.put(box(1.14, 0.6, high, 0.015), '#c98f63', { finish: WOOD, fine: 0.5 }),
    );
    place.at(0, y, high - 0.02, 0, () => place.put(box(1.04, 0.5, 0.04, 0), '#5b4636', { fine: 0.8 }));
    for (const x of [-0.28, 0.28])
      place.at(x, y, high, 0, () => {
        bush(place, 0.3, 0.34, LEAF, seed * 7 + Math.round(x * 10));
        place.at(0, 0, 0.16, 0, () => bush(place, 0.31, 0.36, color, seed * 5 + Math.round(x * 10 + y * 10)));
      });
  }
}

/** Large pots in the corners by the door, out of the picture of who comes in; balls of blossom on trunks round the middle, and baskets that hang from the arches. */
export function palms(place: Place): void {
  for (const [i, [x, y]] of (
    [
      [-2.9, -2.9],
      [2.9, -2.9],
      [-2.9, 2.9],
      [2.9, 2.9],
    ] as const
  ).entries())
    place.at(x, y, 0, 0, () => {
      pot(place, 0.36, 0.5, '#f7efe0');
      place.block(0.7, 0.7);
      place.at(0, 0, 0.45, 0, () => place.put(cylinder(0.03, 0.85, 6), '#7d6552'));
      place.at(0, 0, 0.4, 0, () => bush(place, 0.3, 0.3, LEAF, 455 + i));
      const color = ['#ef7fae', '#fff6dc', '#f0653f', '#b884d9'][i]!;
      // Leaves alone would let one look through, and a few would show what is behind them.
      place.at(0, 0, 1.5, 0, () => place.put(ball(0.25, 10), color, { fine: 0.4, tone: () => 0.6 }));
      foliage(
        place,
        [{ centre: [0, 0, 1.5], reach: [0.44, 0.44, 0.44], sprays: 96, size: 0.3 }],
        color,
        460 + i,
      );
    });
  for (const x of [-1, 1]) {
    place.at(x * (HALF - 0.75), HALF - 0.65, 0, 0, () => {
      pottedPlant(place, 2.5, '#d9744f', '#5f9f58', 470 + x);
      place.block(0.7, 0.7);
    });
    for (const y of [-4.67, 2.33])
      place.at(x * 2.6, y, 3.05, 0, () => {
        place.put(
          lathe(
            [
              [0.02, 0],
              [0.22, 0.08],
              [0.3, 0.26],
            ],
            12,
          ),
          '#8a5a3a',
          { thin: true, fine: 0.6 },
        );
        place.at(0, 0, 0.16, 0, () =>
          bush(place, 0.42, 0.5, x * y > 0 ? '#ef7fae' : '#fbb83f', 480 + x + Math.round(y)),
        );
        place.at(0, 0, 0.3, 0, () => place.put(box(0.015, 0.015, 1.9, 0), '#f4f7f1', { casts: false }));
      });
  }
}
