import { WOOD } from '../kit/finishes';
import type { Place } from '../kit/place';
import { box, sheet } from '../kit/shapes';
import type { Point } from '../kit/solid';

const [RADIUS, LENGTH, MIDDLE] = [0.46, 0.95, 0.52];

/** Lying on two beams, its lid to the middle of the room; `side` is that of its wall. */
export function barrel(place: Place, side: number, nth: number): void {
  const round = (u: number, v: number, wider = 1): Point => {
    const swell = RADIUS * (0.86 + 0.14 * Math.sin(v * Math.PI)) * wider;
    const angle = u * Math.PI * 2;
    return [(v - 0.5) * LENGTH, Math.cos(angle) * swell, MIDDLE + Math.sin(angle) * swell];
  };
  const shade = 0.9 + 0.05 * (nth % 3);
  place.put(
    sheet(18, 6, (u, v) => round(u, v)),
    '#b57a45',
    { finish: WOOD, fine: 0.3, thin: true, tone: () => shade },
  );
  const lid = sheet(18, 1, (u, v): Point => {
    const angle = -u * Math.PI * 2 * side;
    const reach = (1 - v * 0.999) * RADIUS * 0.84;
    return [-side * (LENGTH / 2 - 0.03), Math.cos(angle) * reach, MIDDLE + Math.sin(angle) * reach];
  });
  place.put(lid, '#cd9259', { finish: WOOD, fine: 0.3, thin: true });
  for (const v of [0.16, 0.84])
    place.put(
      sheet(18, 1, (u, w) => round(u, v + (w - 0.5) * 0.07, 1.015)),
      '#5c5a5a',
      { fine: 0.6, thin: true, casts: false },
    );
  for (const x of [-0.3, 0.3])
    place.at(x, 0, 0, 0, () => place.put(box(0.1, 0.7, 0.1, 0.01), '#6d4a2e', { finish: WOOD, fine: 0.6 }));
}
