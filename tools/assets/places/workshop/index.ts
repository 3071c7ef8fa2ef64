/*
 * Furnishes a workshop and returns it as a room with a single space. The helpers below each fill
 * one area of a shared Place; positions inside an `at` callback count from the piece around it, so
 * a thing on a table is placed from the table top. Benches and the reading corner also get `sit`,
 * which adds to the one seat list that the space carries. Several figures in the returned room
 * repeat positions used in the helpers and have to move with them.
 */
import { WOOD } from '../kit/finishes';
import { barStool, cup, pendant, pottedPlant, rug, shelves, sofa } from '../kit/indoor';
import { letters } from '../kit/letters';
import { Place } from '../kit/place';
import type { Room, Seat, Spot } from '../kit/room';
import { box, cylinder, lathe, prism, tube } from '../kit/shapes';
import { moved, turned, type Point } from '../kit/solid';
import { bicycle } from '../plaza/corners';
import { DEEP, EAVES, shell, WIDE } from './shell';
import { crate, ladder, products, timber, toolWall, vice, workbench } from './things';

const OAK = '#e8b67c';
const TEAL = '#3f7f7c';

/** A maker's shop: benches under the skylights, tools on the wall, and what was made there for sale. */
export function workshop(): Room {
  const place = new Place();
  const seats: Seat[] = [];
  // Takes the place's current position and yaw, so it has to be called inside the callback that
  // sets down the stool or sofa. The seat point lies 5 cm forward of that origin, at the given
  // height.
  const sit = (id: string, kind: Seat['kind'], height: number) => {
    const [x, y, z] = place.point([0, -0.05, height]);
    seats.push({ id, kind, x, y, z, yaw: place.yaw });
  };
  const spot = (x: number, y: number, yaw: number): Spot => ({ x, y, z: 0, yaw });
  shell(place);
  place.in('Back', () => backWall(place));
  place.in('Benches', () => benches(place, sit));
  place.in('Goods', () => goods(place));
  place.in('Counter', () => counter(place));
  place.in('Corner', () => readingCorner(place, sit));
  // Some entries mirror the furniture: the screen belongs to the panel in backWall, and the seller
  // shares y 3.1 and yaw with the counter. The two arrivals lie 1.4 m to either side of the start.
  return {
    id: 'workshop',
    name: 'Oficina Criativa',
    place,
    spaces: [
      {
        name: 'Oficina',
        file: 'room',
        seats,
        screens: [{ id: 'wall', x: 5.6, y: -DEEP / 2 + 0.1, z: 2.15, yaw: Math.PI, width: 2.4, height: 1.35 }],
        npcSpots: [
          { id: 'seller', role: 'vendor', ...spot(-7.9, 3.1, Math.PI / 2) },
          { id: 'maker', role: 'crafter', ...spot(0.2, -2.9, Math.PI) },
        ],
        floors: [{ x0: -WIDE / 2, y0: -DEEP / 2, x1: WIDE / 2, y1: DEEP / 2 }],
      },
    ],
    daylight: {
      toSun: [0.42, 0.34, 0.84],
      sun: [2.1, 1.8, 1.36],
      softness: 0.03,
      zenith: [0.7, 0.88, 1.16],
      horizon: [1.1, 1.16, 1.22],
      below: [0.3, 0.3, 0.28],
      exposure: 1.5,
    },
    start: spot(0, 5.4, 0),
    arrivals: [spot(-1.4, 5.6, 0), spot(1.4, 5.6, 0)],
    mood: { sky: '#f3f1e8', skyPower: 1.8, ground: '#d9bd94', sun: '#fff0d6', sunPower: 1.5, fog: '#e6eff2', fogNear: 80, fogFar: 420 },
    views: [
      { name: 'arrival', from: [0, 6.3, 1.65], to: [0, -6, 1.9], angle: 62 },
      { name: 'goods', from: [-3, -4.4, 1.65], to: [8, 3.4, 1.4], angle: 60 },
      { name: 'counter', from: [4.6, -3.6, 1.65], to: [-8, 3.6, 1.5], angle: 60 },
    ],
    panoramas: [
      { id: 'benches', name: 'Bancadas', at: [0, 2.2, 1.65] },
      { id: 'shop', name: 'Loja', at: [-4.6, 3.6, 1.65] },
    ],
  };
}

type Sit = (id: string, kind: Seat['kind'], height: number) => void;

function backWall(place: Place) {
  // Yaw π turns the wall's frame around: local −y points into the room, and local x runs against
  // the room's x. The ladder at 6.4 thus stands at x −6.4.
  place.at(0, -DEEP / 2, 0, Math.PI, () => {
    place.at(0.6, 0, 1.08, 0, () => toolWall(place, 6.2, 1.6, 40));
    place.at(0.6, -0.42, 0, 0, () => {
      workbench(place, 6.4, 0.8);
      place.at(-2.2, -0.2, 0.92, 0, () => vice(place));
      place.at(-1.2, 0.05, 0.92, 0.3, () => crate(place, '#d59a5e'));
      for (let i = 0; i < 5; i++) place.at(0.4 + i * 0.16, 0.15, 0.92, 0, () => paintPot(place, ['#e2674e', '#efb24c', '#3f8f8c', '#5f86b0', '#f4ead6'][i] as string));
      place.at(2.1, 0.05, 0.92, 0, () => products(place, 0, 1.5, 41));
    });
    // Must agree with the screen entry in workshop(). Local x −5.6 is x 5.6 in the room; the
    // glowing sheet is 2.4 by 1.35 like the entry and lies 0.075 m off the wall line, so the
    // screen at 0.1 floats just in front of it.
    place.at(-5.6, -0.03, 1.4, 0, () => {
      place.put(box(2.56, 0.08, 1.51, 0.01), '#2b3236', { fine: 0.5 });
      place.at(0, -0.045, 0.08, 0, () => place.put(box(2.4, 0.01, 1.35, 0), '#39778c', { glow: true, fine: 0.4, tone: ({ z }) => 0.6 + z * 0.3 }));
    });
    place.at(-8, 0, 0, 0, () => timber(place, 42));
    place.at(6.4, 0, 0, 0, () => { ladder(place); place.block(0.8, 1.3); });
    place.at(0.6, -0.03, 2.8, 0, () => place.put(letters('FEITO À MÃO', 0.32, 'serif', 0.05), '#fff6e6', { fine: 1 }));
  });
}

function paintPot(place: Place, color: string) {
  place.put(cylinder(0.06, 0.12, 14), '#c3cbd0');
  // The paint starts 2 mm below the rim and ends 4 mm above it, so the can's lid doesn't hide it.
  place.at(0, 0, 0.118, 0, () => place.put(cylinder(0.053, 0.006, 14), color, { casts: false }));
  // A band 4 mm wider in radius than the can; at the same radius the two skins would flicker
  // through each other.
  place.at(0, 0, 0.03, 0, () => place.put(cylinder(0.064, 0.06, 14, 0), color, { casts: false }));
}

/** Two long tables in the middle with half-finished work and stools around them. */
function benches(place: Place, sit: Sit) {
  // Side 0 is the wood table at x −2.9 and side 1 the pottery table at 2.9. The side also goes
  // into the seat ids, stool00 to stool13, and shifts the stool colours by one.
  for (const [side, x] of [-2.9, 2.9].entries()) {
    place.at(x, -0.9, 0, 0, () => {
      workbench(place, 3.2, 1.3);
      place.at(0, 0, 0.92, 0, () => (side === 0 ? woodwork(place) : pottery(place)));
      for (const [k, [dx, dy]] of ([[-0.8, 1.05], [0.8, 1.05], [-0.8, -1.05], [0.8, -1.05]] as const).entries()) {
        // Yaw 0 looks to −y, so stools on the +y side face the table as they are and those on the
        // other side need half a turn.
        place.at(dx, dy, 0, dy > 0 ? 0 : Math.PI, () => {
          barStool(place, ['#e2674e', '#efb24c', '#3f8f8c', '#f4ead6'][(k + side) % 4] as string, '#b98555');
          place.block(0.3, 0.3);
          sit(`stool${side}${k}`, 'stool', 0.79);
        });
      }
    });
    // Hung outside the table's callback, so height counts from the floor; x has to be added by
    // hand.
    for (const dx of [-0.9, 0.9]) place.at(x + dx, -0.9, EAVES - 0.1, 0, () => pendant(place, 0.75, side ? '#3f8f8c' : '#e2674e', 0.26, 1));
  }
}

function woodwork(place: Place) {
  const seat = turned(box(0.34, 0.34, 0.03, 0.01), 0.2);
  // A small stool in the making, standing on the table top. The legs spread from 0.12 at the top
  // to 0.16 at the foot and reach 0.32, so their ends sink into the tilted seat at 0.3.
  place.at(-0.95, 0.1, 0, 0.4, () => {
    place.at(0, 0, 0.3, 0, () => place.put(seat, '#f2d3a4', { finish: WOOD }));
    for (const [x, y] of [[-1, -1], [1, -1], [1, 1], [-1, 1]] as const) place.put(tube([[x * 0.16, y * 0.16, 0], [x * 0.12, y * 0.12, 0.32]], 0.014, 6), OAK);
  });
  // Five boards side by side. Each moves 5 cm in x and 10 cm in y, which across boards turned by
  // 0.25 comes to about 8.5 cm; at 8 cm wide they keep a thin gap.
  for (let i = 0; i < 5; i++) place.at(0.1 + i * 0.05, -0.25 + i * 0.1, 0.005, 0.25, () => place.put(box(0.9, 0.08, 0.025, 0.004), i % 2 ? '#d59a5e' : '#f2d3a4', { finish: WOOD }));
  place.at(1.1, 0.3, 0, 0.5, () => crate(place, OAK));
  place.at(0.3, 0.42, 0, 0.3, () => plan(place));
  place.at(-0.25, -0.4, 0, 0, () => cup(place, '#e2674e'));
}

function plan(place: Place) {
  place.put(box(0.6, 0.42, 0.004, 0), '#3d7ea0', { casts: false });
  for (const [x, y, w, d] of [[-0.1, 0, 0.26, 0.2], [0.14, 0.06, 0.12, 0.12], [0.12, -0.12, 0.2, 0.05]] as const) {
    // A white rectangle with a blue one 1.4 cm smaller on top leaves an outline 7 mm wide. Each
    // layer lies 1 mm higher, as faces at one height would flicker.
    place.at(x, y, 0.004, 0, () => { place.put(box(w, d, 0.001, 0), '#f4f9fb', { casts: false }); place.at(0, 0, 0.001, 0, () => place.put(box(w - 0.014, d - 0.014, 0.001, 0), '#3d7ea0', { casts: false })); });
  }
}

function pottery(place: Place) {
  place.at(-1, 0, 0, 0, () => {
    place.put(cylinder(0.2, 0.07, 24), '#8d979d');
    // The profile starts on the disc at 0.07, climbs the outside to the rim at 0.34 and comes back
    // down inside to the axis at 0.2, which makes the pot hollow.
    place.put(lathe([[0, 0.07], [0.07, 0.07], [0.13, 0.17], [0.09, 0.3], [0.11, 0.34], [0.09, 0.33], [0.07, 0.28], [0, 0.2]], 24), '#d98a63', { fine: 0.3 });
  });
  for (let i = 0; i < 7; i++) {
    // Heights run 0.12, 0.17, 0.22, 0.27 and start over at the fifth pot. Colours repeat after
    // four too, so each height keeps its colour.
    const tall = 0.12 + ((i * 5) % 4) * 0.05;
    place.at(-0.35 + i * 0.24, (i % 2) * 0.3 - 0.12, 0, 0, () =>
      place.put(lathe([[0, 0], [0.05, 0], [0.08, tall * 0.5], [0.055, tall], [0.045, tall], [0, tall * 0.4]], 16), ['#e9a07c', '#f4ead6', '#d98a63', '#7fb3ad'][i % 4] as string, { fine: 0.3 }),
    );
  }
  for (let i = 0; i < 3; i++) place.at(0.5 + i * 0.2, -0.42, 0, 0, () => paintPot(place, ['#efb24c', '#3f8f8c', '#e2674e'][i] as string));
}

/** Shelves of finished things along the east wall. */
function goods(place: Place) {
  // With yaw −π/2 forward is −x, into the room, and local x runs towards −y.
  place.at(WIDE / 2, 1.2, 0, -Math.PI / 2, () => {
    for (const x of [-2.7, 0, 2.7]) {
      place.at(x, -0.2, 0, 0, () => {
        // The inner faces of the side boards are 2.43 m apart, which leaves shelves of 2.42 m half
        // a centimetre at each end.
        for (const side of [-1.24, 1.24]) place.at(side, 0, 0, 0, () => place.put(box(0.05, 0.4, 2.5, 0.006), TEAL, { fine: 0.4 }));
        place.at(0, 0.18, 0, 0, () => place.put(box(2.44, 0.03, 2.5, 0), '#f6ead6', { fine: 0.3 }));
        place.block(2.6, 0.5);
        place.at(0, 0.19, 0, 0, () =>
          shelves(place, 2.42, [0.2, 0.75, 1.25, 1.75, 2.25], 0.38, OAK, (z, width, row) => products(place, z, width, 60 + row * 7 + Math.round(x))),
        );
      });
    }
  });
  place.at(5.2, 3.4, 0, 0.3, () => {
    place.block(1.6, 1);
    // Two steps, 0.93 and 0.59 m deep. The lower one leaves a ledge of about 17 cm in front, with
    // its middle near −0.38, where the second lot of goods goes at height 0.5.
    for (const [i, size] of [1.5, 0.95].entries()) place.at(0, 0, i * 0.5, 0, () => place.put(box(size, size * 0.62, 0.5, 0.02), i ? OAK : '#f6ead6', { finish: WOOD, fine: 0.25 }));
    products(place, 1, 0.9, 90);
    place.at(0, -0.38, 0, 0, () => products(place, 0.5, 1.2, 91));
  });
  place.at(7.6, -4.6, 0, 1.1, () => { bicycle(place, '#e2674e'); place.block(1.6, 0.5); });
}

function counter(place: Place) {
  // Yaw π/2 makes forward +x, so the counter at local y −1.9 stands 1.9 m out from the wall.
  place.at(-WIDE / 2, 3.1, 0, Math.PI / 2, () => {
    shelves(place, 4.2, [1.35, 1.85, 2.35], 0.32, OAK, (z, width, row) => products(place, z, width, 110 + row));
    place.at(0, -1.9, 0, 0, () => {
      place.block(4, 0.9);
      place.put(box(3.8, 0.66, 0.98, 0.015), TEAL, { fine: 0.25 });
      // Panels 0.66 wide at steps of 0.75 leave 9 cm between them. The counter's front is at
      // −0.33, so they stand out by 2 cm.
      for (let i = 0; i < 5; i++) place.at(-1.5 + i * 0.75, -0.335, 0.12, 0, () => place.put(box(0.66, 0.03, 0.74, 0.012), '#4f9a94', { fine: 0.3 }));
      // The top ends at 0.98 + 0.05 = 1.03, the height used for all that stands on it below;
      // change them together.
      place.at(0, 0, 0.98, 0, () => place.put(box(4, 0.82, 0.05, 0.012), OAK, { finish: WOOD, fine: 0.2 }));
      place.at(0.9, 0, 1.03, 0, () => till(place));
      place.at(-1.2, -0.05, 1.03, 0, () => products(place, 0, 0.9, 120));
      for (let i = 0; i < 3; i++) place.at(0.1, 0.1, 1.03 + i * 0.1, i * 0.25, () => place.put(box(0.34 - i * 0.05, 0.26 - i * 0.03, 0.1, 0.008), ['#d9b17c', '#e2674e', '#f4ead6'][i] as string));
      for (const x of [-1.3, 0, 1.3]) place.at(x, 0, EAVES + 0.3, 0, () => pendant(place, 1.35, '#efb24c', 0.2, 0.9));
    });
  });
  place.at(-WIDE / 2 + 0.7, 6.1, 0, 0, () => { pottedPlant(place, 2, '#e2674e', '#5c9a58', 130); place.block(0.5, 0.5); });
}

function till(place: Place) {
  place.put(box(0.34, 0.3, 0.08, 0.012), '#f4ead6');
  place.at(0, 0.04, 0.07, 0, () => place.put(turned(box(0.32, 0.02, 0.24, 0.006), -0.35), '#2b3236'));
  // Moved first and turned after, so the small offset tilts along with the display.
  place.at(0, 0.02, 0.085, 0, () => place.put(turned(moved(box(0.28, 0.004, 0.2, 0), 0, -0.012, 0.012), -0.35), '#8fd0d6', { glow: true, casts: false }));
}

function readingCorner(place: Place, sit: Sit) {
  place.at(-6.2, -2.6, 0, 0, () => {
    rug(place, 3.4, 2.8, ['#e9a07c', '#f6ead6', '#3f8f8c', '#f6ead6'], true);
    // Yaw π/2 turns the sofa towards the round table in the middle of the rug; both seats take
    // that yaw from the place.
    place.at(-1.7, 0, 0, Math.PI / 2, () => { sofa(place, 2.1, TEAL, ['#efb24c', '#f4ead6']); place.block(2.1, 0.9); for (const [k, x] of [-0.45, 0.45].entries()) place.at(x, 0, 0, 0, () => sit(`sofa${k}`, 'sofa', 0.5)); });
    place.put(cylinder(0.42, 0.36, 24, 0.02), '#d59a5e', { finish: WOOD, fine: 0.2 });
    place.block(0.7, 0.7);
    place.at(0.1, 0, 0.36, 0, () => cup(place, '#ffffff'));
    place.at(-1.8, 1.75, 0, 0, () => { pottedPlant(place, 1.6, '#f4ead6', '#6fae62', 140); place.block(0.5, 0.5); });
  });
  // Fifteen points a metre apart from x −7 to 7. The squared sine touches zero at both ends and
  // three times between, so the string hangs in four bows up to 12 cm deep.
  const bunting = Array.from({ length: 15 }, (_, i): Point => [-7 + i, 0, EAVES - 0.35 - 0.12 * Math.sin((i / 14) * Math.PI * 4) ** 2]);
  place.at(0, 4.9, 0, 0, () => {
    place.put(tube(bunting, 0.006, 3), '#fffaf0', { casts: false });
    // Flags take x and z from the string's own points, so they follow its bows.
    bunting.forEach(([x, , z], i) => {
      const flag = turned(prism([[-0.14, 0], [0, -0.3], [0.14, 0]], 0.004), Math.PI / 2);
      place.at(x, 0, z, 0, () => place.put(flag, ['#e2674e', '#efb24c', '#3f8f8c', '#f4ead6'][i % 4] as string, { casts: false, fine: 1 }));
    });
  });
}
