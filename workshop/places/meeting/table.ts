/*
 * Builds the meeting room's furniture. table works round the room's origin, with the length of the
 * top along y, and announces eight chairs as seats through sit. sideboard takes its place from the
 * room's sizes: it stands against the west wall with shelves above it, and adds two plants at
 * opposite ends of the room. Things that lie on a surface are put at that surface's height.
 */
import { WOOD } from '../kit/finishes';
import { books, cup, pottedPlant, rug, shelves } from '../kit/indoor';
import type { Place } from '../kit/place';
import type { Sit } from '../kit/room';
import { box, cushion, lathe, prism, roundedRectangle, tube } from '../kit/shapes';
import { moved, turned } from '../kit/solid';
import { FAR, NEAR, WIDE } from './walls';

const OAK = '#d9a066';
/**
 * HIGH is the upper surface; the 0.06 thick top hangs below it, and the legs end at its underside.
 */
const [LONG, BROAD, HIGH] = [4.8, 1.7, 0.75];

/** Sheets of paper where people have left them: place on the table, turn, colour. */
const PAPER_NOTES: readonly [x: number, y: number, turn: number, color: string][] = [
  [-0.5, 1.2, 0.1, '#fffdf5'],
  [-0.48, 0.1, -0.2, '#ffe9a8'],
  [0.5, -0.3, 0.15, '#fffdf5'],
  [0.46, 1.5, -0.1, '#fffdf5'],
  [-0.5, -1.3, 0.3, '#f6c9b8'],
  [0.05, -1.8, 0, '#fffdf5'],
];

/** It runs from the door to the board, with four chairs along each side. */
export function table(place: Place, sit: Sit): void {
  rug(place, 5, 7, ['#3f7f86', '#f4ead6', '#3f7f86'], false);
  place.block(BROAD, LONG);
  place.at(0, 0, HIGH - 0.06, 0, () =>
    place.put(prism(roundedRectangle(BROAD, LONG, 0.7, 8), 0.06), OAK, { finish: WOOD, fine: 0.25 }),
  );
  for (const y of [-1.5, 1.5])
    for (const x of [-0.4, 0.4])
      place.put(
        tube(
          [
            [x * 1.3, y * 1.15, 0],
            [x, y, HIGH - 0.06],
          ],
          0.045,
          8,
        ),
        OAK,
      );
  // From here z = 0 is the table's surface, so papers, cups and plant need no height of their own.
  place.at(0, 0, HIGH, 0, () => {
    for (const [x, y, turn, color] of PAPER_NOTES)
      place.at(x, y, 0, turn, () => place.put(box(0.21, 0.3, 0.006, 0), color, { fine: 1 }));
    for (const [x, y] of [
      [-0.35, 1.75],
      [0.4, 0.9],
      [0.42, -1.1],
      [-0.4, -0.5],
    ] as const)
      place.at(x, y, 0, 0, () => cup(place, '#ffffff'));
    pottedPlant(place, 0.4, '#d9664f', '#6fae62', 740);
  });
  const colors = ['#d9664f', '#e9ad45', '#3f8f8c', '#f2e4cc'];
  for (const side of [-1, 1])
    for (let i = 0; i < 4; i++)
      place.at(side * 1.32, -1.68 + i * 1.12, 0, side * (-Math.PI / 2), () => {
        // The east side starts one colour later, so two chairs facing each other always differ.
        chair(place, colors[(i + (side > 0 ? 1 : 0)) % 4]!);
        place.block(0.4, 0.4);
        // Gives west0 to west3 and east0 to east3.
        sit(`${side < 0 ? 'west' : 'east'}${i}`, 'chair', 0.48);
      });
}

/** For somebody who looks to −y. */
function chair(place: Place, color: string) {
  for (const x of [-0.2, 0.2])
    for (const y of [-0.2, 0.2])
      place.put(
        tube(
          [
            [x * 1.15, y * 1.15, 0],
            [x, y, 0.43],
          ],
          0.016,
          5,
        ),
        OAK,
      );
  place.put(moved(cushion(0.5, 0.5, 0.1, 6, 12), 0, 0, 0.45), color, { fine: 0.4 });
  // The back is at +y. It is tilted before it is moved, so it leans backwards round its own middle
  // and stays at its height.
  place.put(moved(turned(cushion(0.5, 0.08, 0.42, 5, 12), -0.14), 0, 0.25, 0.74), color, { fine: 0.4 });
}

/** Coffee, and shelves full of what was decided before. */
export function sideboard(place: Place): void {
  // The quarter turn makes −y point into the room and x run along the wall, so cupboard fronts and
  // cups have negative y.
  place.at(-WIDE / 2, 0.4, 0, Math.PI / 2, () => {
    place.block(4, 1.1);
    place.at(0, -0.28, 0, 0, () => place.put(box(3.6, 0.5, 0.85, 0.015), OAK, { finish: WOOD, fine: 0.35 }));
    for (let i = 0; i < 4; i++)
      place.at(-1.33 + i * 0.89, -0.54, 0.1, 0, () =>
        place.put(box(0.8, 0.02, 0.66, 0.01), '#f7efe0', { fine: 0.6 }),
      );
    // The books shift from shelf to shelf: row 0 leaves 1 free at the right, row 1 leaves 0.3 at
    // the left and 0.5 at the right, row 2 leaves 0.6 at the left only.
    shelves(place, 3.4, [1.5, 2, 2.5], 0.26, OAK, (z, width, row) =>
      books(place, z, -width / 2 + row * 0.3, width / 2 - (2 - row) * 0.5, 750 + row),
    );
    place.at(0.9, -0.3, 0.85, 0, () => urn(place));
    for (let i = 0; i < 5; i++)
      place.at(0.1 - i * 0.14, -0.36, 0.85, 0, () => cup(place, i % 2 ? '#e9ad45' : '#ffffff'));
  });
  for (const [x, y] of [
    [-WIDE / 2 + 0.7, FAR + 2.4],
    [WIDE / 2 - 0.7, NEAR - 0.8],
  ] as const)
    place.at(x, y, 0, 0, () => {
      // x is rounded because half the width need not be whole; its sign gives the two plants
      // different numbers.
      pottedPlant(place, 1.9, '#f2e4cc', '#5c9a58', 760 + Math.round(x));
      place.block(0.6, 0.6);
    });
}

function urn(place: Place) {
  // The profile ends at radius 0, which closes the lid.
  place.put(
    lathe(
      [
        [0.13, 0],
        [0.15, 0.05],
        [0.15, 0.36],
        [0.11, 0.42],
        [0.03, 0.47],
        [0, 0.47],
      ],
      18,
    ),
    '#c9ced3',
    { fine: 0.5 },
  );
}
