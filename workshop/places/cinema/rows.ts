/*
 * Lays out the armchairs in nested frames: one for each block at the height of its row, and in it
 * one for each seat and arm. A seat is drawn and reported to sit in the same frame.
 */
import type { Place } from '../kit/place';
import type { Sit } from '../kit/room';
import { box } from '../kit/shapes';
import { moved, turned } from '../kit/solid';
import { rise } from './hall';

const VELVET = '#c8353c';
const ROWS = [-2.75, -1.25, 0.25, 1.75, 3.25];
const STEP = 0.74;
const SEATS = 5;

/** Two blocks of seats, with a way between them and one along each wall. */
export function rows(place: Place, sit: Sit): void {
  // A block is 5 × 0.74 = 3.7 wide with its centre 2.9 from the middle, so it runs from 1.05 to
  // 4.75 and leaves a way 2.1 wide.
  for (const [row, y] of ROWS.entries())
    for (const side of [-1, 1])
      place.at(side * (1.05 + (SEATS * STEP) / 2), y, rise(y), 0, () => {
        place.block(SEATS * STEP, 0.4);
        // Neighbours share an arm, so five seats need six.
        for (let i = 0; i <= SEATS; i++) place.at((i - SEATS / 2) * STEP, 0, 0, 0, () => arm(place));
        for (let i = 0; i < SEATS; i++)
          place.at((i + 0.5 - SEATS / 2) * STEP, 0, 0, 0, () => {
            seat(place);
            // No position is passed, so this call belongs inside the seat's own frame. Ids run
            // from row0a0 to row4b4 and must stay unique.
            sit(`row${row}${side < 0 ? 'a' : 'b'}${i}`, 'armchair', 0.48);
          });
      });
}

function seat(place: Place) {
  const cloth = { fine: 0.4 };
  place.put(moved(box(0.62, 0.52, 0.16, 0.05), 0, -0.04, 0.31), VELVET, cloth);
  place.put(moved(turned(box(0.62, 0.13, 0.68, 0.05), -0.14), 0, 0.22, 0.4), VELVET, cloth);
}

function arm(place: Place) {
  place.put(moved(box(0.05, 0.42, 0.58, 0), 0, 0.02, -0.06), '#2e2440', { fine: 0.8 });
  place.put(moved(box(0.09, 0.46, 0.05, 0.015), 0, 0, 0.52), '#b98552', { fine: 0.8 });
}
