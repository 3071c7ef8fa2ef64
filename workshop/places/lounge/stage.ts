/*
 * Builds the lounge's stage against the south wall, with its ramp, furniture, lights and screen.
 * Floor positions are given in room coordinates, and whatever stands on the stage starts at
 * STAGE.high. The exported sizes describe the same stage to other modules, so they have to change
 * together with what is built from them here.
 */
import { WOOD } from '../kit/finishes';
import { microphone, speaker, spotBar } from '../kit/lounge-things';
import { pottedPlant } from '../kit/indoor';
import type { Place } from '../kit/place';
import { box, cushion, prism, tube } from '../kit/shapes';
import { moved, turned } from '../kit/solid';
import { DEEP, HIGH } from './shell';

/**
 * front is −DEEP / 2 + deep, here −8 + 3.5, written out by hand. Change deep or DEEP and it must
 * be worked out again, or the ramp and light strip leave the edge.
 */
export const STAGE = { wide: 11, deep: 3.5, high: 0.4, front: -4.5 };
/** Length of the way up to the stage. */
export const RAMP = 1.5;
export const SCREEN = { width: 6.4, height: 3.6 };

export function stage(place: Place): void {
  const { wide, deep, high, front } = STAGE;
  place.in('Stage', () => {
    const round = 0.6;
    // Seen from above, with y = 0 at the wall and y = deep at the front, where both corners are
    // cut off by round.
    const outline: [number, number][] = [
      [-wide / 2, 0],
      [wide / 2, 0],
      [wide / 2, deep - round],
      [wide / 2 - round, deep],
      [-wide / 2 + round, deep],
      [-wide / 2, deep - round],
    ];
    place.at(0, -DEEP / 2, 0, 0, () =>
      place.put(prism(outline, high), '#e0ab72', { finish: WOOD, fine: 0.18 }),
    );
    // The straight part of the front edge is 11 − 2 × 0.6 = 9.8 wide, so a strip of 9.7 stops just
    // before the cut corners.
    place.at(0, front + 0.02, high - 0.06, 0, () =>
      place.put(box(wide - 1.3, 0.03, 0.03, 0), '#ffe6b5', { glow: true }),
    );
    place.at(0, front, 0, Math.PI / 2, () => {
      const wedge: [number, number][] = [
        [-0.01, 0],
        [RAMP, 0],
        [0, high],
        [-0.01, high],
      ];
      // The wedge is drawn as a side view and extruded 4 upwards. Turning it lays that length
      // along y from −4 to 0, and the move by 2 centres it. The quarter turn outside then makes it
      // fall towards the room.
      place.put(moved(turned(prism(wedge, 4), Math.PI / 2), 0, 2, 0), '#efc08a', {
        finish: WOOD,
        fine: 0.18,
      });
    });
    for (const side of [-1, 1]) {
      place.at(side * 4.7, -7.1, high, side * 0.35, () => speaker(place));
      // In the corners: between them and the stage are the doors.
      place.at(side * 9.1, -7.1, 0, 0, () => {
        pottedPlant(place, 2.1, '#f4eadb', '#5c9a58', 410 + side);
        place.block(0.6, 0.6);
      });
    }
    place.at(1.6, -5.6, high, Math.PI, () => microphone(place));
    place.at(-1.7, -5.9, high, Math.PI - 0.35, () => highChair(place));
    place.at(-0.4, -6.1, high, Math.PI, () => highChair(place));
    place.at(0, -6.1, HIGH - 0.75, Math.PI, () => spotBar(place, 9, 6));
    for (const x of [-3, 0, 3]) place.lamp([x, -5, 3], '#ffefd6', 1.5, 0.4);
  });
  place.in('Screen', () => {
    place.at(0, -DEEP / 2 + 0.08, 0.82, Math.PI, () => {
      place.put(box(SCREEN.width + 0.16, 0.12, SCREEN.height + 0.16, 0.02), '#1d2226', { fine: 0.6 });
      // After the half turn −y is the room's side, so the picture lies just in front of the frame.
      place.at(0, -0.065, 0.08, 0, () =>
        place.put(box(SCREEN.width, 0.01, SCREEN.height, 0), '#2f6d86', {
          glow: true,
          fine: 0.5,
          // Brighter towards the top and the middle: 0.62 at the bottom centre, 0.97 at the top
          // centre.
          tone: ({ x, z }) => 0.5 + 0.35 * (z / SCREEN.height) + 0.12 * Math.cos(x * 0.9),
        }),
      );
    });
  });
}

function highChair(place: Place) {
  for (const [x, y] of [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ] as const)
    place.put(
      tube(
        [
          [x * 0.21, y * 0.21, 0],
          [x * 0.15, y * 0.15, 0.62],
        ],
        0.014,
        6,
      ),
      '#b98555',
    );
  // The backrest below is at +y, so a sitter looks to −y; stage turns the chairs by about π to
  // face the room. They are scenery, as sit is not called for them.
  place.put(moved(cushion(0.46, 0.44, 0.1, 5, 20), 0, 0, 0.66), '#e2674e', { fine: 0.3 });
  place.put(moved(cushion(0.44, 0.08, 0.34, 5, 20), 0, 0.2, 0.86), '#e2674e', { fine: 0.3 });
}
