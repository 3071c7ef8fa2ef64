/*
 * Builds a classroom as one `Place` and returns it with what a visitor needs: seats, floor,
 * starting spots and camera views. The shell comes first, then the garden, the board wall, the
 * benches and the shelf, each in its named group. `seating` ties the seat list to the same place,
 * and the benches report their stools through its `sit` while they are being built. The board
 * hangs at negative y, the arrivals stand at positive y, and the window side is positive x, on the
 * left of someone facing the board.
 */
import { PLASTER, WOOD } from '../kit/finishes';
import { dayMood, hall, spot, throughWindows } from '../kit/hall';
import { books, pendant, pottedPlant, shelves } from '../kit/indoor';
import { seating } from '../kit/inside';
import { letters } from '../kit/letters';
import { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import type { Room, Sit } from '../kit/room';
import { ball, box, cylinder, plane, tube } from '../kit/shapes';
import { moved } from '../kit/solid';
import { skyDome } from '../plaza/sky';

/**
 * Width runs along x and depth along y, both centred on zero, so walls lie at half of each. The
 * floor area, the garden and the wall pieces are derived from these; the benches and the camera
 * points are plain numbers and have to be moved by hand.
 */
const [WIDE, DEEP, HIGH] = [11, 10, 3.6];
const OAK = '#e0aa6c';

/** Ten stools at five desks before a green board. What is to be learned stands on it. */
export function school(): Room {
  const place = new Place();
  const { seats, sit } = seating(place);
  place.in('Shell', () =>
    hall(place, {
      ...{ wide: WIDE, deep: DEEP, high: HIGH, window: 'left' },
      floor: { color: '#dba870', finish: WOOD },
      ceiling: { color: '#fffaf0' },
      walls: {
        ahead: { color: '#f7d774', finish: PLASTER },
        behind: { color: '#fdf3dc', finish: PLASTER },
        right: { color: '#fdf3dc', finish: PLASTER },
      },
    }),
  );
  place.in('Outside', () => {
    skyDome(place);
    // Centred 14 beyond the window wall and 28 wide, the lawn begins right at that wall. It lies
    // 0.3 below the classroom floor, and the trees and bushes share that level.
    place.at(WIDE / 2 + 14, 0, -0.3, 0, () => place.put(plane(28, 60), '#b9d08c', { fine: 3 }));
    for (let i = 0; i < 4; i++) {
      place.at(WIDE / 2 + 5 + (i % 2) * 2, -8 + i * 5, -0.3, 0, () => tree(place, 5.4, '#8fbe56', 400 + i));
      place.at(WIDE / 2 + 2, -7 + i * 4.6, -0.3, 0, () => bush(place, 0.8, 1, '#f0b04c', 410 + i));
    }
  });
  place.in('Board', () => board(place));
  place.in('Desks', () => desks(place, sit));
  place.in('Shelf', () => {
    place.at(-WIDE / 2, 0.6, 0, Math.PI / 2, () => {
      // The books stop short by a different length on each board: rows 0 to 3 lose 0, 1.2, 0.8 and
      // 0.4, so that their ends do not line up.
      shelves(place, 4.4, [0.5, 0.95, 1.4, 1.85], 0.3, OAK, (z, width, row) =>
        books(place, z, -width / 2, width / 2 - ((row * 3) % 4) * 0.4, 420 + row),
      );
      place.block(4.6, 0.9);
    });
    for (const x of [-2.4, 2.4])
      for (const y of [-1.6, 1.8]) place.at(x, y, HIGH, 0, () => pendant(place, 0.6, '#d9553f', 0.3, 1.2));
  });
  // The start and both arrivals lie in the aisle between the benches, which is free from x = -1.35
  // to 1.35. Widening a bench or shifting these spots has to keep them apart.
  return {
    id: 'school',
    name: 'Sala de aula',
    place,
    spaces: [
      {
        name: 'Sala',
        file: 'room',
        seats,
        screens: [],
        npcSpots: [{ id: 'teacher', role: 'guide', ...spot(3.5, -3, Math.PI) }],
        floors: [{ x0: -WIDE / 2, y0: -DEEP / 2, x1: WIDE / 2, y1: DEEP / 2 }],
      },
    ],
    daylight: throughWindows,
    // A step further in than the door: there is room to see one’s own back.
    start: spot(0, 1.15, 0),
    arrivals: [spot(-1, 3.4, 0), spot(0.9, 3.7, 0)],
    mood: dayMood,
    views: [
      { name: 'arrival', from: [0, 4.8, 1.75], to: [0, -4, 1.3], angle: 64 },
      { name: 'desks', from: [-4.6, -4, 1.7], to: [3, 3, 0.9], angle: 64 },
      { name: 'shelf', from: [4.4, -2.6, 1.65], to: [-5, 2, 1.2], angle: 64 },
    ],
    thumbnail: { name: 'thumbnail', from: [-3.6, 4.4, 2.4], to: [0.9, -3.2, 1], angle: 60 },
    panoramas: [],
  };
}

function board(place: Place) {
  // Turned half round, so that negative y points into the room and x runs to the right for someone
  // reading the board.
  place.at(0, -DEEP / 2, 0, Math.PI, () => {
    place.at(0, -0.04, 0.85, 0, () => place.put(box(6.4, 0.08, 1.9, 0.01), OAK, { finish: WOOD, fine: 0.5 }));
    // Frame, green face and chalk lie one before the other: the frame ends at -0.08, the green at
    // -0.10, and the chalk sits round -0.105. Chalk any further back would vanish in the board.
    place.at(0, -0.09, 0.95, 0, () => place.put(box(6.2, 0.02, 1.7, 0), '#2f6b53', { fine: 0.4 }));
    place.at(0, -0.16, 0.84, 0, () => place.put(box(6.2, 0.14, 0.04, 0), OAK, { fine: 0.8 }));
    const chalk = (text: string, x: number, z: number, high: number, color = '#f7f7ef') =>
      place.at(x, -0.105, z, 0, () =>
        place.put(letters(text, high, 'sans', 0.004), color, { fine: 1, casts: false }),
      );
    chalk('MEDIR DUAS VEZES', 0, 2.1, 0.3);
    chalk('CORTAR UMA', 0, 1.55, 0.3, '#ffd98a');
    chalk('60 cm', -2.2, 1.16, 0.18);
    chalk('45 cm', 2.2, 1.16, 0.18);
    // A table seen from the side, between its two measures. The top starts at 0.28 and the legs
    // end at 0.3, so they overlap without a slit.
    place.at(0, -0.105, 1.12, 0, () => {
      for (const [x, z, w, h] of [
        [-0.45, 0, 0.04, 0.3],
        [0.45, 0, 0.04, 0.3],
        [0, 0.28, 1.1, 0.05],
      ] as const)
        place.put(moved(box(w, 0.004, h, 0), x, 0, z), '#f7f7ef', { fine: 1, casts: false });
    });
  });
  // The teacher's own table, with the world on it.
  place.at(-3.3, -3.1, 0, 0, () => {
    place.block(1.7, 0.9);
    place.put(box(1.6, 0.75, 0.74, 0.02), '#b9824f', { finish: WOOD, fine: 0.4 });
    place.at(0.45, 0, 0.74, 0, () => {
      place.put(cylinder(0.12, 0.05, 14), '#8a5a34');
      place.put(moved(ball(0.22, 18), 0, 0, 0.32), '#4fa3c9', {
        fine: 0.5,
        // Three waves of different length add up to patches that look like land. At 0, 0, 0 the
        // sum is sin(1), about 0.84, which is over 0.5 and therefore green.
        tone: ({ x, y, z }) =>
          Math.sin(x * 21) + Math.sin(y * 17 + 1) + Math.sin(z * 19) > 0.5 ? '#7db35a' : '#4fa3c9',
      });
    });
  });
  place.at(WIDE / 2 - 0.8, -DEEP / 2 + 0.8, 0, 0, () => {
    pottedPlant(place, 1.7, '#d9553f', '#5c9a58', 430);
    place.block(0.6, 0.6);
  });
}

/** Five benches for two. */
function desks(place: Place, sit: Sit) {
  // Two columns of benches; the place at -2.3, 3 stays empty, next to where visitors arrive. The
  // index also turns the sheet of paper, picks its colour and names the seats, so the order of
  // this list matters to whoever refers to a seat.
  for (const [i, [x, y]] of (
    [
      [-2.3, -0.9],
      [2.3, -0.9],
      [-2.3, 1.1],
      [2.3, 1.1],
      [2.3, 3],
    ] as const
  ).entries())
    place.at(x, y, 0, 0, () => {
      place.block(1.9, 0.6);
      // The legs end at 0.7, where the top begins, and the top is 0.05 thick. The paper therefore
      // lies at 0.75.
      place.at(0, 0, 0.7, 0, () => place.put(box(1.9, 0.62, 0.05, 0.01), OAK, { finish: WOOD, fine: 0.3 }));
      for (const side of [-0.85, 0.85])
        for (const end of [-0.24, 0.24])
          place.put(
            tube(
              [
                [side, end, 0],
                [side, end, 0.7],
              ],
              0.022,
              5,
            ),
            '#d9553f',
          );
      place.at(-0.4, -0.05, 0.75, 0.1 * i, () =>
        place.put(box(0.3, 0.21, 0.015, 0), i % 2 ? '#fffdf5' : '#a9d4e0'),
      );
      for (const side of [-0.48, 0.48])
        place.at(side, 0.62, 0, 0, () => {
          place.block(0.3, 0.3);
          place.put(moved(cylinder(0.18, 0.05, 16), 0, 0, 0.42), '#d9553f', { fine: 0.4 });
          // 2.1 radians is close to a third of a turn. The legs stand 0.2 out at the floor and 0.1
          // under the seat.
          for (let leg = 0; leg < 3; leg++)
            place.put(
              tube(
                [
                  [Math.cos(leg * 2.1) * 0.2, Math.sin(leg * 2.1) * 0.2, 0],
                  [Math.cos(leg * 2.1) * 0.1, Math.sin(leg * 2.1) * 0.1, 0.42],
                ],
                0.016,
                5,
              ),
              '#8a5a34',
            );
          // Gets no position, so it has to be called inside the stool's own frame. The height is
          // the top of the seat, 0.42 + 0.05, and must change along with it. The ids run from
          // desk0a to desk4b, with a for the side at negative x.
          sit(`desk${i}${side < 0 ? 'a' : 'b'}`, 'stool', 0.47);
        });
    });
}
