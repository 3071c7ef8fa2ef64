/*
 * Puts the meeting room together and returns it as a Room. The sky, walls, table and sideboard are
 * all built into one Place, and the table registers its chairs through sit, which comes from the
 * same seating call as the returned seats. Board and floor are measured from the constants in
 * walls, so they follow when the room changes size.
 */
import { seating } from '../kit/inside';
import { Place } from '../kit/place';
import type { Room, Spot } from '../kit/room';
import { skyDome } from '../plaza/sky';
import { FAR, NEAR, room as walls, SCREEN, WIDE } from './walls';
import { sideboard, table } from './table';

/** Where the neighbours decide things: one long table, a board for what is to be said, and samples for the new awning. */
export function meeting(): Room {
  const place = new Place();
  const { seats, sit } = seating(place);
  // Yaw 0 looks to −y, where the board is, so those who arrive at y = 3.6 see it in front of them.
  const spot = (x: number, y: number, yaw: number): Spot => ({ x, y, z: 0, yaw });
  place.in('Sky', () => skyDome(place));
  walls(place);
  place.in('Table', () => table(place, sit));
  place.in('Sideboard', () => sideboard(place));
  // The board's z is its middle, hence foot plus half the height. Its half turn makes it face the
  // table, and the 0.12 keeps it clear of y = FAR.
  return {
    id: 'meeting',
    name: 'Sala de reunião',
    place,
    spaces: [
      {
        name: 'Sala',
        file: 'room',
        seats,
        screens: [
          {
            id: 'board',
            x: 0,
            y: FAR + 0.12,
            z: SCREEN.foot + SCREEN.height / 2,
            yaw: Math.PI,
            width: SCREEN.width,
            height: SCREEN.height,
          },
        ],
        npcSpots: [{ id: 'minutes', role: 'guide', ...spot(1.1, 2.75, -2.7) }],
        floors: [{ x0: -WIDE / 2, y0: FAR, x1: WIDE / 2, y1: NEAR }],
      },
    ],
    daylight: {
      toSun: [0.8, 0.15, 0.6],
      sun: [1.7, 1.46, 1.12],
      softness: 0.03,
      zenith: [0.6, 0.76, 1],
      horizon: [1, 1.08, 1.16],
      below: [0.5, 0.5, 0.42],
      exposure: 2.1,
    },
    start: spot(0, 3.6, 0),
    arrivals: [spot(-1.4, 3.6, 0), spot(1.4, 3.6, 0)],
    mood: {
      sky: '#f2f5f2',
      skyPower: 1.9,
      ground: '#d9b79c',
      sun: '#fff1d9',
      sunPower: 1.5,
      fog: '#e6eff2',
      fogNear: 80,
      fogFar: 420,
    },
    views: [
      { name: 'arrival', from: [0, 4.7, 1.75], to: [0, -4, 1.4], angle: 64 },
      { name: 'window', from: [-4, -3.6, 1.65], to: [4, 2, 1.2], angle: 64 },
      { name: 'shelf', from: [3.6, -3.2, 1.65], to: [-4, 3, 1.2], angle: 64 },
    ],
    thumbnail: { name: 'thumbnail', from: [-2.6, 4.6, 1.75], to: [0.7, -3, 1.2], angle: 54 },
    panoramas: [],
  };
}
