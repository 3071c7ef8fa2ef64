/*
 * Puts the lounge together and returns its full description. One `Place` receives all pieces,
 * while the `sit` callback, handed to the seating and the bar, collects seats in a list on the
 * side. All builders run before the result is made, so both are filled by then. Cameras, floors,
 * light and spots are plain data in the same coordinates.
 */
import { pouf } from '../kit/lounge-things';
import { Place } from '../kit/place';
import type { Room, Seat, Spot } from '../kit/room';
import { DEEP, shell, WIDE } from './shell';
import { RAMP, SCREEN, STAGE, stage } from './stage';
import { bar, entrance } from './bar';
import { corner, middle } from './seating';

/** A bright lounge: sofas by the windows, a bar opposite, and a stage with a screen at the end. */
export function lounge(): Room {
  const place = new Place();
  const seats: Seat[] = [];
  // Reads the frame that is current at the moment of the call, so it belongs inside the `place.at`
  // of its seat. The point lies 0.05 along negative y at seat height, turned into coordinates of
  // the whole place.
  const sit = (id: string, kind: Seat['kind'], height: number) => {
    const [x, y, z] = place.point([0, -0.05, height]);
    seats.push({ id, kind, x, y, z, yaw: place.yaw });
  };
  // Height comes last and defaults to 0, the main floor; only the speaker passes the stage's
  // height.
  const spot = (x: number, y: number, yaw: number, z = 0): Spot => ({ x, y, z, yaw });
  shell(place);
  stage(place);
  place.in('Sofas', () => {
    corner(place, sit, 5.9, 3.9, ['#5f8f86', '#e2674e', '#f3e6d0'], 'a');
    corner(place, sit, 5.9, -1.2, ['#e0a04a', '#2f6664', '#fff4e2'], 'b');
  });
  place.in('Audience', () => {
    const colors = ['#e2674e', '#efb24c', '#5f8f86', '#f2e4cc'];
    // Two rows of six; the second is shifted by 0.5, so its seats look through the gaps of the
    // first, which are 1.15 apart.
    for (let row = 0; row < 2; row++) {
      for (let i = 0; i < 6; i++) {
        // The square bends each row: the outer seats lie 0.25 further along y, the two middle ones
        // only 0.01. Seat 0 of row 0 comes to −5.6, −0.95 and seat 0 of row 1 to −5.1, 0.3.
        const [x, y] = [-5.6 + i * 1.15 + row * 0.5, -1.2 + row * 1.25 + ((i - 2.5) / 2.5) ** 2 * 0.25];
        place.at(x, y, 0, 0, () => {
          // Row 1 starts three colours on, so seats with the same `i` differ between the rows.
          pouf(place, colors[(i + row * 3) % 4] as string);
          place.block(0.5, 0.5);
          // Row and number are one digit each, so the ids pouf00 to pouf15 stay distinct.
          sit(`pouf${row}${i}`, 'stool', 0.42);
        });
      }
    }
  });
  place.in('Bar', () => bar(place, sit));
  place.in('Middle', () => middle(place));
  place.in('Entrance', () => entrance(place));
  return {
    id: 'lounge',
    name: 'Lounge Horizonte',
    place,
    spaces: [
      {
        name: 'Lounge',
        file: 'room',
        seats,
        screens: [
          {
            id: 'stage',
            x: 0,
            y: -DEEP / 2 + 0.16,
            z: 0.9 + SCREEN.height / 2,
            yaw: Math.PI,
            width: SCREEN.width,
            height: SCREEN.height,
          },
        ],
        npcSpots: [
          { id: 'bartender', role: 'vendor', ...spot(-9.1, 2.6, Math.PI / 2) },
          { id: 'host', role: 'guide', ...spot(-0.6, 1.9, 2.75) },
          { id: 'speaker', role: 'speaker', ...spot(1.6, -6.2, Math.PI, STAGE.high) },
        ],
        floors: [
          { x0: -WIDE / 2, y0: STAGE.front, x1: WIDE / 2, y1: DEEP / 2 },
          { x0: -5.5, y0: -DEEP / 2, x1: 5.5, y1: STAGE.front, height: () => STAGE.high },
          {
            x0: -2,
            y0: STAGE.front,
            x1: 2,
            y1: STAGE.front + RAMP,
            // Falls evenly from the stage's full height at its front edge to 0 after RAMP; halfway
            // down it is half the height.
            height: (_, y) => STAGE.high * (1 - (y - STAGE.front) / RAMP),
          },
        ],
      },
    ],
    daylight: {
      toSun: [0.86, 0.22, 0.62],
      sun: [1.7, 1.46, 1.12],
      softness: 0.03,
      zenith: [0.6, 0.76, 1.0],
      horizon: [1.0, 1.08, 1.16],
      below: [0.3, 0.3, 0.28],
      exposure: 1.45,
    },
    start: spot(0.4, 4.1, 0),
    arrivals: [spot(-1.4, 6.4, 0), spot(2.2, 6.4, 0)],
    mood: {
      sky: '#f2f5f2',
      skyPower: 1.9,
      ground: '#d9c3a3',
      sun: '#fff1d9',
      sunPower: 1.5,
      fog: '#e6eff2',
      fogNear: 80,
      fogFar: 420,
    },
    views: [
      { name: 'arrival', from: [0.4, 7.2, 1.65], to: [-0.2, -6, 1.7], angle: 62 },
      { name: 'sofas', from: [-0.4, -4.2, 1.65], to: [8.4, 4, 1.25], angle: 60 },
      { name: 'bar', from: [4.2, -2.6, 1.65], to: [-9, 4, 1.5], angle: 60 },
    ],
    thumbnail: { name: 'thumbnail', from: [5.2, 7.2, 2.2], to: [-1.6, -4, 1.2], angle: 58 },
    panoramas: [
      { id: 'middle', name: 'Salão', at: [0.6, 3, 1.65] },
      { id: 'stage', name: 'Palco', at: [0.4, -5.2, 2.05] },
    ],
  };
}
