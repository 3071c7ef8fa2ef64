/*
 * Builds the café out of nested frames: place.at shifts and turns the origin, its callback draws
 * in that local frame, and place.put adds a solid there. The front is drawn first, outside the
 * room's space, and the rest goes into space 1 under one group name. Boxes stand on z 0 of their
 * frame while cushions and balls are centred on it, and furniture faces local −y. The helpers
 * share the measures in CAFE, and index.ts places its seats by numbers that repeat positions from
 * here.
 */
import { PLASTER, WOOD } from '../kit/finishes';
import { awning } from '../kit/houses';
import { barStool, bottle, books, cup, pendant, pictureFrame, pottedPlant, shelves } from '../kit/indoor';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { ball, box, cushion, cylinder, lathe } from '../kit/shapes';
import { moved } from '../kit/solid';
import { bistroTable, pane } from '../kit/street';

/**
 * Inner measures of the room: the side walls begin at x ±4.6, the back wall at y 8, and height is
 * the underside of the ceiling. Besides width, index.ts repeats what depends on them as plain
 * numbers, so its floor rectangle and seats must change along with these.
 */
export const CAFE = { width: 9.2, depth: 8, height: 3.58 };
const TEAL = '#2f7371';
const CREAM = '#f8efdf';
const OAK = '#c9955f';

/** The café's ground floor: the front stands on the x axis and looks to −y, the room lies behind. */
export function cafe(place: Place): void {
  front(place);
  // Index 1 is the café's position in the spaces list that plaza() returns, so both have to agree.
  place.inSpace(1, () => {
    place.in('Cafe', () => {
      shell(place);
      bar(place);
      backWall(place);
      cosySide(place);
      // x runs −2.1, −0.7, 0.7, 2.1 at the bar's own y of 5.1, which keeps the row over the
      // counter.
      for (let i = 0; i < 4; i++)
        place.at(-2.1 + i * 1.4, 5.1, CAFE.height, 0, () =>
          pendant(place, 1.25, i % 2 ? '#e8a94a' : '#d9664f', 0.2, 1.6),
        );
      for (const x of [-3.2, 3.4])
        place.at(x, 2.1, CAFE.height, 0, () => pendant(place, 1.05, CREAM, 0.3, 2.2));
      place.lamp([0, 3.2, 1.7], '#fff0dc', 3, 0.8);
    });
  });
}

/** Posts, a beam with the name, and glass doors folded to the sides of three wide openings. */
function front(place: Place) {
  const { width } = CAFE;
  place.in('CafeFront', () => {
    place.at(0, 0.05, 2.75, 0, () => place.put(box(width + 0.3, 0.3, 1.0, 0.02), TEAL, { fine: 0.4 }));
    place.at(0, -0.12, 3.62, 0, () => place.put(box(width + 0.4, 0.36, 0.1, 0.02), CREAM, { fine: 0.5 }));
    place.at(0, -0.115, 3.09, 0, () =>
      place.put(letters('CAFÉ AURORA', 0.34, 'serif', 0.04), '#ffe3a3', { fine: 1 }),
    );
    for (const x of [-4.6, -1.55, 1.55, 4.6]) {
      place.at(x, 0.05, 0, 0, () => {
        // A height of 2.76 pushes each post a centimetre into the beam, which starts at 2.75, so
        // no slit shows between them.
        place.put(box(0.36, 0.34, 2.76, 0.03), TEAL, { fine: 0.35 });
        place.at(0, 0, 0, 0, () => place.put(box(0.44, 0.42, 0.3, 0.03), '#25605e', { fine: 0.3 }));
        place.block(0.45, 0.6);
      });
    }
    for (const x of [-4.3, -1.25, 1.25, 4.3]) {
      // Math.sign(-x) points to the middle of the front, so the second leaf moves away from its
      // post into the opening: −4.3 gives −4.3 and −4.21, and 1.25 gives 1.25 and 1.16.
      for (const step of [0, 0.09])
        place.at(x + Math.sign(-x) * step, 0.48, 0.05, 0, () => foldedDoor(place));
    }
    awning(place, width + 0.2, 2.95, 1.7, ['#fdf6e7', '#e2674e']);
  });
}

/**
 * One leaf of rails, stiles and a pane, drawn flat along x and then given a quarter turn, so that
 * its 0.66 width runs into the room and takes little of the opening.
 */
function foldedDoor(place: Place) {
  place.at(0, 0, 0, Math.PI / 2, () => {
    for (const z of [0, 0.85, 2.5])
      place.at(0, 0, z, 0, () => place.put(box(0.66, 0.035, 0.09, 0.005), CREAM, { fine: 1 }));
    for (const x of [-0.31, 0.31])
      place.at(x, 0, 0, 0, () => place.put(box(0.05, 0.035, 2.55, 0.005), CREAM, { fine: 1 }));
    place.at(0, 0, 0.06, 0, () => pane(place, 0.6, 2.45));
  });
}

/**
 * Floor, ceiling and walls overlap slightly to close the joints. The floor's top lies at 0.01, the
 * side walls end at height + 0.01 inside the ceiling slab, and the back wall reaches the slab's
 * top at height + 0.3.
 */
function shell(place: Place) {
  const { width, depth, height } = CAFE;
  place.at(0, depth / 2, -0.19, 0, () =>
    place.put(box(width + 0.02, depth + 0.02, 0.2, 0), '#f0cda2', { finish: WOOD, fine: 0.2 }),
  );
  place.at(0, depth / 2, height, 0, () =>
    place.put(box(width + 0.02, depth + 0.02, 0.3, 0), CREAM, { fine: 0.4 }),
  );
  place.at(0, depth + 0.1, 0, 0, () =>
    place.put(box(width + 0.2, 0.2, height + 0.3, 0), '#4f9a94', { finish: PLASTER, fine: 0.3 }),
  );
  for (const side of [-1, 1]) {
    place.at(side * (width / 2 + 0.1), depth / 2, 0, 0, () => {
      place.put(box(0.2, depth, height + 0.01, 0), '#fff3de', { finish: PLASTER, fine: 0.3 });
      // Multiplying by −side moves the panel towards the room on either wall. On the right its
      // centre is at 4.7 − 0.12 = 4.58, so it stands 4.5 cm proud of the wall face at 4.6.
      place.at(-side * 0.12, 0, 0, 0, () =>
        place.put(box(0.05, depth - 0.1, 1.05, 0.01), OAK, { finish: WOOD, fine: 0.3 }),
      );
    });
  }
}

/**
 * Everything on the counter is placed at 1.07, the body's 1.02 plus the 0.05 top. Changing either
 * means moving the machine, the case and the cups too.
 */
function bar(place: Place) {
  place.at(0.2, 5.1, 0, 0, () => {
    place.block(5.6, 0.9);
    place.put(box(5.4, 0.62, 1.02, 0.01), TEAL, { fine: 0.25 });
    for (let i = 0; i < 36; i++)
      place.at(-2.62 + i * 0.15, -0.325, 0.06, 0, () =>
        place.put(box(0.1, 0.05, 0.92, 0.02), OAK, { finish: WOOD, fine: 0.5 }),
      );
    place.at(0, 0, 1.02, 0, () => place.put(box(5.6, 0.8, 0.05, 0.012), '#f6f1e9', { fine: 0.22 }));
    place.at(1.55, 0, 1.07, 0, () => espressoMachine(place));
    place.at(-1.45, 0.02, 1.07, 0, () => cakeCase(place));
    for (let i = 0; i < 5; i++)
      place.at(0.1 + i * 0.13, 0.12, 1.07, 0, () => cup(place, i % 2 ? '#e8a94a' : '#ffffff'));
    // Stools end up at x −1.9, −0.55, 0.8 and 2.15, y 4.25 in the café's frame. cafeSeats in
    // index.ts uses these same values, so a stool moved here needs its seat moved there.
    for (let i = 0; i < 4; i++)
      place.at(-2.1 + i * 1.35, -0.85, 0, 0, () => {
        barStool(place, '#c9683f');
        place.block(0.3, 0.3);
      });
  });
}

/**
 * The body is set back to y 0.1 under a deeper head, leaving room on the −y side for the two
 * cylinders, whose tops meet the head at 0.36. Cups stand on top at 0.36 + 0.16 = 0.52.
 */
function espressoMachine(place: Place) {
  place.put(box(0.86, 0.5, 0.12, 0.02), '#4a4f55', { fine: 0.2 });
  place.at(0, 0.1, 0.12, 0, () => place.put(box(0.82, 0.3, 0.24, 0.02), '#d9dde0', { fine: 0.2 }));
  place.at(0, 0, 0.36, 0, () => place.put(box(0.88, 0.5, 0.16, 0.04), '#d9664f', { fine: 0.2 }));
  for (const x of [-0.22, 0.22])
    place.at(x, -0.14, 0.26, 0, () => place.put(cylinder(0.045, 0.1, 12), '#b8bec3'));
  for (let i = 0; i < 4; i++) place.at(-0.3 + i * 0.2, 0.05, 0.52, 0, () => cup(place, '#ffffff'));
}

function cakeCase(place: Place) {
  place.put(box(1.5, 0.6, 0.05, 0.01), '#d8b98f', { finish: WOOD, fine: 0.3 });
  for (const z of [0.05, 0.26]) {
    // Nine cakes zigzag between y −0.08 and 0.08, each turned by i radians so that neighbours
    // differ. The lift of 0.04 is half a cake's height and sets it on its shelf. The upper row
    // shifts the colours by two, so equal ones never stand above each other.
    for (let i = 0; i < 9; i++) {
      const colors = ['#e0a45a', '#8a5233', '#f3d9b0', '#e58a8f'];
      place.at(-0.62 + i * 0.155, (i % 2) * 0.16 - 0.08, z, i, () =>
        place.put(
          moved(cushion(0.13, 0.09, 0.08, 2.6, 10), 0, 0, 0.04),
          colors[(i + (z > 0.1 ? 2 : 0)) % 4] as string,
        ),
      );
    }
  }
  place.at(0, 0, 0.24, 0, () => place.put(box(1.44, 0.5, 0.012, 0), '#ffffff', { fine: 1 }));
  for (const y of [-0.29, 0.29]) place.at(0, y, 0.04, 0, () => pane(place, 1.46, 0.44));
  place.at(0, 0, 0.48, 0, () => place.put(box(1.5, 0.6, 0.02, 0.005), '#3a3f45', { fine: 0.4 }));
}

function backWall(place: Place) {
  place.at(0.2, CAFE.depth - 0.02, 0, 0, () => {
    place.at(0, -0.3, 0, 0, () => {
      place.put(box(5.4, 0.56, 0.9, 0.01), '#25605e', { fine: 0.3 });
      place.at(0, 0, 0.9, 0, () => place.put(box(5.5, 0.6, 0.04, 0.01), OAK, { finish: WOOD, fine: 0.3 }));
      place.block(5.6, 0.7);
    });
    const goods = ['#5d8a52', '#d98e3f', '#7a3f35', '#e9e1d0', '#3c6b86'];
    shelves(place, 5.2, [1.5, 1.95, 2.4], 0.26, OAK, (z, width, row) => {
      // Dividing by 20 puts the first and last of 21 items on the two ends of the shelf. Colour
      // steps by 3 through 5 goods and height by 7 modulo 4, from 0.24 to 0.30, so a pairing
      // returns only after 20 bottles.
      for (let i = 0; i < 21; i++) {
        place.at((i / 20 - 0.5) * width, 0, z, 0, () =>
          row === 0
            ? cup(place, i % 3 ? '#ffffff' : '#e8a94a')
            : bottle(place, goods[(i * 3 + row) % 5] as string, 0.24 + ((i * 7) % 4) * 0.02),
        );
      }
    });
  });
  for (const x of [-3.75, 3.95]) place.at(x, CAFE.depth - 0.02, 1.35, 0, () => menuBoard(place));
}

function menuBoard(place: Place) {
  place.at(0, -0.02, 0, 0, () => place.put(box(1.1, 0.05, 1.5, 0.01), OAK, { finish: WOOD, fine: 0.5 }));
  place.at(0, -0.05, 0.06, 0, () => place.put(box(0.98, 0.02, 1.38, 0), '#27343a', { fine: 0.5 }));
  // Lines start at 1.12 and drop by 0.23, so the fifth sits at 0.20. A sixth would land at −0.03,
  // below the slate that begins at 0.06.
  const lines = ['CAFÉ 2', 'LATTE 3', 'MOCHA 4', 'CHÁ 2', 'BOLO 3'];
  lines.forEach((line, i) =>
    place.at(0, -0.062, 1.12 - i * 0.23, 0, () =>
      place.put(letters(line, 0.09, 'sans', 0.004), i === 0 ? '#ffd98a' : '#f2efe6', {
        fine: 1,
        casts: false,
      }),
    ),
  );
}

/** A long padded bench under pictures, with small tables, and plants in the corners. */
function cosySide(place: Place) {
  // After the quarter turn local +y points to the left wall, so the backrest and pictures have
  // positive y and the tables negative y.
  place.at(-CAFE.width / 2 + 0.36, 2.6, 0, Math.PI / 2, () => {
    place.put(box(3.4, 0.56, 0.34, 0.02), OAK, { finish: WOOD, fine: 0.3 });
    // The seat's top is 0.41 + 0.08 = 0.49, the height cafeSeats gives to its sofa places.
    place.put(moved(cushion(3.4, 0.58, 0.16, 9, 24), 0, 0, 0.41), '#d9664f', { fine: 0.25 });
    place.put(moved(cushion(3.4, 0.12, 0.5, 9, 24), 0, 0.24, 0.76), '#d9664f', { fine: 0.25 });
    place.block(3.4, 0.6);
    for (const x of [-1.05, 0, 1.05]) {
      // The last argument differs for each picture: Math.round gives −10, 0 and 11, hence 30, 40
      // and 51.
      place.at(x, 0.335, 1.55, 0, () => pictureFrame(place, 0.62, 0.8, Math.round(x * 10) + 40));
      place.at(x * 0.95, -0.72, 0, 0, () => {
        // The middle position keeps its picture but gets no table, which leaves a way to the
        // bench.
        if (x !== 0) {
          bistroTable(place);
          place.block(0.6, 0.6);
        }
      });
    }
  });
  place.at(CAFE.width / 2 - 1, 1.1, 0, 0, () => {
    pottedPlant(place, 1.9, '#e9dcc6', '#4f8f55', 5);
    place.block(0.5, 0.5);
  });
  place.at(-CAFE.width / 2 + 0.6, 7.25, 0, 0, () => {
    pottedPlant(place, 1.7, '#d9664f', '#5c9a58', 6);
    place.block(0.5, 0.5);
  });
  place.at(CAFE.width / 2 - 0.01, 3.4, 0, -Math.PI / 2, () => {
    // Each row of books ends 0.25 earlier than the one before. On a shelf 2.2 wide the third stops
    // at 0.6, which frees the spot for the vase at 0.9.
    shelves(place, 2.2, [1.3, 1.72, 2.14], 0.25, OAK, (z, width, row) =>
      books(place, z, -width / 2, width / 2 - row * 0.25, 70 + row),
    );
    place.at(0.9, -0.12, 2.14, 0, () =>
      place.put(
        lathe(
          [
            [0, 0],
            [0.07, 0],
            [0.1, 0.12],
            [0.05, 0.2],
            [0.06, 0.24],
            [0, 0.22],
          ],
          14,
        ),
        '#e8a94a',
      ),
    );
    place.at(0, -0.3, 0, 0, () => {
      place.put(moved(cushion(0.5, 0.5, 0.42, 4, 16), -0.5, 0, 0.21), '#e8a94a', { fine: 0.3 });
      place.put(moved(ball(0.2, 14), 0.5, 0, 0.2), '#3d807c', { fine: 0.3 });
    });
  });
}
