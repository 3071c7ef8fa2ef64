/*
 * Builds the cinema as one room: the hall goes into the place first, then the rows and the foyer,
 * each in a named group. The pair from seating belongs together: rows calls sit for each armchair,
 * and the space hands on seats, so the rows are laid out before the room is returned.
 */
import { eveningMood, lampsOnly, seating } from '../kit/inside';
import { Place } from '../kit/place';
import type { Room, Spot } from '../kit/room';
import { DEEP, hall, rise, SCREEN, WIDE } from './hall';
import { foyer } from './foyer';
import { rows } from './rows';

/** Rows of red seats that fall towards a screen. On the walls the sun has just gone down. */
export function cinema(): Room {
  const place = new Place();
  const { seats, sit } = seating(place);
  // Height comes from rise, as it does for the chairs, so the usher, the start and the arrivals
  // stand on the slope and not at z = 0.
  const spot = (x: number, y: number, yaw: number): Spot => ({ x, y, z: rise(y), yaw });
  hall(place);
  place.in('Seats', () => rows(place, sit));
  place.in('Foyer', () => foyer(place));
  // The three floor strips share this edge and meet at y = -4 and y = 5; the first has no height
  // function, the others follow rise.
  const side = WIDE / 2;
  return {
    id: 'cinema',
    name: 'Cinema Anoitecer',
    place,
    spaces: [
      {
        name: 'Sala',
        file: 'room',
        seats,
        screens: [
          {
            id: 'film',
            x: 0,
            y: -DEEP / 2 + 0.32,
            z: SCREEN.foot + SCREEN.height / 2,
            yaw: Math.PI,
            width: SCREEN.width,
            height: SCREEN.height,
          },
        ],
        npcSpots: [{ id: 'usher', role: 'guide', ...spot(0.85, 3.7, -2.8) }],
        floors: [
          { x0: -side, y0: -DEEP / 2, x1: side, y1: -4 },
          { x0: -side, y0: -4, x1: side, y1: 5, height: (_, y) => rise(y) },
          { x0: -side, y0: 5, x1: side, y1: DEEP / 2, height: (_, y) => rise(y) },
        ],
      },
    ],
    daylight: lampsOnly(1.9),
    start: spot(0, 5.15, 0),
    arrivals: [spot(-1.2, 7.4, 0), spot(1.2, 7.4, 0)],
    mood: eveningMood,
    views: [
      { name: 'arrival', from: [0, 8.4, 3.2], to: [0, -6, 2.1], angle: 62 },
      { name: 'seats', from: [-5.2, -6.6, 1.7], to: [3, 4, 1.5], angle: 62 },
      { name: 'foyer', from: [3.4, 2.4, 2.7], to: [-5, 8, 1.9], angle: 62 },
    ],
    thumbnail: { name: 'thumbnail', from: [-3.6, 8.2, 3.6], to: [1, -5, 1.6], angle: 58 },
    panoramas: [],
  };
}
