/*
 * Shapes the cellar's casks from curved sheets and flat discs. A small barrel lies along x, and
 * `stack` repeats it nine times with slight changes of shade; the great cask is built of discs set
 * into one another and looks along y. Both reserve their ground with `block` before they draw.
 */
import { WOOD } from '../kit/finishes';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { box, cylinder, sheet } from '../kit/shapes';
import { moved, turned, type Point } from '../kit/solid';

/**
 * The belly comes down to 0.06, but over the beams a barrel is narrower and ends at 0.09, so it
 * sinks slightly into their height of 0.1.
 */
const [RADIUS, LENGTH, MIDDLE] = [0.46, 0.95, 0.52];

/** Five on two beams and four on those, their lids to the middle of the room; `side` is that of their wall. */
export function stack(place: Place, side: number): void {
  const step = RADIUS * 2.02;
  place.block(LENGTH + 0.1, 5 * step);
  for (const x of [-0.3, 0.3])
    place.put(moved(box(0.1, 5 * step, 0.1, 0.01), x, 0, 0), '#6d4a2e', { finish: WOOD, fine: 0.6 });
  // Even numbers lie below, odd ones in the gaps above. Their centres are then about 0.916 apart,
  // a little under two radii (0.92), so they touch.
  for (let i = 0; i < 9; i++)
    place.at(0, ((i - 4) * step) / 2, (i % 2) * step * 0.85, 0, () => barrel(place, side, i));
}

/** As high as the wall and half in it, the cellar's year on its lid. It looks to −y. */
export function greatCask(place: Place): void {
  const disc = (radius: number, deep: number) => turned(cylinder(radius, deep, 36, 0.02), Math.PI / 2);
  place.block(2.6, 1.3);
  for (const x of [-0.75, 0.75])
    place.put(moved(box(0.5, 0.6, 0.5, 0.03), x, -0.3, 0), '#d8d0c2', { fine: 0.3 });
  place.at(0, 0, 1.5, 0, () => {
    // Each smaller disc is deeper and so stands out before the last: 0.5, 0.56, 0.59, with the
    // year at 0.6.
    place.put(disc(1.3, 0.5), '#4d4a48', { fine: 0.4 });
    place.put(disc(1.22, 0.56), '#8a5630', { finish: WOOD, fine: 0.3 });
    place.put(disc(1.08, 0.59), '#b98450', { finish: WOOD, fine: 0.2 });
    place.at(0, -0.6, 0.2, 0, () =>
      place.put(letters('1887', 0.5, 'serif', 0.03), '#ffdf94', { glow: true }),
    );
    place.put(moved(disc(0.045, 0.2), 0, -0.58, -0.7), '#e0b05c');
    place.put(moved(cylinder(0.03, 0.24, 8, 0.005), 0, -0.74, -0.82), '#e0b05c');
    place.lamp([0, -2, 1], '#ffe2bd', 1.3, 0.2);
  });
}

function barrel(place: Place, side: number, nth: number): void {
  // `u` goes round and `v` from end to end. The radius is 0.46 in the middle and 0.86 of that at
  // the ends.
  const round = (u: number, v: number, wider = 1): Point => {
    const swell = RADIUS * (0.86 + 0.14 * Math.sin(v * Math.PI)) * wider;
    const angle = u * Math.PI * 2;
    return [(v - 0.5) * LENGTH, Math.cos(angle) * swell, MIDDLE + Math.sin(angle) * swell];
  };
  const shade = 0.9 + 0.05 * (nth % 3);
  place.put(
    sheet(18, 6, (u, v) => round(u, v)),
    '#a07850',
    { finish: WOOD, fine: 0.3, thin: true, tone: () => shade },
  );
  // `side` turns the lid's winding along with its place, so that it faces the room on either wall.
  // The 0.999 leaves a tiny hole in the middle instead of triangles without area.
  const lid = sheet(18, 1, (u, v): Point => {
    const angle = -u * Math.PI * 2 * side;
    const reach = (1 - v * 0.999) * RADIUS * 0.84;
    return [-side * (LENGTH / 2 - 0.03), Math.cos(angle) * reach, MIDDLE + Math.sin(angle) * reach];
  });
  place.put(lid, '#c29a6c', { finish: WOOD, fine: 0.3, thin: true });
  // Hoops follow the same curve, 1.5% wider, or they would vanish in the wood.
  for (const v of [0.16, 0.84])
    place.put(
      sheet(18, 1, (u, w) => round(u, v + (w - 0.5) * 0.07, 1.015)),
      '#5c5a5a',
      { fine: 0.6, thin: true, casts: false },
    );
}
