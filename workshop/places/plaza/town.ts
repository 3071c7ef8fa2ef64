/*
 * Puts up houses side by side along straight lines, dresses the open corner with a café and lays a
 * street that closes with a tower. One inner helper walks along a line and sets houses down; the
 * street gets that helper handed over, so both parts share one way of building. Colours, shop
 * fronts and seeds are worked out from a row's seed and the house's place in it, so the same
 * numbers give the same town again. Positions are nested frames: what is put inside an `at`
 * callback moves and turns with it.
 */
import { PLASTER, ROOF_TILES, SETTS } from '../kit/finishes';
import { house, type House } from '../kit/houses';
import { letters } from '../kit/letters';
import type { Place } from '../kit/place';
import { box, cylinder, plane, sheet } from '../kit/shapes';
import { moved, turned, type Point } from '../kit/solid';
import { cafe } from './cafe';
import { HALF } from './square';

const WALLS = ['#ffd7a8', '#fff0cf', '#f7b694', '#dceccf', '#ffe29a', '#f9d3cb', '#cfe6ea', '#ffc9a0'];
const SHUTTERS = ['#4f9092', '#7fa67a', '#b9624a', '#6a8fb8', '#3f7f83'];
const TRIM = '#fffaf0';
const EDGE = HALF + 0.2;

/** The rows of houses round the square, with a street to the south that ends at the clock tower. */
export function town(place: Place): void {
  // The yaw is both the direction the row runs in and the turn of its houses. The rows below all
  // run with the open ground on their right hand, so a new row has to start at the matching end.
  const row = (
    group: string,
    from: Point,
    yaw: number,
    widths: readonly number[],
    seed: number,
    floors: readonly number[],
  ) =>
    place.in(group, () => {
      let along = 0;
      widths.forEach((width, i) => {
        // `house` gets its middle, while `along` holds the left-over edge. Widths 10, 10.4 and 9.6
        // give middles at 5, 15.2 and 25.2. Floor counts start over when the list is shorter: [2,
        // 3, 2] makes 2, 3, 2, 2.
        const middle = along + width / 2;
        const spec = houseSpec(width, floors[i % floors.length] as number, seed, i);
        place.at(from[0] + Math.cos(yaw) * middle, from[1] + Math.sin(yaw) * middle, 0, yaw, () =>
          house(place, spec),
        );
        along += width;
      });
    });
  // Low on the sides the sun comes from, so that the square lies in the light.
  row('HousesNorth', [-EDGE, EDGE, 0], 0, [10, 10.4, 9.6, 10.4], 5, [2, 3, 2]);
  row('HousesEast', [EDGE, EDGE, 0], -Math.PI / 2, [9.8, 9.4, 11, 10.2], 3, [2, 3, 3]);
  row('HousesWest', [-EDGE, -EDGE, 0], Math.PI / 2, [9.4, 11, 10, 10], 4, [3, 3, 4]);
  row('HousesSouth', [-3.4, -EDGE, 0], Math.PI, [8.6, 8.2], 2, [4, 3]);
  // 0.02 in front of the side wall at x = -3.4, so that the paint does not sink into it. The
  // quarter turn makes it look across the gap where the street begins.
  place.in('HousesSouth', () => place.at(-3.38, -EDGE - 3, 7.4, Math.PI / 2, () => mural(place)));
  row('HousesSouth', [EDGE, -EDGE, 0], Math.PI, [8], 1, [3]);
  // 9.4 wide round x = 7.5 reaches from 2.8 to 12.2. Its near corner is in line with the street's
  // eastern houses, which also start at x = 2.8.
  place.at(7.5, -EDGE, 0, Math.PI, () => {
    // The fields after the spread win over those from `houseSpec`, so they must stay below it. The
    // café is built outside this group but in the same frame, and so follows the house if that
    // moves.
    place.in('HousesSouth', () =>
      house(place, {
        ...houseSpec(9.4, 3, 8, 0),
        wall: '#fff0cf',
        shutters: '#4f9092',
        street: 'open',
        seed: 803,
      }),
    );
    cafe(place);
  });
  street(place, row);
}

/**
 * Steps of 3 through eight walls and 2 through five shutters go through the whole list before a
 * colour returns. Seed 5, house 1: wall (10 + 3) % 8 = 5, shutters (5 + 2) % 5 = 2, own seed 501,
 * and a shop because 6 is even. Neighbours in a row thus alternate between shop and doors.
 */
function houseSpec(width: number, floors: number, seed: number, i: number): House {
  const awnings = [
    ['#fffaf0', '#e2674e'],
    ['#fffaf0', '#3f8f8c'],
    ['#fffaf0', '#eab04a'],
  ] as const;
  return {
    width,
    floors,
    wall: WALLS[(seed * 2 + i * 3) % WALLS.length] as string,
    trim: TRIM,
    shutters: SHUTTERS[(seed + i * 2) % SHUTTERS.length] as string,
    seed: seed * 100 + i,
    street: (i + seed) % 2 === 0 ? 'shop' : 'doors',
    awning: awnings[(seed + i) % 3],
  };
}

function street(
  place: Place,
  row: (group: string, from: Point, yaw: number, widths: number[], seed: number, floors: number[]) => void,
) {
  place.in('Street', () =>
    place.at(-0.3, -46, 0.004, 0, () => place.put(plane(14, 52), '#e9dfcd', { finish: SETTS, fine: 1.2 })),
  );
  row('Street', [2.8, -28.6, 0], -Math.PI / 2, [8, 9, 8], 6, [3, 2, 3]);
  row('Street', [-3.4, -51.4, 0], Math.PI / 2, [8, 8.5, 8.5], 7, [3, 3, 2]);
  place.in('Street', () => place.at(-0.3, -60, 0, Math.PI, () => clockTower(place)));
}

/** A painted greeting on the bare side of a house, for those who come from the café. */
function mural(place: Place) {
  const paint = { casts: false, fine: 1 };
  const disc = (radius: number) => turned(cylinder(radius, 0.01, 40, 0), Math.PI / 2);
  place.at(0, 0, 3, 0, () => place.put(disc(1.15), '#e2674e', paint));
  for (let i = 0; i < 11; i++) {
    // Moved out before it is turned, so that the ray swings round the middle of the disc. Eleven
    // rays, 180 / 11 degrees apart, fan out to about 82 degrees on either side.
    const ray = moved(box(0.14, 0.01, 0.55, 0), 0, 0, 1.35);
    place.at(0, 0, 3, 0, () => place.put(turned(ray, 0, ((i - 5) * Math.PI) / 11), '#e2674e', paint));
  }
  for (const [line, z] of [
    ['BOM', 0.85],
    ['DIA', -0.5],
  ] as const) {
    place.at(0, 0, z, 0, () => place.put(letters(line, 1, 'sans', 0.01), '#2f7f7c', paint));
  }
}

function clockTower(place: Place) {
  const stone = '#f3e3c6';
  place.at(0, 3, 0, 0, () => {
    place.put(box(6, 6, 17, 0.05), stone, { finish: PLASTER, fine: 1.5 });
    for (const z of [5.6, 11, 16.7])
      place.at(0, 0, z, 0, () => place.put(box(6.5, 6.5, 0.35, 0.06), TRIM, { fine: 1.5 }));
    place.at(0, 0, 17, 0, () => place.put(box(5, 5, 4.4, 0.05), stone, { finish: PLASTER, fine: 1.5 }));
    place.at(0, 0, 21.3, 0, () => place.put(box(5.7, 5.7, 0.35, 0.06), TRIM, { fine: 1.5 }));
    // Four steps round make a pyramid, and the eighth of a turn puts its corners over those of the
    // tower. The factor 0.999 leaves a tiny top edge instead of one without length.
    const roof = sheet(4, 1, (u, v): Point => {
      const angle = u * Math.PI * 2 + Math.PI / 4;
      const reach = 3.9 * (1 - v * 0.999);
      return [Math.cos(angle) * reach, Math.sin(angle) * reach, 21.6 + v * 5];
    });
    place.put(roof, '#e98a5c', { finish: ROOF_TILES, fine: 2 });
  });
  const face = (radius: number, thick: number) => turned(cylinder(radius, thick, 32, 0.01), Math.PI / 2);
  // Layers from back to front: rim 0.12, dial 0.16, hour marks and hands further out still.
  // Bringing two of them to the same depth would let one hide or cut the other.
  place.at(0, 0, 13.8, 0, () => {
    place.put(face(1.75, 0.12), '#3f7f83', { fine: 1 });
    place.put(face(1.5, 0.16), '#fffaf0', { fine: 1 });
    for (const [turn, long] of [
      [0.9, 1.2],
      [-1.05, 0.85],
    ] as const) {
      place.put(moved(turned(box(0.13, 0.05, long, 0), 0, turn), 0, -0.2, 0), '#2c3a42');
    }
    for (let i = 0; i < 12; i++) {
      const angle = (i / 12) * Math.PI * 2;
      // Boxes stand on their base, so 0.08, half the height of a mark, is taken off to centre it
      // on the ring.
      place.at(Math.sin(angle) * 1.3, -0.18, Math.cos(angle) * 1.3 - 0.08, 0, () =>
        place.put(box(0.1, 0.04, 0.16, 0), '#2c3a42'),
      );
    }
  });
  for (const x of [-1.1, 1.1]) {
    // The upper storey is 5 deep and the lower 6, both round y = 3. Their fronts lie at 0.5 and 0,
    // which is why these two rows of openings differ in depth.
    place.at(x, 0.45, 17.6, 0, () => place.put(box(1.1, 0.1, 2.6, 0), '#5a6a70', { fine: 1 }));
    place.at(x, -0.05, 7, 0, () => place.put(box(0.9, 0.1, 2.4, 0), '#7fa3b3', { fine: 1 }));
  }
  place.at(0, -0.06, 0, 0, () => place.put(box(2.2, 0.2, 3.4, 0.02), '#8a5b3c', { fine: 1 }));
}
