/*
 * Builds a racing garage around the origin and the track one sees from it. The shell leaves its
 * side at −y open; the gate frames that opening, and asphalt, kerbs and a full stand lie beyond
 * it. Walls, gate and stand are each drawn in a frame of their own, so the numbers inside them are
 * local. Variety in tyres, spanners and spectators comes from remainders of the loop counters, so
 * each build gives the same picture.
 */
import { BRICKS } from '../kit/finishes';
import { dayMood, hall, spot, throughWindows } from '../kit/hall';
import { pendant } from '../kit/indoor';
import { letters } from '../kit/letters';
import { Place } from '../kit/place';
import { tree } from '../kit/plants';
import type { Room } from '../kit/room';
import { ball, box, lathe, plane, tube } from '../kit/shapes';
import { moved } from '../kit/solid';
import { skyDome } from '../plaza/sky';

/**
 * The checks, the gate and the track are fitted to these sizes, partly with plain numbers: the
 * squares cover 12 by 14 only because their loops run to ±5 and ±6.
 */
const [WIDE, DEEP, HIGH] = [12, 14, 4.2];
const RED = '#d8443a';

/** The team's box. Its gate stands open to the track, and the stand behind it is full. */
export function garage(): Room {
  const place = new Place();
  place.in('Shell', () => {
    hall(place, {
      ...{ wide: WIDE, deep: DEEP, high: HIGH },
      floor: { color: '#c9ced3' },
      ceiling: { color: '#eef1f3' },
      walls: {
        behind: { color: '#f3c33f' },
        left: { color: '#f4efe6', finish: BRICKS },
        right: { color: '#f4efe6', finish: BRICKS },
      },
    });
    checks(place);
  });
  place.in('Gate', () => gate(place));
  place.in('Walls', () => {
    // The quarter turns put the wall at local y = 0 with negative y pointing into the room, so
    // tyres and tools can both be written as if for a wall straight ahead.
    for (const side of [-1, 1])
      place.at(side * (WIDE / 2), 0, 0, side * (-Math.PI / 2), () =>
        side > 0 ? tyres(place) : tools(place),
      );
    for (const y of [-4, 0, 4])
      for (const x of [-3, 3]) place.at(x, y, HIGH, 0, () => pendant(place, 0.5, RED, 0.34, 1.8));
  });
  place.in('Track', () => track(place));
  return {
    id: 'garage',
    name: 'Boxes',
    place,
    spaces: [
      {
        name: 'Boxes',
        file: 'room',
        seats: [],
        screens: [],
        npcSpots: [{ id: 'crew', role: 'guide', ...spot(-2.9, 0.6, 1.2) }],
        floors: [{ x0: -WIDE / 2, y0: -DEEP / 2, x1: WIDE / 2, y1: DEEP / 2 }],
      },
    ],
    daylight: { ...throughWindows, toSun: [0.4, -0.5, 0.75], exposure: 1.5 },
    start: spot(0, 3.1, 0),
    arrivals: [spot(-1.4, 5.4, 0), spot(1.4, 5.4, 0)],
    mood: { ...dayMood, ground: '#c2bfb9' },
    views: [
      { name: 'arrival', from: [0, 6.4, 1.75], to: [0, -6, 1.6], angle: 64 },
      { name: 'tools', from: [4.2, -4.6, 1.7], to: [-5, 3, 1.3], angle: 62 },
      { name: 'tyres', from: [-4.2, 5.6, 1.7], to: [5, -2, 1.2], angle: 62 },
    ],
    thumbnail: { name: 'thumbnail', from: [-3.4, 6, 2.5], to: [1.2, -5, 1.2], angle: 60 },
    panoramas: [],
  };
}

/** Large squares, and the outline of a car's place. */
function checks(place: Place) {
  // x is odd and y even, so the sum is even and every second square is painted: (-5, -6) gives 0
  // and is grey, (-3, -6) gives 2 and is left out. Adding 11 makes the smallest sum 0.
  for (let x = -5; x <= 5; x += 2)
    for (let y = -6; y <= 6; y += 2)
      if ((x + y + 11) % 4 === 0)
        place.at(x, y, 0.004, 0, () => place.put(plane(2, 2), '#8f979e', { fine: 0.5, casts: false }));
  // The lines lie at 0.01, above the squares at 0.004, which lie above the floor; at one height
  // the surfaces would flicker through each other.
  for (const x of [-1.5, 1.5])
    place.at(x, -0.6, 0.01, 0, () => place.put(plane(0.1, 5), RED, { fine: 0.6, casts: false }));
}

/** Rolled up under the beam, with the team's name on it. */
function gate(place: Place) {
  // The half turn makes local −y look into the garage, so the letters at -0.15, on the face of a
  // beam 0.3 thick, are read from inside.
  place.at(0, -DEEP / 2 - 0.1, 0, Math.PI, () => {
    for (const side of [-1, 1])
      place.at(side * (WIDE / 2 - 0.3), 0, 0, 0, () =>
        place.put(box(0.9, 0.3, HIGH, 0), '#f3c33f', { fine: 0.5 }),
      );
    place.at(0, 0, HIGH - 0.95, 0, () => place.put(box(WIDE, 0.3, 0.95, 0), '#f3c33f', { fine: 0.5 }));
    place.at(0, -0.15, HIGH - 0.72, 0, () =>
      place.put(letters('PIT STOP', 0.5, 'sans', 0.05), '#23272d', { fine: 1 }),
    );
    // Two rows of a chequered band: the upper takes the odd i, the lower the even. With 25 steps
    // of 0.392 the centres run from -4.9 to 4.9. The upper row covers the foot of the beam and the
    // lower hangs just beneath it.
    for (let i = 0; i < 26; i++)
      for (const row of [0, 1])
        if ((i + row) % 2)
          place.at(-4.9 + i * 0.392, -0.16, HIGH - 0.95 - row * 0.12, 0, () =>
            place.put(box(0.392, 0.02, 0.12, 0), '#23272d', { fine: 1, casts: false }),
          );
  });
}

/**
 * Pairs of radius and height. The outline ends where it began, which closes the ring round a hole
 * of radius 0.19. It is made once and used for every tyre in the stacks.
 */
const tyre = lathe(
  [
    [0.19, 0.02],
    [0.31, 0],
    [0.34, 0.06],
    [0.34, 0.2],
    [0.31, 0.26],
    [0.19, 0.24],
    [0.19, 0.02],
  ],
  18,
);

function tyres(place: Place) {
  // Stacks hold 3, 4, 5, 3 and 4 tyres. The gap between x = -3.2 and 1.6 is kept for the three
  // numbered panels.
  for (const [i, x] of [-4.8, -4, -3.2, 1.6, 2.4].entries())
    place.at(x, -0.45, 0, 0, () => {
      place.block(0.7, 0.8);
      for (let n = 0; n < 3 + (i % 3); n++) {
        // A tyre is 0.26 high, so steps of 0.27 leave a thin gap and no two faces coincide.
        place.at(0, 0, n * 0.27, 0, () => {
          place.put(tyre, '#2c3036', { fine: 0.4 });
          place.put(
            moved(
              lathe(
                [
                  [0.192, 0.2],
                  [0.2, 0.245],
                ],
                14,
              ),
              0,
              0,
              0,
            ),
            '#f3c33f',
          );
        });
      }
    });
  for (const [i, colour] of ['#2f7fb0', '#fffaf0', RED].entries())
    place.at(-1.2 + i * 0.9, -0.05, 2.1, 0, () => {
      place.put(box(0.72, 0.03, 1, 0), colour, { fine: 0.6 });
      // The string is read by index, one digit to a panel: 7, 3, 1. The middle panel is almost
      // white and needs the dark digit.
      place.at(0, -0.03, 0.3, 0, () =>
        place.put(letters('731'[i]!, 0.45, 'sans', 0.01), i === 1 ? '#23272d' : '#fffaf0', { fine: 1 }),
      );
    });
}

/** A red chest on wheels below a wall of spanners. */
function tools(place: Place) {
  for (const x of [-3, 0.6]) {
    place.at(x, -0.4, 0, 0, () => {
      place.block(1.8, 0.9);
      place.at(0, 0, 0.1, 0, () => place.put(box(1.7, 0.6, 0.85, 0.02), RED, { fine: 0.4 }));
      // Drawers are 0.16 high at steps of 0.19; the last ends at 0.93, just under the chest's top
      // at 0.95.
      for (let i = 0; i < 4; i++)
        place.at(0, -0.305, 0.2 + i * 0.19, 0, () => {
          place.put(box(1.56, 0.02, 0.16, 0), '#b5352d', { fine: 0.8 });
          place.at(0, -0.02, 0.07, 0, () => place.put(box(1.2, 0.02, 0.025, 0), '#dfe3e6'));
        });
    });
  }
  place.at(-1.2, -0.03, 1.4, 0, () => {
    place.put(box(5.4, 0.05, 1.3, 0), '#4a5560', { fine: 0.5 });
    for (let i = 0; i < 16; i++) {
      // The lengths repeat 0.3, 0.5, 0.7, 0.4, 0.6. Taking the length from 1.12 for the foot lets
      // all shafts end at one height: a spanner of 0.7 starts at 0.42.
      const long = 0.3 + ((i * 7) % 5) * 0.1;
      place.at(-2.45 + i * 0.325, -0.05, 1.12 - long, 0, () => {
        place.put(box(0.05, 0.03, long, 0), i % 4 ? '#d7dcdf' : '#f3c33f', { fine: 1 });
        place.put(moved(box(0.13, 0.03, 0.1, 0.02), 0, 0, long - 0.05), '#d7dcdf', { fine: 1 });
      });
    }
  });
}

/** Asphalt, kerbs, and everybody who has come to look. */
function track(place: Place) {
  skyDome(place);
  const start = -DEEP / 2 - 0.2;
  place.at(0, start - 8, -0.03, 0, () => place.put(plane(90, 16), '#6a7077', { fine: 1.6 }));
  // x is even, so x % 4 is 0 or ±2 and the colours alternate; a negative remainder such as -2
  // still counts as true.
  for (let x = -40; x < 40; x += 2)
    place.at(x, start - 12.4, 0, 0, () =>
      place.put(box(2, 0.6, 0.06, 0), x % 4 ? RED : '#fffaf0', { fine: 2 }),
    );
  for (let x = -24; x < 24; x += 6)
    place.at(x, start - 7, 0, 0, () => place.put(plane(3, 0.16), '#f6f4ee', { fine: 3, casts: false }));
  // Grass lies 0.02 below the asphalt, because the two overlap between start - 12.7 and start -
  // 16.
  place.at(0, start - 17, -0.05, 0, () => place.put(plane(120, 8.6), '#8fbf62', { fine: 3 }));
  place.at(0, start - 18, 0, 0, () => {
    const shirts = ['#d8443a', '#f3c33f', '#2f7fb0', '#fffaf0', '#3f9a6a', '#e58fae'];
    for (let row = 0; row < 5; row++) {
      place.at(0, -row * 0.9, 0, 0, () =>
        place.put(box(26, 0.9, 0.7 + row * 0.55, 0), '#dfe3e6', { fine: 2 }),
      );
      for (let i = 0; i < 40; i++) {
        // Leaves one place in nine empty, at a different point in each row: i = 0, 9, 18 in the
        // first, 6, 15, 24 in the second.
        if ((i * 7 + row * 3) % 9 === 0) continue;
        // Odd rows shift by 0.2 so that heads do not line up; z is the top of the step on which
        // the row sits.
        const [x, z] = [-12.6 + i * 0.64 + (row % 2) * 0.2, 0.7 + row * 0.55];
        place.at(x, -row * 0.9, z, 0, () => {
          place.put(box(0.36, 0.24, 0.5, 0), shirts[(i * 5 + row) % 6]!, { fine: 2, casts: false });
          place.put(moved(ball(0.13, 6), 0, 0, 0.62), ['#8a5a3f', '#d9a179', '#5c3a30'][(i + row) % 3]!, {
            fine: 2,
            casts: false,
          });
        });
      }
    }
    // The roof reaches from 0.8 before the stand's origin to 5.2 behind it, and its posts stand at
    // -4.6, behind the last step, which ends at -4.05.
    place.at(0, -2.2, 5.4, 0, () => place.put(box(27, 6, 0.15, 0), RED, { fine: 2 }));
    for (const x of [-12.5, 0, 12.5])
      place.put(
        tube(
          [
            [x, -4.6, 0],
            [x, -4.6, 5.4],
          ],
          0.12,
          6,
        ),
        '#fffaf0',
      );
  });
  for (const [i, x] of [-24, -18, 17, 23].entries())
    place.at(x, start - 19, 0, 0, () => tree(place, 7, '#7fae4c', 440 + i));
}
