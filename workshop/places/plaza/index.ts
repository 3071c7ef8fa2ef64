/*
 * Assembles the whole square and describes it as a Room. One Place gathers the geometry while two
 * lists collect seats, outside for the square and inside for the café. Seats are recorded in the
 * same nested frames that draw the furniture, so a bench or chair and its seat move together; only
 * the café's seats are laid out separately, by cafeSeats. Both lists are filled before the Room is
 * returned. Yaw 0 looks to −y throughout.
 */
import { Place } from '../kit/place';
import { pot, bush } from '../kit/plants';
import type { Room, Seat, Spot } from '../kit/room';
import { bench, bistroChair, bistroTable, parasol, streetLamp } from '../kit/street';
import { CAFE } from './cafe';
import { cityLetters, flowerCart, kiosk } from './stalls';
import { bicycle, lightPoles, openAirScreen } from './street-life';
import { fountain, HALF, paving, treeBed } from './square';
import { skyDome } from './sky';
import { town } from './town';

/** A sunny square with a fountain, a café that one can walk into, a kiosk and an open-air screen. */
export function plaza(): Room {
  const place = new Place();
  const outside: Seat[] = [];
  const inside: Seat[] = [];
  // Turns a point in the current frame into room coordinates and stores it with the current yaw.
  // It has to run inside the place.at callback of its furniture, since outside it the seat would
  // take the position and direction of the surrounding frame.
  const sit = (list: Seat[], id: string, kind: Seat['kind'], height: number) => {
    const [x, y, z] = place.point([0, -0.02, height]);
    list.push({ id, kind, x, y, z, yaw: place.yaw });
  };
  const spot = (x: number, y: number, yaw: number): Spot => ({ x, y, z: 0, yaw });

  place.in('Sky', () => skyDome(place));
  place.in('Floor', () => paving(place));
  place.in('Middle', () => {
    fountain(place);
    for (const i of [0, 1, 2, 3]) {
      // Benches look at the water and leave the four ways to it open. From above, none is seen from its narrow side.
      const angle = Math.PI / 4 + (i * Math.PI) / 2 + 0.38;
      // With yaw angle − π/2 the bench's local −y points at the middle. The first angle is about
      // 67°, so the nearest axis is some 23° away.
      place.at(Math.cos(angle) * 7.3, Math.sin(angle) * 7.3, 0, angle - Math.PI / 2, () => {
        bench(place);
        place.block(1.9, 0.6);
        for (const side of [-0.45, 0.45])
          place.at(side, 0, 0, 0, () => sit(outside, `bench${i}${side < 0 ? 'a' : 'b'}`, 'bench', 0.46));
      });
    }
  });
  greenery(place);
  place.in('Terrace', () => {
    const tables: [number, number, boolean][] = [
      [4.4, -16.2, false],
      [7.5, -16.6, false],
      [10.6, -16.2, false],
      [5.6, -12.6, true],
      [9.6, -12.4, true],
      [13.4, -13.6, true],
    ];
    tables.forEach(([x, y, shaded], i) => {
      // The turn of i * 0.8 carries the chairs and the parasol round with the table, so no two
      // tables stand alike.
      place.at(x, y, 0, i * 0.8, () => {
        bistroTable(place);
        place.block(0.8, 0.8);
        for (let k = 0; k < 3; k++) {
          const angle = (k / 3) * Math.PI * 2 + 0.5;
          // Using sine for x and cosine for y makes the yaw that faces the table simply −angle.
          // The first chair, at 0.5 rad, stands at about (0.34, 0.61) and looks back at the
          // middle.
          place.at(Math.sin(angle) * 0.7, Math.cos(angle) * 0.7, 0, -angle, () => {
            // Adding i to k gives each table all three colours, starting with a different one than
            // its neighbour in the list.
            bistroChair(place, ['#e2674e', '#3f8f8c', '#f0b64c'][(i + k) % 3] as string);
            // Ids run from cafe0a to cafe5c and belong to the terrace outside. Seats in the room
            // use bar and sofa instead, which keeps ids distinct across both lists.
            sit(outside, `cafe${i}${'abc'[k]}`, 'chair', 0.47);
          });
        }
        // The parasol's foot is about 0.93 from the middle, outside the ring of chairs at 0.7.
        if (shaded)
          place.at(0.55, 0.75, 0, 0, () => {
            parasol(place, 1.75, ['#fff6e6', i % 2 ? '#e2674e' : '#3f8f8c']);
            place.block(0.4, 0.4);
          });
      });
    });
    // The poles form an open chain round three sides of the terrace. The first and last stand
    // nearest the café and are not joined, so no line hangs across its front.
    lightPoles(
      place,
      [
        [2.4, -19.4],
        [2.6, -10.8],
        [9.4, -10.2],
        [16.2, -10.8],
        [16.8, -19.4],
      ],
      4.3,
    );
  });
  place.in('West', () => {
    // Tied to the openAir entry among the screens below: width, height, y and yaw must match, and
    // its z of 2.585 is the picture's middle, 1 + 0.12 + 2.93 / 2.
    place.at(-17.6, 2.5, 0, Math.PI / 2, () => openAirScreen(place, 5.2, 2.93));
    // Two rows of three benches face −x towards the screen, with the middle bench of each row on
    // its centre line at y 2.5.
    for (const [row, x] of [-12.6, -10.4].entries()) {
      for (const [i, y] of [0.2, 2.5, 4.8].entries()) {
        place.at(x, y, 0, -Math.PI / 2, () => {
          bench(place, '#d29a63');
          place.block(1.9, 0.6);
          for (const side of [-0.45, 0.45])
            place.at(side, 0, 0, 0, () =>
              sit(outside, `screen${row}${i}${side < 0 ? 'a' : 'b'}`, 'bench', 0.46),
            );
        });
      }
    }
    // The sign looks along this yaw, and the kiosk's vendor spot lies about 2.3 out in that
    // direction, clear of the 3 by 3 block.
    place.at(-11.5, -9.5, 0, Math.PI - 0.6, () => kiosk(place));
  });
  place.in('East', () => {
    place.at(17.2, -5.5, 0, -Math.PI / 2 - 0.12, () => flowerCart(place));
    for (const [i, color] of ['#e2674e', '#3f8f8c', '#f0b64c'].entries()) {
      place.at(18.6, 3.2 + i * 0.75, 0, 0.12, () => {
        bicycle(place, color);
        place.block(1.5, 0.4);
      });
    }
  });
  // They look at whoever arrives, past the doors and the gate.
  place.in('Letters', () =>
    place.at(11.9, -6.9, 0, Math.PI + 0.49, () => cityLetters(place, 'AURORA'), 0.84),
  );
  town(place);
  // The wrapper fixes the list to inside, so cafeSeats needs to know nothing of the two lists.
  cafeSeats(place, (id, kind, height) => sit(inside, id, kind, height));

  // The two floor rectangles meet at y = −HALF, which lets one pass from the square into the café.
  // The café's rectangle, x 3 to 12 and y down to −28, stays 0.1 to 0.2 inside the walls. The
  // barista's spot is (0.2, 6) in the café's frame, between the bar and the back counter. In
  // floorPicture, the name Sky must stay equal to the group name used above.
  return {
    id: 'plaza',
    name: 'Praça Aurora',
    place,
    spaces: [
      {
        name: 'Praça',
        file: 'room',
        seats: outside,
        screens: [{ id: 'openAir', x: -17.52, y: 2.5, z: 2.585, yaw: Math.PI / 2, width: 5.2, height: 2.93 }],
        npcSpots: [
          { id: 'kiosk', role: 'vendor', ...spot(-10.2, -7.6, 2.5) },
          { id: 'flowers', role: 'vendor', ...spot(15.6, -6.8, -1.7) },
          // Phones see little to either side of who arrives.
          { id: 'guide', role: 'guide', ...spot(1.5, 10.2, 2.8) },
        ],
        floors: [{ x0: -HALF, y0: -HALF, x1: HALF, y1: HALF }],
      },
      {
        name: 'Café Aurora',
        file: 'cafe',
        seats: inside,
        screens: [],
        npcSpots: [{ id: 'barista', role: 'vendor', ...spot(7.3, -26.2, Math.PI) }],
        floors: [{ x0: 3, y0: -28, x1: 12, y1: -HALF }],
      },
    ],
    daylight: {
      toSun: [0.52, 0.62, 0.95],
      sun: [1.36, 1.16, 0.88],
      softness: 0.03,
      zenith: [0.4, 0.53, 0.74],
      horizon: [0.7, 0.76, 0.82],
      below: [0.3, 0.27, 0.23],
      exposure: 1,
    },
    start: spot(0, 14, 0),
    arrivals: [spot(-3, 14.5, 0), spot(3, 14.5, 0), spot(-1.5, 16.5, 0), spot(1.5, 16.5, 0)],
    mood: {
      sky: '#d6eafa',
      skyPower: 1.6,
      ground: '#cbb89b',
      sun: '#fff0d6',
      sunPower: 2,
      fog: '#dcebf2',
      fogNear: 60,
      fogFar: 420,
    },
    views: [
      { name: 'arrival', from: [0, 14, 1.65], to: [0, 0, 2.4], angle: 58 },
      { name: 'terrace', from: [5.6, -8.4, 1.65], to: [8.4, -20, 2.1], angle: 58 },
      { name: 'screen', from: [3, 8, 1.65], to: [-14, -1, 1.9], angle: 58 },
      { name: 'cafe', from: [4, -20.8, 1.6], to: [8.5, -26, 1.4], angle: 62 },
      { name: 'above', from: [16, 24, 19], to: [0, -3, 0], angle: 50 },
    ],
    thumbnail: { name: 'thumbnail', from: [-5.2, 12.6, 3.1], to: [2.6, -6, 2.6], angle: 50 },
    floorPicture: {
      ...{ tileWidth: 80, headroom: 13.5, cut: 40, without: ['Sky', 'HousesNorth', 'HousesEast'] },
      detail: [0.16, 0.125, 0.68],
    },
    panoramas: [
      { id: 'fountain', name: 'Fonte', at: [0, 9.5, 1.65] },
      { id: 'terrace', name: 'Terraço', at: [7.6, -14.2, 1.65] },
      { id: 'cafe', name: 'Café', at: [7.5, -22.6, 1.6] },
      { id: 'street', name: 'Rua do Relógio', at: [-0.3, -36, 1.65] },
      { id: 'roofs', name: 'Mirante', at: [-2, 17, 14] },
    ],
  };
}

function greenery(place: Place) {
  const greens = ['#86b84e', '#97c057', '#76a94c', '#a5c45c'];
  const beds: [number, number, number][] = [
    [-11, 10.5, 6.4],
    [11, 10.5, 6],
    [13.5, 0.8, 6.2],
    [-4.8, -13.6, 5.8],
    [-15.5, -14, 6.6],
    [-16, 14.5, 6],
  ];
  // Beds with y above 3 go to the group North, the others to South. Six beds share four greens, so
  // the fifth and sixth repeat the first two, but 11 + i still gives each its own seed.
  beds.forEach(([x, y, height], i) => {
    place.in(y > 3 ? 'North' : 'South', () =>
      place.at(x, y, 0, 0, () => treeBed(place, height, greens[i % 4] as string, 11 + i)),
    );
  });
  place.in('South', () => {
    for (const [i, x] of [-3, -0.3, 2.2].entries()) {
      place.at(x, -19.6, 0, 0, () => {
        pot(place, 0.42, 0.6, '#d9744f');
        place.block(0.9, 0.7);
        place.at(0, 0, 0.5, 0, () =>
          bush(place, 0.45, 0.85, ['#86b84e', '#f08fa4', '#86b84e'][i] as string, 130 + i),
        );
      });
    }
  });
  place.in('Lamps', () => {
    for (const [x, y] of [
      [-6.5, 13.2],
      [6.5, 13.2],
      [-7.2, -7.6],
      [16.5, 8.4],
      [-17, 8.6],
      [8, -6.4],
    ] as const) {
      place.at(x, y, 0, 0, () => {
        streetLamp(place);
        place.block(0.3, 0.3);
      });
    }
  });
}

/** Seats in the café, at the bar and on the padded bench. */
function cafeSeats(place: Place, sit: (id: string, kind: Seat['kind'], height: number) => void) {
  // Repeats the café's frame: its front line is at −HALF − 0.2, and the half turn makes the room
  // extend to −y. A local point (x, y) becomes (7.5 − x, −20.2 − y).
  place.at(7.5, -HALF - 0.2, 0, Math.PI, () => {
    // These are the stools of bar() in cafe.ts. Their half turn makes sitters look at the counter,
    // away from the front.
    for (let i = 0; i < 4; i++)
      place.at(-1.9 + i * 1.35, 4.25, 0, Math.PI, () => sit(`bar${i}`, 'stool', 0.79));
    // Four places at y 1.4 to 3.8 lie within the bench, which runs from 0.9 to 4.3.
    for (let i = 0; i < 4; i++)
      place.at(-CAFE.width / 2 + 0.4, 1.4 + i * 0.8, 0, Math.PI / 2, () => sit(`sofa${i}`, 'sofa', 0.49));
  });
}
