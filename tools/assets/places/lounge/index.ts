/*
 * Describes a lounge: it fills a Place with furniture and returns it with seats, floors, light and
 * views. The helpers move through nested `place.at` calls, so their numbers count from where the
 * caller stands, not from the middle of the room. In such a frame furniture looks along negative
 * y. Seats are noted apart from the furniture, by calling `sit` inside the same frame. All helpers
 * run before the room is returned, so the list of seats is full by then.
 */
import { WOOD } from '../kit/finishes';
import { barStool, bottle, books, cup, pendant, pictureFrame, pottedPlant, roundTable, rug, shelves, sofa } from '../kit/indoor';
import { letters } from '../kit/letters';
import { arcLamp, lantern, pouf } from '../kit/lounge-things';
import { Place } from '../kit/place';
import type { Room, Seat, Spot } from '../kit/room';
import { foliage } from '../kit/plants';
import { ball, box, tube } from '../kit/shapes';
import { DEEP, HIGH, shell, WIDE } from './shell';
import { RAMP, SCREEN, STAGE, stage } from './stage';

/** A bright lounge: sofas by the windows, a bar opposite, and a stage with a screen at the end. */
export function lounge(): Room {
  const place = new Place();
  const seats: Seat[] = [];
  // Position and yaw are read from the place at the moment of the call. Called outside the frame
  // of its furniture, it would note a seat somewhere else.
  const sit = (id: string, kind: Seat['kind'], height: number) => {
    const [x, y, z] = place.point([0, -0.05, height]);
    seats.push({ id, kind, x, y, z, yaw: place.yaw });
  };
  const spot = (x: number, y: number, yaw: number, z = 0): Spot => ({ x, y, z, yaw });
  shell(place);
  stage(place);
  place.in('Sofas', () => {
    corner(place, sit, 5.9, 3.9, ['#5f8f86', '#e2674e', '#f3e6d0'], 'a');
    corner(place, sit, 5.9, -1.2, ['#e0a04a', '#2f6664', '#fff4e2'], 'b');
  });
  place.in('Audience', () => {
    const colors = ['#e2674e', '#efb24c', '#5f8f86', '#f2e4cc'];
    for (let row = 0; row < 2; row++) {
      for (let i = 0; i < 6; i++) {
        // The second row is shifted by 0.5, and both are bent: `(i - 2.5) / 2.5` runs from -1 to
        // 1, so its square sets the outer poufs 0.25 further from the stage, and the middle two
        // only 0.01.
        const [x, y] = [-5.6 + i * 1.15 + row * 0.5, -1.2 + row * 1.25 + ((i - 2.5) / 2.5) ** 2 * 0.25];
        place.at(x, y, 0, 0, () => { pouf(place, colors[(i + row * 3) % 4] as string); place.block(0.5, 0.5); sit(`pouf${row}${i}`, 'stool', 0.42); });
      }
    }
  });
  place.in('Bar', () => bar(place, sit));
  place.in('Middle', () => middle(place));
  place.in('Entrance', () => entrance(place));
  // The third floor is the ramp. Its height falls from `STAGE.high` at the edge of the stage to 0
  // at `STAGE.front + RAMP`, and is half of that halfway, so it meets the other two floors without
  // a step.
  return {
    id: 'lounge',
    name: 'Lounge Horizonte',
    place,
    spaces: [
      {
        name: 'Lounge',
        file: 'room',
        seats,
        screens: [{ id: 'stage', x: 0, y: -DEEP / 2 + 0.16, z: 0.9 + SCREEN.height / 2, yaw: Math.PI, width: SCREEN.width, height: SCREEN.height }],
        npcSpots: [
          { id: 'bartender', role: 'vendor', ...spot(-9.1, 2.6, Math.PI / 2) },
          { id: 'host', role: 'guide', ...spot(2, 5.6, 2.9) },
          { id: 'speaker', role: 'speaker', ...spot(1.6, -6.2, Math.PI, STAGE.high) },
        ],
        floors: [
          { x0: -WIDE / 2, y0: STAGE.front, x1: WIDE / 2, y1: DEEP / 2 },
          { x0: -5.5, y0: -DEEP / 2, x1: 5.5, y1: STAGE.front, height: () => STAGE.high },
          { x0: -2, y0: STAGE.front, x1: 2, y1: STAGE.front + RAMP, height: (_, y) => STAGE.high * (1 - (y - STAGE.front) / RAMP) },
        ],
      },
    ],
    daylight: {
      toSun: [0.86, 0.22, 0.62],
      sun: [2.1, 1.8, 1.36],
      softness: 0.03,
      zenith: [0.6, 0.76, 1.0],
      horizon: [1.0, 1.08, 1.16],
      below: [0.3, 0.3, 0.28],
      exposure: 1.3,
    },
    start: spot(0.4, 6.4, 0),
    arrivals: [spot(-1.4, 6.4, 0), spot(2.2, 6.4, 0)],
    mood: { sky: '#f2f5f2', skyPower: 1.9, ground: '#d9c3a3', sun: '#fff1d9', sunPower: 1.5, fog: '#e6eff2', fogNear: 80, fogFar: 420 },
    views: [
      { name: 'arrival', from: [0.4, 7.2, 1.65], to: [-0.2, -6, 1.7], angle: 62 },
      { name: 'sofas', from: [-1.6, -3.6, 1.6], to: [8, 4, 1.2], angle: 60 },
      { name: 'bar', from: [4.2, -2.6, 1.65], to: [-9, 4, 1.5], angle: 60 },
    ],
    panoramas: [
      { id: 'middle', name: 'Salão', at: [0.6, 3, 1.65] },
      { id: 'stage', name: 'Palco', at: [0.4, -5.2, 2.05] },
    ],
  };
}

type Sit = (id: string, kind: Seat['kind'], height: number) => void;

/** Two sofas and an armchair round a low table on a carpet. */
function corner(place: Place, sit: Sit, x: number, y: number, [main, accent, light]: [string, string, string], id: string) {
  place.at(x, y, 0, 0, () => {
    rug(place, 4.2, 3.3, [light, accent, light, '#f7ecd9'], false);
    place.at(0, 1.45, 0, 0, () => {
      sofa(place, 2.5, main, [accent, light]);
      place.block(2.5, 0.9);
      for (const [k, side] of [-0.72, 0, 0.72].entries()) place.at(side, -0.05, 0, 0, () => sit(`sofa${id}${k}`, 'sofa', 0.5));
    });
    // Turned by a quarter, so that this sofa looks back along x at the table.
    place.at(2.2, -0.3, 0, -Math.PI / 2, () => {
      sofa(place, 1.9, main, [light]);
      place.block(1.9, 0.9);
      for (const [k, side] of [-0.38, 0.38].entries()) place.at(side, -0.05, 0, 0, () => sit(`side${id}${k}`, 'sofa', 0.5));
    });
    place.at(-1.75, -0.35, 0, Math.PI / 2 - 0.2, () => { sofa(place, 0.98, accent); place.block(0.95, 0.9); place.at(0, -0.05, 0, 0, () => sit(`chair${id}`, 'armchair', 0.5)); });
    roundTable(place, 0.52, 0.38, '#e8bd8a');
    place.block(0.9, 0.9);
    // 0.38 is the height of the table, here and in the next line: what lies on it has to move with
    // it.
    place.at(0.16, 0.1, 0.38, 0, () => cup(place, '#ffffff'));
    place.at(-0.2, -0.12, 0.38, 0.4, () => place.put(box(0.24, 0.3, 0.03, 0.004), accent));
    place.at(-1.6, 1.6, 0, 0, () => { arcLamp(place, light); place.block(0.3, 0.3); });
    // The letter of the corner keeps the seat ids apart, and here gives each plant a number of its
    // own: 97 for `a`, 98 for `b`.
    place.at(2.35, 1.75, 0, 0, () => { pottedPlant(place, 1.8, '#d9744f', '#4f8f55', id.charCodeAt(0)); place.block(0.5, 0.5); });
  });
}

/** Standing tables, a carpet before the stage, globes overhead and a wall of living plants. */
function middle(place: Place) {
  place.at(-2.5, -0.6, 0, 0, () => rug(place, 8.4, 4.4, ['#e9dcc4', '#5f8f86', '#f4ead6'], true));
  for (const [i, [x, y]] of ([[-3.4, 3.6], [-1.2, 4.9], [0.9, 3.2]] as const).entries()) {
    place.at(x, y, 0, 0, () => {
      roundTable(place, 0.36, 1.06, '#efc08a', '#f7f1e6');
      place.block(0.6, 0.6);
      place.at(0.1, 0.05, 1.06, 0, () => cup(place, '#ffffff'));
      place.at(-0.08, -0.06, 1.06, 0, () => pottedPlant(place, 0.34, ['#e2674e', '#efb24c', '#5f8f86'][i] as string, '#6fae62', 600 + i));
    });
  }
  for (const [x, y, drop, size] of [[-3.2, -1, 1.5, 0.42], [-2, 0.2, 1.1, 0.32], [-0.9, -1, 1.8, 0.27], [-2.4, -2, 0.9, 0.24]] as const) {
    place.at(x, y, HIGH, 0, () => globe(place, drop, size));
  }
  // Against the wall at negative x. After the quarter turn, x runs along the wall and negative y
  // points into the room.
  place.at(-WIDE / 2, -3.4, 0.5, Math.PI / 2, () => {
    place.at(0, -0.05, 0, 0, () => place.put(box(5.2, 0.1, 3, 0.02), '#b98555', { finish: WOOD, fine: 0.4 }));
    const greens = ['#6f9f4b', '#8fbe56', '#4f8a55', '#b3cf6a'];
    for (let i = 0; i < 24; i++) {
      // Three rows of eight, centred on the wall: number 9 is in column -2.5 of row 1.
      const [u, v] = [(i % 8) - 3.5, Math.floor(i / 8)];
      // Eight in a row is twice the four greens, so without `v` each column would have one colour.
      // With it, every row starts one green further.
      foliage(place, [{ centre: [u * 0.62, -0.18, 0.55 + v * 0.93], reach: [0.45, 0.16, 0.6], sprays: 13, size: 0.5 }], greens[(i * 5 + v) % 4] as string, 620 + i, i % 2 === 0);
    }
  });
}

function globe(place: Place, drop: number, size: number) {
  place.put(tube([[0, 0, 0], [0, 0, -drop]], 0.006, 4), '#34393e', { casts: false });
  // Its centre is `size` below the end of the cord, so the cord stops at the top of the ball. The
  // tone goes from 0.88 at the bottom to 1 at the top.
  place.at(0, 0, -drop - size, 0, () => place.put(ball(size, 24), '#fff3d9', { glow: true, casts: false, tone: ({ z }) => 0.94 + (z / size) * 0.06 }));
}

function bar(place: Place, sit: Sit) {
  // The same quarter turn as for the plants: shelves stand at the wall, and the counter 2.2 in
  // front of them.
  place.at(-WIDE / 2, 2.6, 0, Math.PI / 2, () => {
    place.at(0, -0.02, 0, 0, () => {
      place.put(box(6.4, 0.1, 3.2, 0.01), '#2f6664', { fine: 0.3 });
      place.at(0, -0.05, 0, 0, () => {
        shelves(place, 5.8, [1.35, 1.85, 2.35], 0.28, '#e2b17c', (z, width, row) => {
          // `i / 23 - 0.5` runs from -0.5 to 0.5, so the first and last things stand at the ends
          // of the board. Row 1 has two cups and two bottles by turns, the others bottles only.
          for (let i = 0; i < 24; i++) place.at((i / 23 - 0.5) * width, 0, z, 0, () => (row === 1 && i % 4 < 2 ? cup(place, '#ffffff') : bottle(place, ['#5d8a52', '#e0a04a', '#a8433c', '#f1e8d6', '#3c6b86'][(i * 3 + row) % 5] as string, 0.25 + ((i * 5) % 4) * 0.02)));
        });
        // Strips of light, each 0.05 below one of the boards above.
        for (const z of [1.3, 1.8, 2.3]) place.at(0, -0.02, z, 0, () => place.put(box(5.7, 0.02, 0.02, 0), '#ffe4ae', { glow: true, casts: false }));
      });
      place.at(0, -0.35, 0, 0, () => place.put(box(6, 0.6, 0.9, 0.01), '#e2b17c', { finish: WOOD, fine: 0.3 }));
      place.block(6.2, 1.4);
    });
    place.at(0, -2.2, 0, 0, () => {
      place.put(box(5.6, 0.6, 1.04, 0.02), '#f6efe3', { fine: 0.25 });
      // The front of the counter is at -0.3, so these slats, 0.05 thick, are partly sunk into it
      // and stand out by 0.035.
      for (let i = 0; i < 28; i++) place.at(-2.7 + i * 0.2, -0.31, 0.08, 0, () => place.put(box(0.15, 0.05, 0.9, 0.02), '#5f8f86', { fine: 0.5 }));
      place.at(0, 0, 1.04, 0, () => place.put(box(5.9, 0.82, 0.06, 0.015), '#e8bd8a', { finish: WOOD, fine: 0.22 }));
      place.block(5.9, 0.9);
      // Half a turn, as the guests look at the counter, against the way the bar itself looks. The
      // lamps in the next line use the same steps, one for each stool.
      for (let i = 0; i < 5; i++) place.at(-2.2 + i * 1.1, -0.8, 0, Math.PI, () => { barStool(place, i % 2 ? '#efb24c' : '#e2674e', '#b98555'); place.block(0.3, 0.3); sit(`bar${i}`, 'stool', 0.79); });
      for (let i = 0; i < 5; i++) place.at(-2.2 + i * 1.1, 0, HIGH, 0, () => pendant(place, 2.0, ['#e2674e', '#fff4e2', '#5f8f86'][i % 3] as string, 0.2, 1));
      // 1.1 is the counter of 1.04 with its top of 0.06.
      for (let i = 0; i < 6; i++) place.at(-1.2 + i * 0.17, 0.1, 1.1, 0, () => cup(place, '#ffffff'));
      place.at(1.8, 0.05, 1.1, 0, () => pottedPlant(place, 0.6, '#ffffff', '#6fae62', 77));
    });
  });
}

function entrance(place: Place) {
  place.at(0, DEEP / 2, 0, 0, () => {
    place.at(0, -0.03, 0, 0, () => place.put(box(2.5, 0.1, 2.7, 0.01), '#2f3a3d', { fine: 0.5 }));
    for (const side of [-1, 1]) {
      place.at(side * 0.6, -0.07, 0.05, 0, () => place.put(box(1.1, 0.05, 2.5, 0.01), '#e2b17c', { finish: WOOD, fine: 0.4 }));
      place.at(side * 0.14, -0.13, 0.95, 0, () => place.put(box(0.03, 0.05, 0.4, 0.01), '#d8ab5e'));
      // With `side` added, the four pictures get four different numbers: 499 and 501 here, 509 and
      // 511 below.
      place.at(side * 4.4, -0.01, 1.2, 0, () => pictureFrame(place, 1.5, 1.9, 500 + side));
      place.at(side * 6.4, -0.01, 1.35, 0, () => pictureFrame(place, 1.1, 1.4, 510 + side));
    }
    place.at(0, -0.05, 3.05, 0, () => place.put(letters('HORIZONTE', 0.36, 'sans', 0.05), '#2f6664', { fine: 1 }));
    // Every other board ends 0.6 early, which leaves a gap beside its books.
    place.at(-8.4, -0.02, 0, 0, () => shelves(place, 2.4, [0.5, 0.95, 1.4, 1.85, 2.3], 0.32, '#e2b17c', (z, width, row) => books(place, z, -width / 2, width / 2 - (row % 2) * 0.6, 530 + row)));
  });
  // Outside the frame of the wall again, so y counts from the middle of the room.
  place.at(2.1, DEEP / 2 - 0.5, 0, 0, () => { lantern(place, 1.3); place.block(0.4, 0.4); });
  place.at(-2.1, DEEP / 2 - 0.5, 0, 0, () => { pottedPlant(place, 2, '#efb24c', '#5c9a58', 540); place.block(0.5, 0.5); });
}
