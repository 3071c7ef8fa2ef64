/*
 * Draws the glasshouse and the garden around it. Posts, arches, long bars and roof panes are all
 * worked out from the same half ellipse, which springs from the eaves and peaks over the middle,
 * so a change to HALF, EAVES or TOP moves them together. The formula is written out in several
 * places, and these have to stay alike. The gables differ: only the one at +y has a door.
 */
import { GLASS, SETTS } from '../kit/finishes';
import type { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import { box, cylinder, plane, sheet, tube } from '../kit/shapes';
import type { Point } from '../kit/solid';

/** Half of its length and width. */
export const HALF = 7;
const EAVES = 3;
const TOP = 5.6;
const BAYS = 6;
const IRON = '#f4f7f1';
/**
 * Name and opacity come after the spread, so they replace those of GLASS while its doubleSided
 * stays.
 */
const PANES = { ...GLASS, name: 'Panes', opacity: 0.12 };

/**
 * A smaller disc needs a greater z than the larger one beneath it, or it would be hidden or
 * flicker.
 */
const stone = (place: Place, radius: number, z: number, color: string) =>
  place.at(0, 0, z, 0, () =>
    place.put(cylinder(radius, 0.01, 48, 0), color, { finish: SETTS, fine: 0.3, casts: false }),
  );

/** White iron and glass, its roof an arch from side to side. */
export function glasshouse(place: Place): void {
  place.put(plane(HALF * 2, HALF * 2), '#f3ead8', { finish: SETTS, fine: 0.28 });
  // Rings in the floor lead the eye to the middle.
  stone(place, 1.9, 0.004, '#8fb59a');
  stone(place, 1.65, 0.008, '#fbf4e6');
  stone(place, 0.9, 0.012, '#e6a48f');
  const step = (HALF * 2) / BAYS;
  // Thirteen points from wall to wall: i = 0 gives x = -7, z = 3, i = 6 the top at x = 0, z = 5.6,
  // and i = 12 comes down at x = 7.
  const arch = (y: number) =>
    Array.from({ length: 13 }, (_, i): Point => {
      const angle = (i / 12) * Math.PI;
      return [-Math.cos(angle) * HALF, y, EAVES + Math.sin(angle) * (TOP - EAVES)];
    });
  // Six bays need seven arches, hence <=; the first and last stand in the planes of the gables.
  for (let i = 0; i <= BAYS; i++) {
    const y = -HALF + i * step;
    place.put(tube(arch(y), 0.05, 5), IRON, { fine: 1 });
    for (const side of [-1, 1])
      place.at(side * HALF, y, 0, 0, () => place.put(box(0.12, 0.12, EAVES, 0.01), IRON, { fine: 0.8 }));
  }
  for (const angle of [0, 0.2, 0.4, 0.5, 0.6, 0.8, 1].map((part) => part * Math.PI)) {
    const [x, z] = [-Math.cos(angle) * HALF, EAVES + Math.sin(angle) * (TOP - EAVES)];
    place.put(
      tube(
        [
          [x, -HALF, z],
          [x, HALF, z],
        ],
        0.035,
        4,
      ),
      IRON,
      { fine: 2 },
    );
  }
  for (const end of [-1, 1]) gable(place, end);
  for (const side of [-1, 1]) {
    place.at(side * HALF, 0, 0, 0, () => place.put(box(0.16, HALF * 2, 0.5, 0.02), '#e0b9a2', { fine: 0.6 }));
    place.at(side * HALF, 0, 0.5, 0, () =>
      place.put(box(0.02, HALF * 2, EAVES - 0.5, 0), '#eefaf4', { finish: PANES, glow: true, casts: false }),
    );
  }
  // Twelve strips, as many as the arch tubes have segments, so the glass bends where the iron
  // does.
  const roof = sheet(12, 1, (u, v): Point => {
    const angle = u * Math.PI;
    return [-Math.cos(angle) * HALF, (v - 0.5) * HALF * 2, EAVES + Math.sin(angle) * (TOP - EAVES)];
  });
  place.put(roof, '#eefaf4', { finish: PANES, glow: true, casts: false });
}

/** The two ends: posts up to the arch, and a door for those who come in. */
function gable(place: Place, end: number) {
  // The same ellipse solved for height at a given x: 5.6 in the middle, about 5.45 at x = 2.33,
  // and 3 at the walls. Math.max keeps rounding at the edge from giving the root of a negative
  // number.
  const high = (x: number) => EAVES + (TOP - EAVES) * Math.sqrt(Math.max(0, 1 - (x / HALF) ** 2));
  place.at(0, end * HALF, 0, 0, () => {
    // Starts at 1 and stops before BAYS, since glasshouse has already set the corner posts.
    for (let i = 1; i < BAYS; i++) {
      const x = -HALF + (i * HALF * 2) / BAYS;
      place.at(x, 0, 0, 0, () => place.put(box(0.1, 0.1, high(x), 0.01), IRON, { fine: 0.9 }));
    }
    place.at(0, 0, EAVES - 0.05, 0, () => place.put(box(HALF * 2, 0.1, 0.1, 0), IRON, { fine: 1 }));
    // At the door end the low wall is two pieces from 1.3 to 7 on either side, which leaves 2.6
    // for the doors; the far end gets one piece of full width.
    const low = end > 0 ? [-1, 1].map((side) => [side * 4.15, 5.7] as const) : [[0, HALF * 2] as const];
    for (const [x, wide] of low)
      place.at(x, 0, 0, 0, () => place.put(box(wide, 0.16, 0.5, 0.02), '#e0b9a2', { fine: 0.6 }));
    place.at(0, 0, 0.5, 0, () =>
      place.put(box(HALF * 2, 0.02, EAVES - 0.5, 0), '#eefaf4', { finish: PANES, glow: true, casts: false }),
    );
    if (end < 0) return;
    for (const side of [-1, 1])
      place.at(side * 0.6, 0, 0, 0, () => {
        for (const x of [-0.52, 0.52])
          place.at(x, 0, 0, 0, () => place.put(box(0.1, 0.12, 2.4, 0.01), '#4f8f6c', { fine: 0.8 }));
        place.at(0, 0, 0.06, 0, () => place.put(box(1, 0.05, 0.78, 0.01), '#4f8f6c', { fine: 0.5 }));
        for (const z of [0, 0.8, 2.3])
          place.at(0, 0, z, 0, () => place.put(box(1.1, 0.1, 0.12, 0.01), '#4f8f6c', { fine: 0.8 }));
      });
  });
}

/** Lawn, hedges and trees, as far as one sees through the glass. */
export function garden(place: Place): void {
  place.at(0, 0, -0.06, 0, () => place.put(plane(90, 90), '#9cc46a', { fine: 3 }));
  const greens = ['#86b84e', '#6f9f4b', '#a5c45c', '#8fbe56'];
  for (let i = 0; i < 30; i++) {
    const angle = (i / 30) * Math.PI * 2;
    place.at(Math.cos(angle) * 17, Math.sin(angle) * 17, 0, 0, () =>
      bush(place, 2.4, 3, greens[i % 4]!, 300 + i),
    );
    // Ten trees, on a ring of 13 that clears the house corners at about 9.9. Only multiples of 3
    // get here, so i / 3 is a whole number and a valid index into greens.
    if (i % 3 === 0)
      place.at(Math.cos(angle) * 13, Math.sin(angle) * 13, 0, 0, () =>
        tree(place, 6 + (i % 4), greens[(i / 3) % 4]!, 340 + i),
      );
  }
}
