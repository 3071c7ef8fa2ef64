/*
 * Builds the hall itself and what is seen through its window. The measures exported here are the
 * frame that the other parts of the shop are set against. The work is split over the groups Shell,
 * Roof, Front and Outside, so that a picture can leave some of them out. Floor level is z = 0, the
 * ridge runs along y at x = 0, and the street is on the +y side.
 */
import { BRICKS, GLASS, PLASTER, WOOD } from '../kit/finishes';
import type { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import { board, box, plane, prism } from '../kit/shapes';
import { turned } from '../kit/solid';
import { house } from '../kit/houses';
import { skyDome } from '../plaza/sky';

export const WIDE = 18;
export const DEEP = 14;
/** Height of the side walls; the roof rises to the ridge in the middle. */
export const EAVES = 3.4;
export const RIDGE = 6.2;
const FRAME = '#2e4a4d';
/**
 * A copy of the glass finish under its own name, with its own opacity, shared by the skylights and
 * the shop window.
 */
const PANES = { ...GLASS, name: 'Panes', opacity: 0.1 };

/** A brick hall with a timber roof, a band of skylights and a shop window to the street in the north. */
export function shell(place: Place): void {
  place.in('Shell', () => {
    // The slab hangs from -0.2 up to 0, so its top is the floor. The extra 0.02 pushes it 0.01
    // under each wall and closes the seam.
    place.at(0, 0, -0.2, 0, () =>
      place.put(box(WIDE + 0.02, DEEP + 0.02, 0.2, 0), '#f6dcb8', { finish: WOOD, fine: 0.16 }),
    );
    for (const side of [-1, 1]) {
      // The centre is 0.1 outside the room, so the inner face lies exactly at WIDE / 2. The added
      // 0.4 in length covers the ends of the gables.
      place.at(side * (WIDE / 2 + 0.1), 0, -0.2, 0, () =>
        place.put(box(0.2, DEEP + 0.4, EAVES + 0.4, 0), '#fffdf8', { finish: BRICKS, fine: 0.2 }),
      );
    }
    // Where the picture for tiles cuts the east wall away, the floor ends in a lit edge and not in the wall's darkness.
    place.at(WIDE / 2 + 0.015, 0, -0.2, Math.PI / 2, () =>
      place.put(board(DEEP, 0.2), '#a5804f', { glow: true, casts: false }),
    );
    place.at(0, -DEEP / 2, 0, 0, () => place.put(gable(0.2), '#f8bfa0', { finish: BRICKS, fine: 0.22 }));
  });
  place.in('Roof', () => {
    roof(place);
    trusses(place);
  });
  place.in('Front', () => front(place));
  place.in('Outside', () => outside(place));
}

/**
 * The outline is drawn flat as x and height, then stood up by the quarter turn. The thickness then
 * points to -y, so at the back wall it lies outside the room, from -7.2 to -7.
 */
const gable = (thick: number) => {
  const half = WIDE / 2 + 0.2;
  const outline: [number, number][] = [
    [-half, -0.2],
    [half, -0.2],
    [half, EAVES + 0.1],
    [0, RIDGE + 0.3],
    [-half, EAVES + 0.1],
  ];
  return turned(prism(outline, thick), Math.PI / 2);
};

/** Two slopes of boards. Each leaves a long field open for glass. */
function roof(place: Place) {
  const run = WIDE / 2 + 0.1;
  const slope = Math.atan2(RIDGE - EAVES, run);
  const long = Math.hypot(run, RIDGE - EAVES);
  for (const side of [-1, 1]) {
    place.at(0, 0, 0, side > 0 ? 0 : Math.PI, () => {
      // Both from and to are shares of the slope, with 0 at the ridge and 1 at the eaves. The
      // piece from 0.2 to 0.62 has its middle at 0.41, so it lies at x = 3.73 and z = 5.05 and is
      // about 4 long.
      const piece = (from: number, to: number, y: number, depth: number, glass = false) => {
        const solid = turned(box((to - from) * long, depth, glass ? 0.02 : 0.22, 0), 0, slope);
        const middle = (from + to) / 2;
        place.at(middle * run, y, RIDGE - middle * (RIDGE - EAVES), 0, () =>
          glass
            ? place.put(solid, '#e8f5f8', { finish: PANES, glow: true, casts: false })
            : place.put(solid, '#fff0d8', { finish: WOOD, fine: 0.3 }),
        );
      };
      piece(0, 0.2, 0, DEEP + 0.02);
      // Ends at 1.01, a little past the eaves, so the lower edge covers the top of the wall.
      piece(0.62, 1.01, 0, DEEP + 0.02);
      // Boards and glass share this band without gaps: the boards cover y up to 0.6 and from 4.99
      // on, the glass from 0.6 to 5, and the same on the other side. Change one depth and the
      // neighbours must follow.
      for (const y of [-6, 0, 6]) piece(0.2, 0.62, y, y === 0 ? 1.2 : 2.02);
      for (const y of [-2.8, 2.8]) piece(0.2, 0.62, y, 4.4, true);
    });
  }
}

function trusses(place: Place) {
  const beam = '#eab27a';
  const run = WIDE / 2;
  const slope = Math.atan2(RIDGE - EAVES, run);
  // The outer trusses stand where glass meets boards, the middle one under the solid strip.
  for (const y of [-5, 0, 5]) {
    place.at(0, y, 0, 0, () => {
      place.at(0, 0, EAVES - 0.12, 0, () =>
        place.put(box(WIDE, 0.16, 0.24, 0.01), beam, { finish: WOOD, fine: 0.4 }),
      );
      place.at(0, 0, EAVES + 0.1, 0, () =>
        place.put(box(0.16, 0.16, RIDGE - EAVES - 0.2, 0.01), beam, { finish: WOOD, fine: 0.4 }),
      );
      for (const side of [-1, 1]) {
        const rafter = turned(box(Math.hypot(run, RIDGE - EAVES), 0.16, 0.2, 0.01), 0, side * slope);
        // The middle of a rafter is halfway down the slope, lowered by 0.32. With 0.2 of thickness
        // its top stays a little more than 0.1 under the roof.
        place.at((side * run) / 2, 0, (RIDGE + EAVES) / 2 - 0.32, 0, () =>
          place.put(rafter, beam, { finish: WOOD, fine: 0.4 }),
        );
      }
    });
  }
}

/**
 * Closes the street side with a plaster gable above and a framed window below, in a plane 0.1
 * outside the room.
 */
function front(place: Place) {
  const y = DEEP / 2 + 0.1;
  // This starts at 3.25, so its shoulders end at 3.5 and its peak at 6.5, the same as the brick
  // gable at the back.
  place.at(0, y + 0.1, EAVES - 0.15, 0, () => {
    const half = WIDE / 2 + 0.2;
    place.put(
      turned(
        prism(
          [
            [-half, 0],
            [half, 0],
            [half, 0.25],
            [0, RIDGE - EAVES + 0.45],
            [-half, 0.25],
          ],
          0.2,
        ),
        Math.PI / 2,
      ),
      '#fff6ea',
      { finish: PLASTER, fine: 0.3 },
    );
  });
  // The posts at -0.75 and 0.75 are the sides of the door.
  for (const x of [-9, -6, -3, -0.75, 0.75, 3, 6, 9])
    place.at(x, y, 0, 0, () => place.put(box(0.14, 0.16, EAVES, 0.01), FRAME, { fine: 0.4 }));
  for (const z of [0, 0.7, 2.5]) {
    for (const side of [-1, 1])
      place.at(side * 4.88, y, z, 0, () => place.put(box(8.2, 0.14, 0.12, 0.01), FRAME, { fine: 0.5 }));
  }
  for (const side of [-1, 1])
    place.at(side * 4.88, y, 0, 0, () => place.put(box(8.2, 0.08, 0.72, 0), '#3f6f70', { fine: 0.4 }));
  // One sheet of glass for the whole width, door included.
  place.at(0, y, 0.05, 0, () =>
    place.put(box(WIDE, 0.01, EAVES - 0.1, 0), '#e8f5f8', { finish: PANES, glow: true, casts: false }),
  );
  place.at(0, y, 2.35, 0, () => place.put(box(1.4, 0.14, 0.12, 0.01), FRAME));
}

/** The lane before the shop, and a green yard behind it. */
function outside(place: Place) {
  skyDome(place);
  place.at(0, DEEP / 2 + 6, -0.1, 0, () => place.put(plane(60, 12), '#e6dccb', { fine: 1.5 }));
  const walls = ['#ffe2b5', '#f9d3cb', '#dceccf', '#fff0cf'];
  // Houses of width 10 at steps of 10 stand wall to wall from x = -20 to 20. Even ones have two
  // floors and doors, odd ones three floors and a shop.
  for (let i = 0; i < 4; i++) {
    place.at(-15 + i * 10, DEEP / 2 + 9, 0, 0, () =>
      house(place, {
        width: 10,
        floors: 2 + (i % 2),
        wall: walls[i] as string,
        trim: '#fffaf0',
        shutters: '#6a8fb8',
        seed: 900 + i,
        street: i % 2 ? 'shop' : 'doors',
        awning: ['#fffaf0', '#e2674e'],
      }),
    );
  }
  for (const x of [-7, 7.5]) place.at(x, DEEP / 2 + 3.4, 0, 0, () => tree(place, 5, '#8fc057', 910 + x));
  // None stands before the door. The rounded x gives each bush its own seed: 916, 918, 922 and
  // 925.
  for (const x of [-4.5, -2.2, 2.4, 4.6])
    place.at(x, DEEP / 2 + 0.9, -0.1, 0, () =>
      bush(place, 0.5, 0.9, x > 0 ? '#f0a6b5' : '#9cc65a', 920 + Math.round(x)),
    );
}
