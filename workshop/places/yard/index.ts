/*
 * Builds a square walled yard as one room: the geometry goes into a shared Place, and yard()
 * returns it with seats, light, starting spots and camera views. Each part is drawn in the frame
 * that the enclosing place.at sets, so wall() and strawMan() work in local coordinates and get
 * their position from the caller. One wall is described once and drawn four times, a quarter turn
 * apart. The banner colours are shared between the walls and the straw men's belts.
 */
import { BLOCKS, ROOF_TILES, SETTS, WOOD } from '../kit/finishes';
import { dayMood, spot } from '../kit/hall';
import { seating } from '../kit/inside';
import { Place } from '../kit/place';
import { bush, tree } from '../kit/plants';
import type { Room } from '../kit/room';
import { ball, box, cylinder, plane, sheet, tube } from '../kit/shapes';
import { moved, turned, type Point } from '../kit/solid';
import { bench } from '../kit/street';
import { skyDome } from '../plaza/sky';

/**
 * Half the side of the yard in metres; ground, walls and the walkable floor all derive from it, so
 * they stay in step.
 */
const HALF = 8;
/**
 * Height of the walls over the sand; their boxes are 0.3 taller because they start 0.3 below it.
 */
const HIGH = 2.9;
/**
 * strawMan() indexes this without wrapping, so it needs at least as many colours as there are
 * straw men.
 */
const BANNERS = ['#d8443a', '#f3b73f', '#2f8f8c', '#3f5fae'];

/** A walled yard early in the morning: sand in the middle, straw men at the wall, and benches for whoever looks on. */
export function yard(): Room {
  const place = new Place();
  const { seats, sit } = seating(place);
  place.in('Sky', () => skyDome(place));
  place.in('Ground', () => {
    place.put(plane(2 * HALF, 2 * HALF), '#d8b78c', { finish: SETTS, fine: 0.3 });
    // The land outside lies 0.3 lower, so it doesn't fight with the sand for the same height; the
    // trees stand on that level too.
    place.at(0, 0, -0.3, 0, () => place.put(plane(90, 90), '#9db873', { fine: 6 }));
  });
  place.in('Walls', () => {
    for (let side = 0; side < 4; side++) place.at(0, 0, 0, (side * Math.PI) / 2, () => wall(place, side));
  });
  place.in('Trees', () => {
    for (const [i, [x, y]] of (
      [
        [-12, -12],
        [-4, -13],
        [5, -12.4],
        [13, -10],
        [12.4, 2],
        [-12.6, 0],
      ] as const
    ).entries())
      place.at(x, y, -0.3, 0, () => tree(place, 8.5 + (i % 3), '#7fae4c', 460 + i));
  });
  place.in('Straw', () => {
    for (const [i, x] of [-5.6, -4, 4, 5.6].entries())
      place.at(x, -6.4, 0, 0.2 * (i - 1.5), () => strawMan(place, i));
    for (const side of [-1, 1])
      place.at(side * 6.9, 0.4, 0, side * (-Math.PI / 2), () => {
        // After the quarter turn x runs along the wall. The two sides turn in opposite directions,
        // so these offsets run opposite ways and the benches don't mirror each other.
        for (const x of [-2, 0.4]) {
          place.at(x, 0, 0, 0, () => {
            bench(place, '#c08a58');
            place.block(1.9, 0.6);
            // Side, bench and half together keep the names of the eight seats apart, as in
            // side-1-2a or side10.4b.
            for (const seat of [-0.45, 0.45])
              place.at(seat, 0, 0, 0, () => sit(`side${side}${x}${seat < 0 ? 'a' : 'b'}`, 'bench', 0.46));
          });
        }
      });
  });
  return {
    id: 'yard',
    name: 'Pátio de areia',
    place,
    spaces: [
      {
        name: 'Pátio',
        file: 'room',
        seats,
        screens: [],
        npcSpots: [],
        floors: [{ x0: -HALF, y0: -HALF, x1: HALF, y1: HALF }],
      },
    ],
    daylight: {
      toSun: [0.86, 0.5, 0.42],
      sun: [1.6, 1.16, 0.72],
      softness: 0.04,
      zenith: [0.4, 0.5, 0.74],
      horizon: [0.86, 0.7, 0.62],
      below: [0.3, 0.27, 0.23],
      exposure: 1.35,
    },
    // Beside whoever practises on the sand, not before them.
    start: spot(-1.3, 4.1, 0),
    arrivals: [spot(-1.4, 6.6, 0), spot(1.4, 6.6, 0)],
    mood: { ...dayMood, sky: '#ffe6cf', sun: '#ffd9a6', sunPower: 2 },
    views: [
      { name: 'arrival', from: [0, 7.4, 1.75], to: [0, -5, 1.2], angle: 64 },
      { name: 'benches', from: [-5, -5, 1.7], to: [6, 3, 0.9], angle: 62 },
      { name: 'gate', from: [2, -5, 1.7], to: [-1, 7, 1.2], angle: 62 },
    ],
    thumbnail: { name: 'thumbnail', from: [-5.4, 7, 3.2], to: [1.4, -4, 0.9], angle: 58 },
    panoramas: [],
  };
}

/** Rough stone under a rim of tiles; cloth hangs from it, and something climbs up. */
function wall(place: Place, side: number) {
  place.at(0, -HALF - 0.2, -0.3, 0, () => {
    // The extra 0.8 lets neighbouring walls meet at the corners: each reaches 8.4 to either side,
    // just where the outer face of the next one lies.
    place.put(box(2 * HALF + 0.8, 0.4, HIGH + 0.3, 0), '#e6cda6', { finish: BLOCKS, fine: 0.4 });
    place.at(0, 0, HIGH + 0.3, 0, () =>
      place.put(box(2 * HALF + 1, 0.7, 0.16, 0.03), '#d9764a', { finish: ROOF_TILES, fine: 0.9 }),
    );
  });
  // Turned half round, so that negative y now points into the yard and cloth and bushes come out
  // on the inner face.
  place.at(0, -HALF, 0, Math.PI, () => {
    // The side behind the arrivals stays bare.
    if (side === 2) return;
    for (const [i, x] of [-5.2, -1.75, 1.75, 5.2].entries()) {
      // The cloth spans heights 0.95 to 2.7. Only its lowest edge is pulled down, by nothing at
      // the corners and up to 0.28 towards the middle, which gives a point.
      const cloth = sheet(3, 6, (u, v): Point => [
        x + (u - 0.5) * 0.95,
        -0.08 - 0.05 * Math.sin(v * 5 + i),
        0.95 + v * 1.75 - (v < 0.01 ? 0.28 * (1 - Math.abs(u - 0.5) * 2) : 0),
      ]);
      place.put(cloth, BANNERS[(i + side) % 4]!, { thin: true, fine: 0.5 });
    }
    for (const [i, x] of [-7.2, 7.2].entries())
      place.at(x, -0.5, 0, 0, () => bush(place, 0.6, 1.3, i ? '#e58fae' : '#7fae4c', 480 + side * 2 + i));
  });
}

/**
 * Stands at the origin of the caller's frame; nth picks the shade of straw and the colour of the
 * belt.
 */
function strawMan(place: Place, nth: number) {
  place.block(0.6, 0.6);
  const straw = nth % 2 ? '#e3c067' : '#d6ad55';
  place.put(cylinder(0.06, 1.9, 8), '#8a5a34', { finish: WOOD, fine: 0.5 });
  // Turned first and moved afterwards: the lying pole starts at its end, so shifting it by half
  // its length centres it.
  place.put(moved(turned(cylinder(0.04, 1.3, 8), 0, Math.PI / 2), -0.65, 0, 1.4), '#8a5a34');
  place.put(moved(cylinder(0.25, 0.75, 14, 0.08, 0.2), 0, 0, 0.85), straw, {
    fine: 0.4,
    // Paints a belt between heights 1.13 and 1.27 on a body that reaches from 0.85 to 1.6.
    tone: ({ z }) => (Math.abs(z - 1.2) < 0.07 ? BANNERS[nth]! : straw),
  });
  place.put(moved(ball(0.19, 12), 0, 0, 1.82), straw, { fine: 0.5 });
  for (const side of [-1, 1])
    place.put(
      tube(
        [
          [side * 0.2, 0, 1.4],
          [side * 0.66, 0, 1.4],
        ],
        0.09,
        8,
      ),
      straw,
    );
}
