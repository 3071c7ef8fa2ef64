/*
 * Puts the maker's shop together and describes it as a Room. The parts from shell, benches and
 * shop draw into one Place under group names, and the ones with chairs also get sit, which adds to
 * the list that is returned as seats. The coordinates of people, screen and cameras are plain room
 * coordinates and have to follow the furniture by hand.
 */
import { Place } from '../kit/place';
import type { Room, Seat, Spot } from '../kit/room';
import { DEEP, shell, WIDE } from './shell';
import { backWall, benches } from './benches';
import { counter, display, readingCorner, wallOfGoods } from './shop';

/** A maker's shop: benches under the skylights, tools on the wall, and what was made there for sale. */
export function workshop(): Room {
  const place = new Place();
  const seats: Seat[] = [];
  // Turns the current local frame into room coordinates, which is why callers use it inside
  // place.at. The point lies 0.05 towards -y, the way the sitter faces.
  const sit = (id: string, kind: Seat['kind'], height: number) => {
    const [x, y, z] = place.point([0, -0.05, height]);
    seats.push({ id, kind, x, y, z, yaw: place.yaw });
  };
  const spot = (x: number, y: number, yaw: number): Spot => ({ x, y, z: 0, yaw });
  shell(place);
  // These names are more than labels: floorPicture lists some of them under without, so a renamed
  // group has to be renamed there too.
  place.in('Back', () => backWall(place));
  // Adds eight stools to seats, and readingCorner adds two sofa seats after them. The order of
  // these calls is the order of the list.
  place.in('Benches', () => benches(place, sit));
  place.in('EastWall', () => wallOfGoods(place));
  place.in('Goods', () => display(place));
  place.in('Counter', () => counter(place));
  place.in('Corner', () => readingCorner(place, sit));
  // The people stand clear of the furniture: the seller at x = -7.9 is between the wall shelves
  // and the counter, whose top begins at about -7.5, and looks out over it.
  return {
    id: 'workshop',
    name: 'Oficina Criativa',
    place,
    spaces: [
      {
        name: 'Oficina',
        file: 'room',
        seats,
        screens: [
          { id: 'wall', x: 5.6, y: -DEEP / 2 + 0.1, z: 2.15, yaw: Math.PI, width: 2.4, height: 1.35 },
        ],
        npcSpots: [
          { id: 'seller', role: 'vendor', ...spot(-7.9, 3.1, Math.PI / 2) },
          { id: 'maker', role: 'crafter', ...spot(0.2, -2.9, Math.PI) },
        ],
        floors: [{ x0: -WIDE / 2, y0: -DEEP / 2, x1: WIDE / 2, y1: DEEP / 2 }],
      },
    ],
    daylight: {
      toSun: [0.42, 0.34, 0.84],
      sun: [1.5, 1.28, 0.98],
      softness: 0.03,
      zenith: [0.7, 0.88, 1.16],
      horizon: [1.1, 1.16, 1.22],
      below: [0.3, 0.3, 0.28],
      exposure: 1.5,
    },
    start: spot(1, 3.25, 0),
    arrivals: [spot(-1.4, 5.6, 0), spot(1.4, 5.6, 0)],
    mood: {
      sky: '#f3f1e8',
      skyPower: 1.8,
      ground: '#d9bd94',
      sun: '#fff0d6',
      sunPower: 1.5,
      fog: '#e6eff2',
      fogNear: 80,
      fogFar: 420,
    },
    views: [
      { name: 'arrival', from: [0, 6.3, 1.65], to: [0, -6, 1.9], angle: 62 },
      { name: 'goods', from: [-3, -4.4, 1.65], to: [8, 3.4, 1.4], angle: 60 },
      { name: 'counter', from: [4.6, -3.6, 1.65], to: [-8, 3.6, 1.5], angle: 60 },
    ],
    thumbnail: { name: 'thumbnail', from: [2.9, 4.5, 2.05], to: [-2.2, -5, 1.45], angle: 58 },
    floorPicture: {
      tileWidth: 128,
      headroom: 3.4,
      cut: 3.32,
      without: ['Sky', 'Outside', 'Front', 'Roof', 'EastWall'],
    },
    panoramas: [
      { id: 'benches', name: 'Bancadas', at: [0, 2.2, 1.65] },
      { id: 'shop', name: 'Loja', at: [-4.6, 3.6, 1.65] },
    ],
  };
}
