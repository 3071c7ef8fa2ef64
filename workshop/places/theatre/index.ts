/*
 * Builds an auditorium and returns it as a Room. The exported function fills one Place with shell,
 * stage, wall boards and seats in turn, adds lamps, and hands that Place back together with
 * floors, screen, spots and camera views. The list of seats and the sit function come from the
 * same seating call, and rows calls sit inside the frame of the chair it has just placed. What is
 * seen and what is walked on are written down separately, so a change to the stage has to be made
 * in both. The stage lies towards negative y, the audience towards positive y.
 */
import { WOOD } from '../kit/finishes';
import { hall, spot } from '../kit/hall';
import { eveningMood, lampsOnly, seating } from '../kit/inside';
import { letters } from '../kit/letters';
import { microphone, spotBar } from '../kit/lounge-things';
import { Place } from '../kit/place';
import type { Room, Sit } from '../kit/room';
import { box, sheet } from '../kit/shapes';
import { moved, turned, type Point } from '../kit/solid';

const [WIDE, DEEP, HIGH] = [14, 15, 5.2];
/**
 * The front is the y of the stage edge and ramp is a length, so the slope covers y from -3.4 to
 * -1.4. Both the drawn stage and the walkable floors use these numbers.
 */
const STAGE = { front: -3.4, high: 0.5, ramp: 2 } as const;
const ROWS = 4;
const SEATS = 10;

export interface TheatreLook {
  id: string;
  number: string;
  seats: string;
  wall: string;
  fins: string;
}

/** Forty seats in bows around a stage. Boards on the walls carry a voice to the last of them. */
export function theatre(look: TheatreLook): Room {
  const place = new Place();
  const { seats, sit } = seating(place);
  place.in('Shell', () =>
    hall(place, {
      ...{ wide: WIDE, deep: DEEP, high: HIGH },
      floor: { color: '#c08a58', finish: WOOD },
      ceiling: { color: '#3a3038' },
      walls: {
        ahead: { color: look.wall },
        behind: { color: look.wall },
        left: { color: look.wall },
        right: { color: look.wall },
      },
    }),
  );
  place.in('Stage', () => stage(place, look));
  place.in('Walls', () => fins(place, look));
  place.in('Seats', () => rows(place, sit, look.seats));
  for (const y of [-5.4, -1.4, 3.4]) place.lamp([0, y, 4.6], '#ffe6c4', 6, 0.9);
  return {
    id: look.id,
    name: `Auditório ${look.number}`,
    place,
    spaces: [
      {
        name: 'Plateia',
        file: 'room',
        seats,
        screens: [{ id: 'stage', x: 0, y: -DEEP / 2 + 0.22, z: 2.75, yaw: Math.PI, width: 4.8, height: 2.7 }],
        npcSpots: [{ id: 'speaker', role: 'speaker', ...spot(2.6, -5.4, Math.PI, STAGE.high) }],
        floors: [
          { x0: -WIDE / 2, y0: STAGE.front, x1: WIDE / 2, y1: DEEP / 2 },
          { x0: -5, y0: -DEEP / 2, x1: 5, y1: STAGE.front, height: () => STAGE.high },
          {
            x0: -0.9,
            y0: STAGE.front,
            x1: 0.9,
            y1: STAGE.front + STAGE.ramp,
            // Falls in a straight line from the stage to the hall floor: 0.5 at y = -3.4, 0.25 at
            // -2.4 and 0 at -1.4. The sheet in stage draws the same slope, so the two formulas
            // must stay alike.
            height: (_, y) => STAGE.high * (1 - (y - STAGE.front) / STAGE.ramp),
          },
        ],
      },
    ],
    daylight: lampsOnly(2.1),
    start: spot(0, 3.6, 0),
    arrivals: [spot(-1.4, 6.4, 0), spot(1.4, 6.4, 0)],
    mood: eveningMood,
    views: [
      { name: 'arrival', from: [0, 7, 2.1], to: [0, -6, 1.8], angle: 64 },
      { name: 'stage', from: [-1.2, -6.2, 2.3], to: [1, 5, 1.2], angle: 64 },
      { name: 'wall', from: [-5.4, 5.8, 2], to: [5, -4, 1.9], angle: 62 },
    ],
    thumbnail: { name: 'thumbnail', from: [-4.4, 6.2, 2.9], to: [1, -5, 1.5], angle: 58 },
    panoramas: [],
  };
}

function stage(place: Place, { number, fins: wood, seats }: TheatreLook) {
  // The stage fills the room from its front edge to the back wall: 7.5 - 3.4 = 4.1 deep, centred
  // on y = -5.45.
  const depth = DEEP / 2 + STAGE.front;
  place.at(0, STAGE.front - depth / 2, 0, 0, () =>
    place.put(box(10, depth, STAGE.high, 0.02), '#dba870', { finish: WOOD, fine: 0.3 }),
  );
  // Here u runs across and v runs down the slope. The width of 1.8 matches the floor strip from
  // -0.9 to 0.9, and the extra 0.01 keeps the cloth from lying in the same plane as the hall floor
  // at its lower end.
  const ramp = sheet(2, 8, (u, v): Point => [
    (u - 0.5) * 1.8,
    STAGE.front + STAGE.ramp * v,
    STAGE.high * (1 - v) + 0.01,
  ]);
  place.put(ramp, seats, { fine: 0.3, casts: false });
  // Half a turn at the back wall makes local -y point into the hall, so the negative y values
  // below stand for distances in front of the wall.
  place.at(0, -DEEP / 2, 0, Math.PI, () => {
    place.at(0, -0.08, 1.28, 0, () => place.put(box(5.1, 0.14, 2.94, 0.02), '#23272d', { fine: 0.6 }));
    // The glowing panel spans z from 1.4 to 4.1, which puts its middle at 2.75. The screen entry
    // in theatre repeats that height and the size of 4.8 by 2.7, and sits 0.05 in front of this
    // panel's face.
    place.at(0, -0.16, 1.4, 0, () => place.put(box(4.8, 0.02, 2.7, 0), '#3c4a58', { fine: 0.6, glow: true }));
    // Boards that open like a shell behind whoever speaks.
    for (const side of [-1, 1])
      for (let i = 0; i < 5; i++)
        place.at(side * (3 + i * 0.72), -0.3 - i * 0.22, 0, side * (0.35 + i * 0.07), () =>
          place.put(box(0.62, 0.05, HIGH - 0.5 - i * 0.25, 0.01), wood, { finish: WOOD, fine: 0.4 }),
        );
  });
  place.at(-2.2, -4.6, STAGE.high, 0, () => {
    place.block(0.8, 0.6);
    place.put(box(0.7, 0.5, 1.05, 0.03), wood, { finish: WOOD, fine: 0.4 });
    // The lectern is 0.5 deep, so its face is at 0.25 and the number stands just clear of it at
    // 0.27. Half a turn lets the audience read it.
    place.at(0, 0.27, 0.3, Math.PI, () =>
      place.put(letters(number, 0.5, 'sans', 0.02), '#fff4dc', { fine: 1 }),
    );
  });
  place.at(1.2, -4.5, STAGE.high, 0, () => microphone(place));
  place.at(0, -2.6, HIGH - 0.3, 0, () => spotBar(place, 7, 6));
}

/** Slanted boards along both sides, with light between them. */
function fins(place: Place, { fins: wood }: TheatreLook) {
  for (const side of [-1, 1])
    for (let i = 0; i < 7; i++)
      place.at(side * (WIDE / 2 - 0.16), -2.6 + i * 1.5, 0.5, side * 0.35, () => {
        place.put(box(0.06, 1, 3.9, 0.01), wood, { finish: WOOD, fine: 0.4 });
        place.at(side * 0.06, 0.4, 0.1, 0, () =>
          place.put(box(0.03, 0.05, 3.7, 0), '#ffe2b0', { glow: true, casts: false }),
        );
      });
}

/**
 * Sets the chairs on arcs around one shared centre behind the stage and registers a seat for each.
 */
function rows(place: Place, sit: Sit, cloth: string) {
  // The centre of the arcs is at y = -8. With reaches of 7.1, 8.35, 9.6 and 10.85 the rows stay
  // concentric, 1.25 apart.
  const middle = STAGE.front - 4.6;
  for (let row = 0; row < ROWS; row++) {
    const reach = 7.1 + row * 1.25;
    for (let i = 0; i < SEATS; i++) {
      const side = i < SEATS / 2 ? -1 : 1;
      // Counts outwards from the aisle on both sides: i = 4 and i = 5 both give 0, i = 0 and i = 9
      // both give 4. Seat ids therefore still run from left to right.
      const nth = side < 0 ? SEATS / 2 - 1 - i : i - SEATS / 2;
      // Dividing a length along the arc by the reach gives the angle, so chairs stay 0.76 apart in
      // every row. The innermost ones are 1.35 from the middle, which leaves an aisle in line with
      // the ramp.
      const angle = (side * (1.35 + nth * 0.76)) / reach;
      // The turn by -angle makes a chair's front, its local -y, point at the centre of the arcs.
      place.at(Math.sin(angle) * reach, middle + Math.cos(angle) * reach, 0, -angle, () => {
        place.block(0.5, 0.4);
        place.put(moved(box(0.6, 0.5, 0.14, 0.04), 0, -0.03, 0.32), cloth, { fine: 0.5 });
        // Turned before it is moved, so the back leans about its own lower edge and not about the
        // foot of the chair.
        place.put(moved(turned(box(0.6, 0.1, 0.6, 0.04), -0.16), 0, 0.22, 0.42), cloth, { fine: 0.5 });
        place.put(moved(box(0.46, 0.36, 0.32, 0), 0, 0, 0), '#33282a', { fine: 0.9 });
        sit(`row${row}s${i}`, 'armchair', 0.48);
      });
    }
  }
}

/** The first is the colour of a curtain, and the one next door that of the sea. */
export const theatres = {
  theatre: () => theatre({ id: 'theatre', number: '1', seats: '#d8603a', wall: '#8c3a34', fins: '#e6a862' }),
  'theatre-blue': () =>
    theatre({ id: 'theatre-blue', number: '2', seats: '#2f8fc0', wall: '#27506e', fins: '#f0dcb8' }),
};
