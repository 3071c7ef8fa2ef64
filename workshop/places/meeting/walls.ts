/*
 * Builds everything around the table of a meeting room: shell, ceiling, door, window wall, board
 * and the green outside. The entry point opens one named group after another and hands the same
 * place to a helper for the larger ones, each of which sets its own origin and works in local
 * measures from there. Walls, frames and fittings all derive from the same few constants, with z
 * up and y running from the board to the door, so a changed constant moves the parts together.
 */
import { GLASS, PLASTER, WOOD } from '../kit/finishes';
import { awning } from '../kit/houses';
import { pendant, pictureFrame } from '../kit/indoor';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import { ball, box, cushion, cylinder, plane } from '../kit/shapes';
import { moved, turned } from '../kit/solid';

export const WIDE = 10;
/** Where the wall with the board is, and the one with the door. The table stands at the origin. */
export const [FAR, NEAR] = [-5, 7.5];
/**
 * The table and not the room's centre is the origin, so things that span the depth need an offset:
 * the depth is 12.5 and its middle lies at y = 1.25.
 */
const DEEP = NEAR - FAR;
const MIDDLE = (FAR + NEAR) / 2;
export const SCREEN = { width: 3.2, height: 1.8, foot: 0.95 } as const;
const HIGH = 3.4;
const CLAY = '#cf7656';

export function room(place: Place): void {
  const wall = { finish: PLASTER, fine: 0.2 };
  place.in('Shell', () => {
    place.at(0, MIDDLE, -0.2, 0, () =>
      place.put(box(WIDE, DEEP, 0.2, 0), '#e6d0b2', { finish: WOOD, fine: 0.22 }),
    );
    // Each wall is 0.2 thick and centred 0.1 outside the room, so that its inner face lies exactly
    // on FAR, NEAR or the side line. The extra 0.4 of width covers the ends of the side walls.
    place.at(0, FAR - 0.1, -0.2, 0, () => place.put(box(WIDE + 0.4, 0.2, HIGH + 0.2, 0), CLAY, wall));
    place.at(0, NEAR + 0.1, -0.2, 0, () => place.put(box(WIDE + 0.4, 0.2, HIGH + 0.2, 0), '#fbf1e0', wall));
    // Only the side at negative x is closed here; windows() builds the opposite one.
    place.at(-WIDE / 2 - 0.1, MIDDLE, -0.2, 0, () =>
      place.put(box(0.2, DEEP, HIGH + 0.2, 0), '#fbf1e0', wall),
    );
  });
  place.in('Ceiling', () => {
    place.at(0, MIDDLE, HIGH, 0, () =>
      place.put(box(WIDE + 0.4, DEEP + 0.4, 0.2, 0), '#fffaf0', { fine: 0.5 }),
    );
    for (const x of [-1.25, 1.25])
      for (const y of [-1.3, 1.3]) place.at(x, y, HIGH, 0, () => pendant(place, 0.5, '#2f6f73', 0.27, 1.4));
    // The day doesn’t reach the side away from the windows.
    for (const y of [-2.5, 2, 5.5]) place.lamp([-2.8, y, 1.7], '#e4efff', 0.5, 0.6);
  });
  place.in('Door', () => place.at(0, NEAR, 0, 0, () => wayIn(place)));
  place.in('Windows', () => windows(place));
  place.in('Board', () => board(place));
  place.in('Outside', () => street(place));
}

/** The door, pegs with what people have left on them, and pictures. */
function wayIn(place: Place) {
  place.put(box(2, 0.1, 2.4, 0.015), '#f7efe0', { fine: 0.5 });
  for (const side of [-1, 1]) {
    // Each leaf is 0.86 wide around 0.44, so it reaches from 0.01 to 0.87 and leaves a slit of
    // 0.02 between the two.
    place.put(moved(box(0.86, 0.16, 2.28, 0.015), side * 0.44, 0, 0), '#2f6f73', { fine: 0.4 });
    // A hundredth deeper than the leaf, so that the pane shows on both faces instead of sharing
    // their surface.
    place.put(moved(box(0.5, 0.17, 0.9, 0), side * 0.44, 0, 1.15), '#e8f5f8', { glow: true, casts: false });
    place.put(moved(ball(0.035, 8), side * 0.1, -0.11, 1.02), '#e0b05c');
  }
  place.put(moved(box(1.9, 0.06, 0.1, 0.01), -2.7, -0.03, 1.7), '#d9a066', { finish: WOOD, fine: 0.5 });
  // The pegs stand at x = -3.4, -2.93, -2.46 and -1.99, within the rail that runs from -3.65 to
  // -1.75.
  for (const [i, color] of ['#d9664f', '#e9ad45', '', '#5f6fb0'].entries())
    place.at(-3.4 + i * 0.47, -0.09, 1.74, 0, () => {
      place.put(ball(0.035, 8), '#2f4a50');
      if (color) place.put(moved(cushion(0.38, 0.13, 0.9, 3, 12), 0, 0, -0.46), color, { fine: 0.4 });
    });
  for (const i of [0, 1]) place.at(2 + i * 1.05, 0, 1.25, 0, () => pictureFrame(place, 0.8, 0.95, 770 + i));
}

function windows(place: Place) {
  const frame = '#2f4a50';
  place.at(WIDE / 2 + 0.1, MIDDLE, 0, 0, () => {
    place.put(box(0.2, DEEP, 0.7, 0), '#fbf1e0', { finish: PLASTER, fine: 0.4 });
    // The rails close the gaps between wall and glass: the parapet ends at 0.7, the glass runs
    // from 0.8 to 2.9, and the wall above starts at 3.0.
    for (const z of [0.7, HIGH - 0.5])
      place.at(0, 0, z, 0, () => place.put(box(0.24, DEEP, 0.12, 0.01), frame, { fine: 0.6 }));
    place.at(0, 0, HIGH - 0.4, 0, () =>
      place.put(box(0.2, DEEP, 0.45, 0), '#fbf1e0', { finish: PLASTER, fine: 0.4 }),
    );
    // Seven posts for six bays of about 2.08, hence the <=: the first and the last stand at the
    // two ends.
    for (let i = 0; i <= 6; i++)
      place.at(0, -DEEP / 2 + i * (DEEP / 6), 0.7, 0, () =>
        place.put(box(0.16, 0.1, HIGH - 1.1, 0), frame, { fine: 0.7 }),
      );
    // The changed opacity needs a finish name of its own, because materials are kept by name when
    // the model is written.
    place.at(0, 0, 0.8, 0, () =>
      place.put(box(0.01, DEEP, HIGH - 1.3, 0), '#e8f5f8', {
        finish: { ...GLASS, name: 'Panes', opacity: 0.1 },
        glow: true,
        casts: false,
      }),
    );
  });
}

/** The end that everybody looks at: what is talked about, and between which cloths there is to choose. */
function board(place: Place) {
  // After the half turn, negative y points into the room and x grows to the right for somebody
  // facing the board, so the samples read A to D.
  place.at(0, FAR, 0, Math.PI, () => {
    const { width, height, foot } = SCREEN;
    place.at(0, -0.04, foot - 0.08, 0, () =>
      place.put(box(width + 0.16, 0.08, height + 0.16, 0.015), '#f7efe0', { finish: WOOD, fine: 0.5 }),
    );
    const samples = [
      [-3.9, '#d9483b'],
      [-2.6, '#2f8f8c'],
      [2.6, '#e9ad45'],
      [3.9, '#5f6fb0'],
    ] as const;
    // The position in the list also picks the letter, so a fifth sample needs a longer string than
    // 'ABCD'.
    for (const [i, [x, color]] of samples.entries())
      place.at(x, -0.02, 0, 0, () => {
        awning(place, 1.05, 2.55, 0.6, [color, '#fffaf0']);
        place.at(0, -0.03, 1.15, 0, () => place.put(cylinderPlate(), '#fffaf0', { fine: 0.6 }));
        place.at(0, -0.07, 1.05, 0, () =>
          place.put(letters('ABCD'[i]!, 0.22, 'sans', 0.015), color, { fine: 1 }),
        );
      });
    place.at(0, -0.03, 2.94, 0, () =>
      place.put(letters('QUE COR?', 0.24, 'sans', 0.03), '#fff6e2', { fine: 1 }),
    );
  });
}

const cylinderPlate = () => moved(turned(cylinder(0.24, 0.03, 24, 0.005), Math.PI / 2), 0, 0, 0);

/** The trees that want water in August. */
function street(place: Place) {
  place.at(WIDE / 2 + 12, 0, -0.4, 0, () => place.put(plane(24, 60), '#86ad5c', { fine: 2.5 }));
  for (let i = 0; i < 12; i++)
    place.at(WIDE / 2 + 12, -26 + i * 4, -0.4, 0, () => bush(place, 2.6, 3, '#6f9f4b', 730 + i));
  // The remainders break up the row: trees alternate between x = 9.6 and 11.6, and their size goes
  // 5.6, 6.2, 6.8, then 5.6 again.
  for (let i = 0; i < 5; i++) {
    place.at(WIDE / 2 + 4.6 + (i % 2) * 2, -9 + i * 4.4, -0.4, 0, () =>
      tree(place, 5.6 + (i % 3) * 0.6, '#8fbe56', 700 + i),
    );
    place.at(WIDE / 2 + 2.2, -8 + i * 4, -0.4, 0, () => bush(place, 0.9, 1.1, '#76a94c', 720 + i));
  }
}
