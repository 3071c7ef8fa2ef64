/*
 * Sets up an open square with a fountain, trees, lamps, a café terrace and rows of houses, and
 * returns it as a room with a single space. Everything is put into one Place, whose `at` and `in`
 * callbacks set the position and the group for what is placed inside them. Seats are collected on
 * the way in one list, which plaza and terrace both fill and the space then carries.
 */
import { Place } from '../kit/place';
import { house, type House } from '../kit/houses';
import type { Room, Seat, Space } from '../kit/room';
import { bench, bistroChair, bistroTable, lightString, parasol, streetLamp } from '../kit/street';
import { fountain, HALF, paving, treeBed } from './square';
import { skyDome } from './sky';

/**
 * Reads position and yaw from the place as it stands, so it has to be called inside the `at`
 * callback of the bench or chair. The point lies 2 cm forward of that origin.
 */
const seat = (place: Place, id: string, kind: Seat['kind'], height: number): Seat => {
  const [x, y, z] = place.point([0, -0.02, height]);
  return { id, kind, x, y, z, yaw: place.yaw };
};

export function plaza(): Room {
  const place = new Place();
  const seats: Seat[] = [];
  place.in('Sky', () => skyDome(place));
  place.in('Floor', () => paving(place));
  place.in('Middle', () => {
    fountain(place);
    for (let i = 0; i < 6; i++) {
      // Six benches, 60° apart, the first at 30°. Yaw is the angle less 90°, which turns forward
      // to the centre: bench 0 stands at about (6.15, 3.55) and looks along (−0.87, −0.5).
      const angle = (i / 6) * Math.PI * 2 + Math.PI / 6;
      // Benches look at the water.
      place.at(Math.cos(angle) * 7.1, Math.sin(angle) * 7.1, 0, angle - Math.PI / 2, () => {
        bench(place);
        place.block(1.9, 0.6);
        for (const side of [-0.45, 0.45]) place.at(side, 0, 0, 0, () => seats.push(seat(place, `bench${i}${side < 0 ? 'a' : 'b'}`, 'bench', 0.46)));
      });
    }
  });
  const greens = ['#7fae4c', '#8fb653', '#6e9f4a', '#9dbb58'];
  const beds: [number, number, number][] = [[-10.5, 9, 6.2], [10.5, 9, 5.8], [-11, -2, 5.6], [12.5, 0, 6], [-9.5, -12.5, 6.4]];
  beds.forEach(([x, y, height], i) => {
    // The first two beds, at y 9, go to North and the other three to South. The fifth bed takes
    // the first green again.
    place.in(y > 3 ? 'North' : 'South', () => place.at(x, y, 0, 0, () => treeBed(place, height, greens[i % 4] as string, 11 + i)));
  });
  place.in('Lamps', () => {
    for (const [x, y] of [[-6, 13.5], [6, 13.5], [-6.5, -9.5], [16, 12], [-16, 4]] as const) {
      place.at(x, y, 0, 0, () => { streetLamp(place); place.block(0.3, 0.3); });
    }
  });
  place.in('Terrace', () => terrace(place, seats));
  houses(place);
  const space: Space = {
    name: 'Plaza', file: 'room', place, seats, screens: [], npcSpots: [],
    floors: [{ x0: -HALF, y0: -HALF, x1: HALF, y1: HALF }],
  };
  // The start at y 14 with yaw 0 looks down −y to the fountain. The order of the views matters:
  // takePictures uses the first three as proofs, so 'above' isn't among them.
  return {
    id: 'plaza', name: 'Plaza', spaces: [space],
    daylight: {
      toSun: [0.55, 0.5, 0.78], sun: [0.86, 0.74, 0.56], softness: 0.03,
      zenith: [0.24, 0.34, 0.5], horizon: [0.46, 0.5, 0.54], below: [0.25, 0.23, 0.2],
    },
    start: { x: 0, y: 14, z: 0, yaw: 0 },
    arrivals: [],
    mood: { sky: '#cfe6f7', skyPower: 1.6, ground: '#cbb89b', sun: '#fff0d6', sunPower: 2, fog: '#dcebf2', fogNear: 60, fogFar: 420 },
    views: [
      { name: 'arrival', from: [0, 14, 1.65], to: [0, 0, 1.9], angle: 60 },
      { name: 'terrace', from: [2, -6, 1.65], to: [10, -18, 1.6], angle: 60 },
      { name: 'west', from: [14, 6, 1.65], to: [-4, -4, 1.8], angle: 60 },
      { name: 'above', from: [16, 22, 20], to: [0, -2, 0], angle: 50 },
    ],
    panoramas: [{ id: 'p1', name: 'Fountain', at: [0, 9, 1.65] }],
  };
}

function terrace(place: Place, seats: Seat[]) {
  const spots: [number, number][] = [[5.5, -15.8], [9, -15.2], [12.5, -15.8], [7.2, -12.4], [11, -12.2]];
  spots.forEach(([x, y], i) => {
    place.at(x, y, 0, i * 0.7, () => {
      bistroTable(place);
      place.block(0.7, 0.7);
      for (let k = 0; k < 3; k++) {
        // Chairs stand 0.68 m from the table's middle at thirds of a turn; yaw −angle points each
        // one back at the table. The whole set turns with the table's own yaw.
        const angle = (k / 3) * Math.PI * 2;
        place.at(Math.sin(angle) * 0.68, Math.cos(angle) * 0.68, 0, -angle, () => {
          bistroChair(place, ['#e26d5a', '#3f8f8c', '#f0b64c'][(i + k) % 3] as string);
          seats.push(seat(place, `cafe${i}${k}`, 'chair', 0.47));
        });
      }
    });
    // Outside the table's callback, so the offset follows the room's axes and not the table's
    // turn. The last three tables get one.
    if (i > 1) place.at(x + 1, y + 0.9, 0, 0, () => parasol(place, 1.5, ['#f6efe1', '#e58a5c']));
  });
  const posts: [number, number][] = [[3.4, -10.6], [15, -10.6]];
  for (const [x, y] of posts) lightString(place, [x, y, 4.2], [x + 2, -19.8, 4.6], 12);
}

function houses(place: Place) {
  const walls = ['#f2c9a0', '#f6e3c0', '#e9a98a', '#cfdcc8', '#f3d58f', '#e7c7c0', '#bcd3d8'];
  const shutters = ['#4f8a8b', '#7a9b76', '#a5573c', '#5b7fa6', '#3f6f73'];
  const row = (group: string, x: number, y: number, yaw: number, widths: number[], seed: number, floors: number[]) =>
    place.in(group, () => {
      // `along` is the left end of the next house, counted from the row's middle. Widths 8 and 9.5
      // start at −8.75, so the centres lie at −4.75 and 4; with yaw π around x 11.5 that is x
      // 16.25 and 7.5.
      let along = -widths.reduce((sum, width) => sum + width, 0) / 2;
      widths.forEach((width, i) => {
        // Steps of 3 through seven walls and 2 through five shutters keep neighbours different; a
        // short floors list starts over.
        const spec: House = {
          width, floors: floors[i % floors.length] as number,
          wall: walls[(seed + i * 3) % walls.length] as string, trim: '#f7f0e2',
          shutters: shutters[(seed + i * 2) % shutters.length] as string,
          seed: seed * 100 + i, street: i % 2 === 0 ? 'shop' : 'doors',
          awning: i % 4 === 0 ? ['#f7f1e3', '#d9664f'] : ['#f7f1e3', '#4f8a8b'],
        };
        place.at(x + Math.cos(yaw) * (along + width / 2), y + Math.sin(yaw) * (along + width / 2), 0, yaw, () => house(place, spec));
        along += width;
      });
    });
  // The two southern rows end at x 2.75 and −3.75, which leaves an opening of 6.5 m. Each row's
  // yaw turns forward into the square.
  row('HousesSouthEast', 11.5, -HALF - 0.2, Math.PI, [8, 9.5], 1, [3, 3]);
  row('HousesSouthWest', -12, -HALF - 0.2, Math.PI, [8.5, 8], 2, [4, 3]);
  row('HousesEast', HALF + 0.2, 0, Math.PI / 2 + Math.PI, [10, 9, 11, 10.4], 3, [3, 4, 3]);
  row('HousesWest', -HALF - 0.2, 0, Math.PI / 2, [9.4, 11, 10, 10], 4, [3, 3, 4]);
  row('HousesNorth', 0, HALF + 0.2, 0, [10, 10.4, 9.6, 10.4], 5, [3, 4, 3]);
}
