/*
 * Puts the greenhouse together from sky, garden, house, beds and benches, and returns it as a
 * single room with its light, mood and camera views. Benches are the only seats: each reports two
 * places through sit, and the seats that came with it from seating go into the space. The walkable
 * floor uses the same HALF as the glass walls, so the two keep the same size.
 */
import { seating } from '../kit/inside';
import { Place } from '../kit/place';
import type { Room, Spot } from '../kit/room';
import { bench } from '../kit/street';
import { skyDome } from '../plaza/sky';
import { beds, palms } from './beds';
import { garden, glasshouse, HALF } from './glasshouse';

/** A glasshouse whose beds run through all the colours, round the spot where the finest flowers stand. */
export function greenhouse(): Room {
  const place = new Place();
  const { seats, sit } = seating(place);
  // The floor is one level, so z is fixed at 0.
  const spot = (x: number, y: number, yaw: number): Spot => ({ x, y, z: 0, yaw });
  place.in('Sky', () => skyDome(place, 240, undefined, '#a9c98a'));
  place.in('Outside', () => garden(place));
  place.in('House', () => glasshouse(place));
  place.in('Beds', () => {
    beds(place);
    palms(place);
  });
  place.in('Benches', () => {
    // The benches stand at x = ±3.1, turned a quarter so that local −y points to the middle of the
    // house.
    for (const side of [-1, 1])
      place.at(side * 3.1, 0, 0, side * (-Math.PI / 2), () => {
        bench(place, '#e0b183');
        place.block(1.9, 0.6);
        // Both places are reported inside the bench's frame, as sit gets no position. The ids are
        // bencha0, bencha1, benchb0 and benchb1, with a at negative x.
        for (const x of [-0.45, 0.45])
          place.at(x, 0, 0, 0, () => sit(`bench${side < 0 ? 'a' : 'b'}${x < 0 ? 0 : 1}`, 'bench', 0.46));
      });
  });
  return {
    id: 'greenhouse',
    name: 'Estufa da Grace',
    place,
    spaces: [
      {
        name: 'Estufa',
        file: 'room',
        seats,
        screens: [],
        npcSpots: [{ id: 'gardener', role: 'guide', ...spot(0.25, 1.6, -2.7) }],
        floors: [{ x0: -HALF, y0: -HALF, x1: HALF, y1: HALF }],
      },
    ],
    daylight: {
      toSun: [0.5, 0.42, 0.95],
      sun: [1.42, 1.26, 0.98],
      softness: 0.03,
      zenith: [0.44, 0.58, 0.8],
      horizon: [0.74, 0.82, 0.84],
      below: [0.24, 0.3, 0.18],
      exposure: 1.05,
    },
    // Beside what stands in the middle, not before it, and with room for the camera behind.
    start: spot(-0.75, 2.8, 0),
    arrivals: [spot(1.5, 2.9, 0), spot(-2.3, 2.6, 0)],
    mood: {
      sky: '#e2f2e6',
      skyPower: 1.7,
      ground: '#b9cc9b',
      sun: '#fff1d9',
      sunPower: 1.8,
      fog: '#e0eedd',
      fogNear: 80,
      fogFar: 420,
    },
    views: [
      { name: 'arrival', from: [-0.9, 6.3, 1.9], to: [0.2, -4, 1.4], angle: 62 },
      { name: 'beds', from: [-2, -2.6, 1.65], to: [6, 2, 0.9], angle: 62 },
      { name: 'door', from: [1.4, -4.6, 1.65], to: [-0.6, 7, 1.6], angle: 62 },
    ],
    thumbnail: { name: 'thumbnail', from: [-0.9, 6.5, 2.5], to: [0.4, -3, 1.1], angle: 60 },
    panoramas: [],
  };
}
