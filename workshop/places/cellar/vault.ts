/*
 * Draws the cellar's shell and the steps up to its door. One curve, `across`, gives the outline of
 * walls and vault; both the stone skin and the ribs take their points from it, so they keep
 * together when a size changes. The width and the two ends are shared with the room that furnishes
 * it.
 */
import { BLOCKS, SETTS, WOOD } from '../kit/finishes';
import type { Place } from '../kit/place';
import { ball, board, box, sheet, tube } from '../kit/shapes';
import { moved, type Point } from '../kit/solid';

export const WIDE = 6.4;
/** Where its two ends are. */
export const [FAR, NEAR] = [-4.5, 7.5];
const LONG = NEAR - FAR;
const HIGH = 2.1;
const VAULT = 1.3;
const STONE = '#c9c8c6';
const DRESSED = '#d8d0c2';
const FLAGS = { ...SETTS, name: 'Flags', metres: 7 };

/** Measured along the wall, up and over, so that the courses stay as high as they are. */
const ARC = Math.PI * Math.sqrt(((WIDE / 2) ** 2 + VAULT ** 2) / 2);
/**
 * Two walls and the arch, about 11.87 in all; the arch is half an ellipse, its length a close
 * approximation.
 */
const ROUND = 2 * HIGH + ARC;

/**
 * 0 is the foot of the wall at −x, 1 that of the wall at +x. So 0.1 is 1.19 up the first wall, and
 * 0.5 is the crown at 3.4.
 */
function across(part: number, y: number): Point {
  const way = part * ROUND;
  if (way < HIGH) return [-WIDE / 2, y, way];
  if (way > HIGH + ARC) return [WIDE / 2, y, ROUND - way];
  const angle = ((way - HIGH) / ARC) * Math.PI;
  return [(-Math.cos(angle) * WIDE) / 2, y, HIGH + Math.sin(angle) * VAULT];
}

export function vault(place: Place): void {
  const stone = { finish: BLOCKS, fine: 0.22 };
  place.at(0, (FAR + NEAR) / 2, -0.1, 0, () =>
    place.put(box(WIDE, LONG, 0.1, 0), '#c4c0bc', { finish: FLAGS, fine: 0.22 }),
  );
  const arch = sheet(48, 16, (u, v) => across(u, NEAR - v * LONG), true);
  const { metres = 1 } = BLOCKS;
  // Swaps the two coordinates and scales them to metres, so that the courses run along the cellar.
  // `all` is the old list, which `map` leaves alone, so both halves of a pair are still there to
  // read.
  arch.uv = arch.uv!.map((_, i, all) =>
    i % 2 === 0 ? (all[i + 1]! * LONG) / metres : (all[i - 1]! * ROUND) / metres,
  );
  place.put(arch, STONE, stone);
  // The end walls go 0.1 above the arch to leave no slit. `Math.max` keeps a rounding error from
  // making the root NaN at the edges.
  for (const end of [FAR, NEAR])
    place.at(0, end, 0, end > 0 ? 0 : Math.PI, () =>
      place.put(
        sheet(24, 4, (u, v): Point => [
          (u - 0.5) * WIDE,
          0,
          v * (HIGH + 0.1 + VAULT * Math.sqrt(Math.max(0, 1 - (2 * u - 1) ** 2))),
        ]),
        STONE,
        stone,
      ),
    );
  for (const y of [-2.3, 1.1, 4.5]) {
    const rib = Array.from({ length: 33 }, (_, i) => across(i / 32, y));
    place.put(tube(rib, 0.17, 6), DRESSED, { fine: 0.3 });
  }
}

/** Up to the blue door, through whose pane the day of the square comes in. */
export function stairs(place: Place): void {
  const [steps, rise, tread] = [5, 0.17, 0.28];
  place.at(0, NEAR, 0, 0, () => {
    place.block(2.2, 2 * steps * tread);
    for (let step = 0; step < steps; step++) {
      // The lowest step is the deepest, 1.4, and each one above is 0.28 shorter, so there is no
      // hollow beneath. The door stands at 0.85.
      const deep = (steps - step) * tread;
      place.put(moved(box(2.2, deep, rise, 0.02), 0, -deep / 2, step * rise), DRESSED, { fine: 0.3 });
    }
    place.at(0, -0.05, steps * rise, 0, () => {
      place.put(box(1.5, 0.1, 2.2, 0.02), DRESSED, { fine: 0.4 });
      place.put(box(1.1, 0.16, 2, 0.02), '#3c5a8f', { finish: WOOD, fine: 0.4 });
      place.put(moved(board(0.6, 0.45), 0, -0.085, 1.3), '#dff1ff', { glow: true, casts: false });
      place.put(moved(ball(0.04, 8), 0.4, -0.11, 1), '#e0b05c');
      place.lamp([0, -0.9, 1.5], '#b9d6ff', 1.5, 0.25);
    });
  });
}
