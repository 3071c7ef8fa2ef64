/*
 * Builds the lounge's room and what is seen through its glass. The room is centred on the origin
 * with the floor's surface at z = 0, and WIDE runs along x, DEEP along y; the exported sizes are
 * what the other lounge modules measure from. shell puts the parts into four named groups: the
 * solid walls and floor, the ceiling, the east windows and the outside. Only the outside draws
 * random numbers, from one seeded sequence, so it comes out the same on each build.
 */
import { GLASS, PLASTER, WOOD } from '../kit/finishes';
import { curtain, slatWall } from '../kit/lounge-things';
import type { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import { between, randomFrom } from '../kit/random';
import { box, plane } from '../kit/shapes';
import { skyDome } from '../plaza/sky';

export const WIDE = 20;
export const DEEP = 16;
export const HIGH = 4.6;
/**
 * A copy, so the shared GLASS keeps its own name and opacity.
 */
const PANES = { ...GLASS, name: 'Panes', opacity: 0.1 };
const FRAME = '#2f3a3d';

/** Floor, walls and ceiling. Glass from floor to ceiling on the east side, a slatted wall behind the stage. */
export function shell(place: Place): void {
  const wall = { finish: PLASTER, fine: 0.17 };
  place.in('Shell', () => {
    place.at(0, 0, -0.2, 0, () =>
      place.put(box(WIDE + 0.02, DEEP + 0.02, 0.2, 0), '#ffecd0', { finish: WOOD, fine: 0.16 }),
    );
    // Half the thickness is added outside, which leaves the inner face exactly at −WIDE / 2. From
    // −0.2 the wall rises to HIGH + 0.3, level with the top of the ceiling boards.
    place.at(-WIDE / 2 - 0.1, 0, -0.2, 0, () =>
      place.put(box(0.2, DEEP + 0.4, HIGH + 0.5, 0), '#fffaf1', wall),
    );
    place.at(0, DEEP / 2 + 0.1, -0.2, 0, () =>
      place.put(box(WIDE + 0.2, 0.2, HIGH + 0.5, 0), '#dfe9da', wall),
    );
    place.at(0, -DEEP / 2 - 0.1, -0.2, 0, () =>
      place.put(box(WIDE + 0.2, 0.2, HIGH + 0.5, 0), '#3d7f7b', wall),
    );
    // The half turn brings each slatted wall's −y side round to face the room.
    for (const side of [-1, 1])
      place.at(side * 7.3, -DEEP / 2, 0, Math.PI, () => slatWall(place, 5.1, HIGH - 0.3, '#efc08a'));
  });
  place.in('Ceiling', () => ceiling(place));
  place.in('Windows', () => windows(place));
  place.in('Outside', () => outside(place));
}

/** Boards between beams; two of the eight fields are open to the sky. */
function ceiling(place: Place) {
  const piece = (x: number, y: number, width: number, depth: number) =>
    place.at(x, y, HIGH, 0, () => place.put(box(width, depth, 0.3, 0), '#fffdf8', { fine: 0.35 }));
  // Each field is 2 deep, with centres from y = −7 to 7. The extra 0.001 lets neighbours overlap
  // slightly, so no gap shows between them.
  for (let field = 0; field < 8; field++) {
    const y = -7 + field * 2;
    if (field !== 3 && field !== 5) piece(0, y, WIDE + 0.02, 2.001);
    else {
      // The two boards leave x from about −7 to 4 open. The pane below fills just that: 11 wide,
      // centred on −1.5.
      piece(-8.5, y, 3.02, 2.001);
      piece(7, y, 6.02, 2.001);
      place.at(-1.5, y, HIGH + 0.28, 0, () =>
        place.put(box(11, 2, 0.02, 0), '#e8f5f8', { finish: PANES, glow: true, casts: false }),
      );
    }
  }
  // Seven beams for the seven seams between eight fields. They reach 0.04 into the boards, so the
  // two meet without a slit.
  for (let i = 0; i < 7; i++)
    place.at(0, -6 + i * 2, HIGH - 0.26, 0, () =>
      place.put(box(WIDE, 0.16, 0.3, 0), '#f0c48f', { finish: WOOD, fine: 0.4 }),
    );
}

function windows(place: Place) {
  const bays = 6;
  const wide = DEEP / bays;
  // The <= is needed because six bays have seven posts, from −DEEP / 2 to DEEP / 2.
  for (let i = 0; i <= bays; i++) {
    place.at(WIDE / 2 + 0.05, -DEEP / 2 + i * wide, 0, 0, () =>
      place.put(box(0.16, 0.1, HIGH + 0.3, 0), FRAME, { fine: 0.6 }),
    );
  }
  for (const z of [0, 3.3, HIGH - 0.16])
    place.at(WIDE / 2 + 0.05, 0, z, 0, () => place.put(box(0.14, DEEP, 0.1, 0), FRAME, { fine: 0.6 }));
  // One sheet spans all bays. The quarter turn lays its length along y, and it starts at 0.1, on
  // top of the lowest rail.
  place.at(WIDE / 2 + 0.06, 0, 0.1, Math.PI / 2, () =>
    place.put(box(DEEP, 0.01, HIGH - 0.2, 0), '#e8f5f8', { finish: PANES, glow: true, casts: false }),
  );
  for (const y of [-DEEP / 2 + 0.7, DEEP / 2 - 0.7])
    place.at(WIDE / 2 - 0.22, y, 0.03, -Math.PI / 2, () => curtain(place, 1.3, HIGH - 0.35, '#fff5e4'));
}

/** A roof garden with hedges and trees, and the town behind it. */
function outside(place: Place) {
  skyDome(place);
  place.at(WIDE / 2 + 6.2, 0, -0.12, 0, () =>
    place.put(box(12, 34, 0.1, 0), '#e9dcc6', { finish: WOOD, fine: 1.2 }),
  );
  // Planters, trees and houses all draw from this sequence in order, so one draw more or less
  // changes everything built after it.
  const random = randomFrom(5);
  for (let i = 0; i < 6; i++) {
    const y = -13 + i * 5.2;
    place.at(WIDE / 2 + between(random, 5.4, 7), y, 0, 0, () => {
      place.put(box(2.4, 1.6, 0.6, 0.04), '#f5efe4', { fine: 0.6 });
      place.at(0, 0, 0.5, i, () =>
        tree(place, between(random, 3.6, 4.8), ['#86b84e', '#9cc65a', '#76a94c'][i % 3] as string, 300 + i),
      );
      // Adding x keeps the two numbers apart: i = 0 passes 319.25 and 320.75, i = 1 passes 321.25
      // and 322.75.
      for (const x of [-0.75, 0.75])
        place.at(x, 0, 0.5, 0, () =>
          bush(place, 0.55, 0.8, ['#a5c45c', '#f0b0bd', '#7fae4c'][i % 3] as string, 320 + i * 2 + x),
        );
    });
  }
  place.at(WIDE / 2 + 12, 0, 0, 0, () => place.put(box(0.1, 34, 1.05, 0), '#f7f2e8', { fine: 2 }));
  // The town's ground lies 14 below the floor, so a house 21 tall reaches 7 above it, before its
  // roof slab.
  place.at(70, 0, -14, 0, () => place.put(plane(100, 240), '#b9c9a6', { fine: 20 }));
  const walls = ['#ffe9c9', '#f7c9a8', '#dfe9dc', '#fff3dc', '#f3d6cf'];
  for (let i = 0; i < 44; i++) {
    const [x, y] = [between(random, 34, 96), between(random, -95, 95)];
    const [wide, deep, tall] = [between(random, 6, 11), between(random, 6, 11), between(random, 8, 21)];
    place.at(x, y, -14, 0, () => {
      place.put(box(wide, deep, tall, 0), walls[i % 5] as string, { fine: 8 });
      place.at(0, 0, tall, 0, () => place.put(box(wide + 0.5, deep + 0.5, 0.7, 0), '#d98a63', { fine: 9 }));
      // Window bands go on the −x face only, the one turned to the room. They are counted down
      // from the top: a house 12 tall has them at 9.4, 6.8, 4.2 and 1.6.
      for (let k = 0; k < 4; k++)
        place.at(-wide / 2 - 0.05, 0, tall - 2.6 - k * 2.6, 0, () =>
          place.put(box(0.06, deep * 0.8, 1.1, 0), '#8fb0bf', { fine: 20, casts: false }),
        );
    });
  }
}
