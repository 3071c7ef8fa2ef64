/*
 * Builds the entrance to a race and a car. The gate reuses the plaza's doorway, gives it the road
 * to show inside, and hangs a chequered banner before it. The car is a stack of cushions and boxes
 * put through one helper; that helper moves a solid but does not turn it, so the wheels are laid
 * on their side beforehand.
 */
import type { Place } from '../../places/kit/place';
import { box, cushion, cylinder, sheet } from '../../places/kit/shapes';
import type { Point, Solid } from '../../places/kit/solid';
import { road } from './glimpses';
import { doorway } from './plaza';

const SQUARE = 0.17;
/**
 * COLUMNS must stay odd: the banner darkens every second square by number, so 12 ends the first
 * row and 14 falls in the second column of the next. An even count would give stripes.
 */
const [COLUMNS, ROWS] = [13, 3];

/** The gatehouse to the race track, under a chequered banner. */
export function raceGate(place: Place): void {
  doorway(place, '#d8432f', road);
  const [width, height] = [COLUMNS * SQUARE, ROWS * SQUARE];
  place.at(0, -0.3, 2.5, 0, () => place.put(box(width, 0.04, height, 0.002), '#ffffff', { glow: true }));
  for (let i = 0; i < COLUMNS * ROWS; i += 2) {
    const [left, foot] = [(i % COLUMNS) * SQUARE - width / 2, 2.5 + Math.floor(i / COLUMNS) * SQUARE];
    // Lies 0.005 before the white box, whose front is at y −0.32.
    place.at(left, -0.325, foot, 0, () =>
      place.put(
        sheet(1, 1, (u, v): Point => [u * SQUARE, 0, v * SQUARE]),
        '#22222c',
        { glow: true, thin: true },
      ),
    );
  }
}

const [YELLOW, SHADE, DARK] = ['#ffb61e', '#d18a0c', '#232a44'];

/** Lies on its side: it rolls along y. */
function wheel(radius: number, width: number): Solid {
  // Swapping x and z with one sign changed is a true turn, so the triangles keep their winding and
  // the index can be used as it is.
  const { position, index } = cylinder(radius, width, 22, 0.05);
  const turned: number[] = [];
  for (let i = 0; i < position.length; i += 3)
    turned.push(position[i + 2]! - width / 2, position[i + 1]!, -position[i]!);
  return { position: turned, index };
}

/** The yellow car that one has just driven, with its nose to −y. */
export function raceCar(place: Place): void {
  const put = (x: number, y: number, z: number, solid: Solid, colour: string, glow = false) =>
    place.at(x, y, z, 0, () => place.put(solid, colour, glow ? { glow: true } : {}));
  put(0, 0, 0.44, cushion(1.56, 3.5, 0.5, 5, 28), YELLOW);
  put(0, 0, 0.24, cushion(1.5, 3.2, 0.24, 6, 24), DARK);
  put(0, 0.35, 0.66, cushion(1.02, 1.5, 0.24, 5, 24), DARK);
  put(0, 0.95, 0.68, cushion(0.62, 0.34, 0.5, 5, 18), '#39415f');
  put(0, -0.36, 0.62, box(1, 0.04, 0.26, 0.015), '#c8dcf5', true);
  for (const side of [-1, 1]) {
    for (const [y, radius] of [
      [-1.12, 0.31],
      [1.14, 0.35],
    ] as const) {
      // Set at its own radius, so that it stands on z 0.
      put(side * 0.76, y, radius, wheel(radius, 0.3), '#1b1b24');
      put(side * 0.9, y, radius, wheel(radius * 0.5, 0.06), '#d9deea');
    }
    put(side * 0.5, 1.5, 0.62, box(0.07, 0.16, 0.36, 0.01), SHADE);
    put(side * 0.5, 1.72, 0.44, box(0.34, 0.06, 0.13, 0.03), '#ff4b3e', true);
    put(side * 0.48, -1.7, 0.42, box(0.28, 0.08, 0.12, 0.03), '#fff6d8', true);
  }
  put(0, 1.54, 0.97, box(1.62, 0.34, 0.06, 0.02), YELLOW);
}
