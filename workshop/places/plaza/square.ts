/*
 * Lays the ground of the square and builds its fountain and tree beds around the current origin.
 * Flat layers are stacked a few millimetres apart, and round parts come either from lathe
 * profiles, given as radius and height, or from sheets whose function maps u and v to a point. The
 * fountain and the beds also block their own footprint, so callers only have to place them.
 */
import { SETTS, WAVES } from '../kit/finishes';
import type { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import { ball, box, cylinder, lathe, plane, sheet } from '../kit/shapes';
import type { Point } from '../kit/solid';

/**
 * Half the side of the square. The floor rectangles and the café's seats in index.ts are derived
 * from it, but many positions there are plain numbers and would not follow a change.
 */
export const HALF = 20;

/** Paving: setts all over, a ring and two walks of wave mosaic. */
export function paving(place: Place): void {
  place.put(plane(2 * HALF + 0.4, 2 * HALF + 0.4), '#f3e9d8', { finish: SETTS, fine: 0.16 });
  for (const at of [-16, -8, 8, 16]) {
    for (const turn of [0, Math.PI / 2]) {
      // Each layer needs its own height, or overlapping surfaces would flicker. The setts lie at
      // 0, the strips at 0.006, the crossing strips at about 0.0076, the mosaic at 0.012 and its
      // borders at 0.014.
      place.at(0, 0, 0.006 + turn * 0.001, turn, () =>
        place.at(0, at, 0, 0, () =>
          place.put(plane(2 * HALF, 0.36), '#d3cbbd', { finish: SETTS, casts: false, fine: 0.2 }),
        ),
      );
    }
  }
  const ring = (inner: number, outer: number) =>
    sheet(
      72,
      2,
      (u, v): Point => {
        const angle = u * Math.PI * 2;
        const reach = inner + (outer - inner) * v;
        // The angle runs backwards so that the sheet's front side points up.
        return [Math.cos(-angle) * reach, Math.sin(-angle) * reach, 0];
      },
      true,
    );
  const mosaic = ring(3.6, 6);
  // Even entries are u, so the pattern repeats ten times round the ring while v stays as it is.
  // The factor must be whole for the pattern to join where u goes from 1 back to 0.
  mosaic.uv = mosaic.uv?.map((value, i) => (i % 2 === 0 ? value * 10 : value));
  place.at(0, 0, 0.012, 0, () => place.put(mosaic, '#fff8ea', { finish: WAVES, casts: false, fine: 0.2 }));
  // The borders cover 3.4 to 3.6 and 6 to 6.2, meeting the mosaic's edges exactly.
  for (const radius of [3.5, 6.1]) {
    place.at(0, 0, 0.014, 0, () =>
      place.put(ring(radius - 0.1, radius + 0.1), '#cdbfa6', { finish: SETTS, casts: false, fine: 0.3 }),
    );
  }
}

export function fountain(place: Place): void {
  place.block(4.6, 4.6);
  const stone = '#e9dfcc';
  // The profile climbs the outside, crosses the rim and comes down the inner wall. At the water's
  // height of 0.38 that wall has a radius of about 2.16, which is the reach of the water sheet
  // below.
  const basin: [number, number][] = [
    [2.55, 0],
    [2.55, 0.1],
    [2.42, 0.14],
    [2.4, 0.4],
    [2.5, 0.46],
    [2.5, 0.54],
    [2.18, 0.54],
    [2.14, 0.2],
  ];
  place.put(lathe(basin, 48), stone, { fine: 0.3 });
  place.at(0, 0, 0.38, 0, () =>
    place.put(
      sheet(48, 6, (u, v): Point => {
        const angle = -u * Math.PI * 2;
        const reach = 2.16 * v;
        return [Math.cos(angle) * reach, Math.sin(angle) * reach, 0.012 * Math.sin(v * 22)];
      }),
      '#6fc3cf',
      { fine: 0.25, tone: ({ x, y }) => 0.85 + 0.15 * Math.sin(Math.hypot(x, y) * 9) },
    ),
  );
  place.put(
    lathe(
      [
        [0.5, 0.2],
        [0.42, 0.5],
        [0.2, 0.62],
        [0.16, 1.15],
        [0.24, 1.22],
        [0.9, 1.42],
        [1.02, 1.5],
        [1.0, 1.55],
        [0.86, 1.5],
        [0.2, 1.4],
      ],
      32,
    ),
    stone,
    { fine: 0.3 },
  );
  place.put(
    lathe(
      [
        [0.12, 1.4],
        [0.1, 1.9],
        [0.16, 1.95],
        [0.5, 2.08],
        [0.54, 2.14],
        [0.46, 2.13],
        [0.1, 2.06],
        [0.06, 2.3],
        [0, 2.34],
      ],
      24,
    ),
    stone,
    { fine: 0.3 },
  );
  // The disc is wider than the bowl's hollow at this height, so its edge is hidden in the stone.
  place.at(0, 0, 1.47, 0, () => place.put(cylinder(0.9, 0.02, 32), '#7fcdd8'));
  for (let i = 0; i < 12; i++) {
    const angle = (i / 12) * Math.PI * 2;
    // A ribbon that falls along a parabola and widens from 0.07 to 0.14. With low 1.53 it starts
    // at the upper bowl's lip, passes about 1.25 halfway and ends at 0.4, just above the lower
    // water.
    const jet = (start: number, low: number, reach: number) =>
      sheet(5, 10, (u, v): Point => {
        const side = (u - 0.5) * 0.07 * (1 + v);
        const out = start + reach * v;
        return [
          Math.cos(angle) * out - Math.sin(angle) * side,
          Math.sin(angle) * out + Math.cos(angle) * side,
          low * (1 - v * v) + 0.4 * v * v,
        ];
      });
    place.put(jet(1.0, 1.53, 0.42), '#e8fbff', { thin: true, casts: false, finish: WATER });
  }
  place.at(0, 0, 2.38, 0, () => place.put(ball(0.09, 10, 1.6), '#e8fbff', { thin: true }));
}

/**
 * Read only when fountain() runs, so it may be declared after it, as long as nothing calls
 * fountain() while this module is still loading.
 */
const WATER = { name: 'Water', opacity: 0.5, doubleSided: true };

/** A square bed with a stone rim wide enough to sit on, a tree and low bushes. */
export function treeBed(place: Place, height: number, color: string, seed: number): void {
  const half = 1.05;
  place.block(2 * half + 0.1, 2 * half + 0.1);
  for (let side = 0; side < 4; side++) {
    place.at(0, 0, 0, (side * Math.PI) / 2, () =>
      place.at(0, -half + 0.14, 0, 0, () =>
        place.put(box(2 * half, 0.28, 0.45, 0.04), '#e4d9c6', { fine: 0.3 }),
      ),
    );
  }
  // The soil is 1.7 wide and the opening 1.54, so its edges disappear into the rim.
  place.at(0, 0, 0.3, 0, () => place.put(plane(1.7, 1.7), '#6a5240', { fine: 0.3 }));
  place.at(0, 0, 0.3, seed, () => tree(place, height, color, seed));
  const flowers = ['#e8a33d', '#e77a8c', '#86ab52', '#f2e3d0'];
  for (let i = 0; i < 4; i++) {
    const angle = Math.PI / 4 + (i * Math.PI) / 2;
    // The diagonals put each bush about 0.6 from the middle in x and y, in a corner of the bed.
    // Adding seed rotates the colours between beds.
    place.at(Math.cos(angle) * 0.85, Math.sin(angle) * 0.85, 0.3, 0, () =>
      bush(place, 0.34, 0.42, flowers[(i + seed) % 4] as string, seed * 7 + i),
    );
  }
}
