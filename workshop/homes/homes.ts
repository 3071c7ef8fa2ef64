/*
 * Describes two houses by their colours and wall decorations, and lists them with the archive
 * under the names by which they are built. The table holds functions, so a room is drawn only when
 * its entry is called, and anew each time. home() runs the two decorate callbacks with the origin
 * already at the foot of a wall and turned to it. Inside them x runs along the wall, z is the
 * height, and a smaller y comes forward into the room.
 */
import { SETTS, WOOD } from '../places/kit/finishes';
import { books, pictureFrame, shelves, windowInside as pane } from '../places/kit/indoor';
import { curtain } from '../places/kit/lounge-things';
import type { DrawnRoom } from '../places/kit/room';
import { arc, box, prism } from '../places/kit/shapes';
import { moved, turned } from '../places/kit/solid';
import { archive } from './archive';
import { home } from './home';

/** The illustrator's: every wall is a sheet of paper. */
const bia = (): DrawnRoom =>
  home({
    id: 'home-bia',
    name: 'Casa da Bia',
    floor: { finish: WOOD, color: '#f0c48f' },
    walls: ['#f4a98c', '#fbe3b4'],
    trim: '#fffaf0',
    door: '#2f8f8c',
    flowers: ['#ef7fae', '#fbb83f', '#f0653f'],
    decorate: [
      (place) => {
        // Heights are lower edges. The two frames at −1.45 hang one above the other: the lower
        // ends at 0.75 + 0.42 = 1.17 and the upper starts at 1.25.
        for (const [i, [x, z, w, h]] of (
          [
            [-2.5, 1, 0.9, 1.2],
            [-1.45, 1.25, 0.8, 0.6],
            [-1.45, 0.75, 0.6, 0.42],
          ] as const
        ).entries())
          place.at(x, 0, z, 0, () => pictureFrame(place, w, h, 910 + i));
        place.at(1.4, 0, 0.85, 0, () => pane(place, 1.9, 1.3, '#fffaf0'));
      },
      (place) => {
        // A sun over hills, painted on the wall itself.
        const flat = { casts: false, fine: 0.5 };
        // The half disc is made lying down and turned upright here, before it is moved; turning it
        // afterwards would swing its position round too.
        const half = (radius: number) => turned(prism(arc(radius, 0, Math.PI, 18), 0.01), Math.PI / 2);
        // The shapes are told apart by their numbers: the large disc lies at y = −0.01, the small
        // one at −0.02 and both hills at −0.03. So the hills cover the sun, and a new radius under
        // 1 or height under 0.5 also changes the layer.
        for (const [x, z, radius, color] of [
          [0.9, 0.95, 1.15, '#f0653f'],
          [0.9, 0.95, 0.8, '#fbb83f'],
          [-0.5, 0.05, 1.5, '#3f9a95'],
          [1.9, 0.05, 1.2, '#2f6f73'],
        ] as const)
          place.put(
            moved(half(radius), x, -0.01 - (z < 0.5 ? 0.02 : 0) - (radius < 1 ? 0.01 : 0), z),
            color,
            flat,
          );
        place.at(-2.9, 0, 0.9, 0, () => pane(place, 1, 1.3, '#fffaf0'));
      },
    ],
  });

/** The architect's: white, clay tiles, and every shadow where it was planned. */
const lucia = (): DrawnRoom =>
  home({
    id: 'home-lucia',
    name: 'Casa de Lucía',
    floor: { finish: { ...SETTS, name: 'ClayTiles', metres: 6 }, color: '#e39a72' },
    walls: ['#fffaf2', '#dfeae4'],
    trim: '#2f4a50',
    door: '#3c5a8f',
    flowers: ['#fffdf5', '#b884d9', '#7f9fe6'],
    decorate: [
      (place) => {
        place.at(-1.7, 0, 0.25, 0, () => pane(place, 2.6, 2, '#2f4a50'));
        place.at(1.9, 0, 0, 0, () =>
          shelves(place, 1.9, [1.2, 1.65, 2.1], 0.26, '#c98f5f', (z, width, row) =>
            books(place, z, -width / 2, width / 2 - (row % 2) * 0.5, 930 + row),
          ),
        );
      },
      (place) => {
        // Plans on the wall, white on blue.
        for (const [i, x] of [-2.6, -1.5, -0.4].entries())
          place.at(x, 0, 1.05, 0, () => {
            place.put(box(0.9, 0.03, 1.15, 0), '#2f5f9a', { fine: 0.6 });
            // Line lengths come from a remainder: on the first plan they are 0.66, 0.3, 0.42, 0.54
            // and 0.66, and i shifts the pattern on the others. At −0.02 the lines rest on the
            // front of the sheet.
            for (let line = 0; line < 5; line++)
              place.at(0, -0.02, 0.16 + line * 0.2, 0, () =>
                place.put(box(0.66 - ((line * 3 + i) % 4) * 0.12, 0.01, 0.02, 0), '#e6f0fb', { fine: 1 }),
              );
          });
        place.at(2.2, 0, 0.25, 0, () => pane(place, 1.9, 2, '#2f4a50'));
        // The curtains hang 1.25 to either side of the window's middle at 2.2, so they frame the
        // pane, which is 1.9 wide, without covering it.
        for (const x of [0.95, 3.45]) place.at(x, -0.1, 0.05, 0, () => curtain(place, 0.5, 2.5, '#f3e0c6'));
      },
    ],
  });

/** Rooms that are only ever seen from above. */
export const homes: Record<string, () => DrawnRoom> = { bia, lucia, archive };
