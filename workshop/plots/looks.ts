/*
 * Describes how each plot looks: plain data for floor, walls, path, lawn and fence, and two
 * callbacks that draw what colours can't say. plot() runs garden with the middle of the threshold
 * as origin, and wall with the foot of the far wall as origin, level with the top of the floor; in
 * both, negative y points to the viewer. The helpers above the list draw into whichever frame is
 * set when they are called. buildPlots() names the pictures by position in looks and by key in
 * openLooks, so reordering either list of names changes which file shows what.
 */
import { BRICKS, PLASTER, SETTS, WAVES, WOOD } from '../places/kit/finishes';
import { books, pictureFrame, pottedPlant, shelves, windowInside } from '../places/kit/indoor';
import { curtain, slatWall } from '../places/kit/lounge-things';
import type { Place } from '../places/kit/place';
import { bush, tree } from '../places/kit/plants';
import { arc, ball, box, cylinder, prism, sheet } from '../places/kit/shapes';
import { moved, turned, type Point } from '../places/kit/solid';
import { bench, streetLamp } from '../places/kit/street';
import type { PlotLook } from './plot';

/**
 * An object of its own beside SETTS. plot() compares the finishes of path and lawn by identity, so
 * clay next to setts counts as two different grounds.
 */
const CLAY = { ...SETTS, name: 'ClayTiles', metres: 6 };

/**
 * Faint enough that boards and mats show through the patches of light.
 */
const SUNLIGHT = { name: 'Sunlight', opacity: 0.2, doubleSided: true };

/** A window with its sill, so high over the floor, and the light that falls through it. */
function pane(
  place: Place,
  x: number,
  z: number,
  width: number,
  height: number,
  frame: string,
  bars = 1,
): void {
  // Only window and sill use this frame; the light below is placed from the wall's own origin,
  // since it lies on the floor whatever the height of the window.
  place.at(x, 0, z, 0, () => {
    windowInside(place, width, height, frame, bars);
    place.at(0, -0.1, 0, 0, () => place.put(box(width + 0.26, 0.18, 0.05, 0.01), frame, { fine: 0.8 }));
  });
  // Bars divide the window, so there is one pane more than bars: 4 bars give 5 panes.
  const panes = bars + 1;
  // Each column throws two patches, one behind the other. For a height of 1.45 they reach from 0.9
  // to about 1.99 and from 2.05 to 2.77 before the wall; the gap of 0.06 reads as the shadow of a
  // crossbar.
  for (let column = 0; column < panes; column++)
    for (const [near, far] of [
      [0.9, 0.9 + height * 0.75],
      [0.96 + height * 0.75, 0.96 + height * 1.25],
    ] as const) {
      // Turns a position counted in panes into x: with two panes, part 1 is the middle of the
      // window.
      const side = (part: number) => x + (part / panes - 0.5) * width;
      const light = sheet(1, 1, (u, v): Point => {
        const away = far + (near - far) * v;
        // The further from the wall, the more the light shifts to negative x, so it falls aslant.
        // Trimming 0.03 of a pane at either side leaves the shadows of the bars, and 0.03 of
        // height keeps the light off the boards.
        return [side(column + 0.03 + u * 0.94) - away * 0.28, -away, 0.03];
      });
      place.put(light, '#fff6d8', { finish: SUNLIGHT, glow: true, casts: false, fine: 9 });
    }
}

/** Beds along the house, to both sides of the threshold. */
function beds(place: Place, colors: readonly string[], green: string): void {
  // Starts at 2 and ends at 4.48 on either side, which leaves the doorway free, as that is only
  // 1.5 wide to each side.
  for (const side of [-1, 1])
    for (let i = 0; i < 5; i++)
      place.at(side * (2 + i * 0.62), -0.62, 0, 0, () => {
        bush(place, 0.32, 0.4, green, 500 + i * 2 + side);
        // Blossom sits higher and a little nearer the viewer than its green. The right side begins
        // one colour later, so with two or more colours the sides differ. The list must not be
        // empty, or there is no colour to pick.
        place.at(0, -0.08, 0.16, 0, () =>
          bush(place, 0.24, 0.32, colors[(i + (side > 0 ? 1 : 0)) % colors.length]!, 540 + i * 2 + side),
        );
      });
}

/** Rows of something that is tended, on dark earth. */
function rows(
  place: Place,
  x: number,
  y: number,
  columns: number,
  plant: (place: Place, seed: number) => void,
): void {
  place.at(x, y, 0, 0, () => {
    // Width follows from the columns: six of them make a bed 3.3 wide.
    place.put(box(columns * 0.5 + 0.3, 1.5, 0.12, 0.02), '#b98a5c', { finish: WOOD, fine: 0.5 });
    // The earth is 0.07 narrower all round and its top reaches 0.14, just over the 0.12 of the
    // wood, so the wood shows as a rim.
    place.at(0, 0, 0.1, 0, () =>
      place.put(box(columns * 0.5 + 0.16, 1.36, 0.04, 0), '#6b4e3a', { fine: 0.4 }),
    );
    // Columns are centred on the bed, and each plant is turned differently so that the grid looks
    // less regular. Seeds run through the three rows of a column before the next column: 0, 1, 2,
    // then 3, 4, 5.
    for (let column = 0; column < columns; column++)
      for (let row = 0; row < 3; row++)
        place.at((column - (columns - 1) / 2) * 0.5, (row - 1) * 0.44, 0.12, column + row, () =>
          plant(place, column * 3 + row),
        );
  });
}

/**
 * Green below and blossom above, in two shades by odd and even seed. Seeds under 20 keep the two
 * series of bushes, from 560 and from 580, apart.
 */
function lavender(place: Place, seed: number): void {
  bush(place, 0.24, 0.3, '#8fa878', 560 + seed);
  place.at(0, 0, 0.14, 0, () => bush(place, 0.24, 0.4, seed % 2 ? '#a88be0' : '#8f74cc', 580 + seed));
}

function pond(place: Place, x: number, y: number, wide: number, deep: number): void {
  // An ellipse with a gentle wobble. The last point of the full turn is dropped because it repeats
  // the first. The wobble depends on the index alone, so rings of different size keep the same
  // outline and nest.
  const ring = (grow: number): [number, number][] =>
    arc(1, 0, Math.PI * 2, 40)
      .slice(0, -1)
      .map(([u, v], i) => {
        const bent = 1 + 0.07 * Math.sin(i * 0.47) + 0.05 * Math.cos(i * 0.31);
        return [u * wide * bent * grow, v * deep * bent * grow];
      });
  place.at(x, y, 0, 0, () => {
    // Sand, shallow and deep water are stacked discs; each smaller one has to be slightly higher,
    // or the larger would cover it.
    place.put(prism(ring(1.12), 0.012), '#efe0b4', { casts: false, fine: 0.3 });
    place.put(prism(ring(1), 0.02), '#7fd0d6', { casts: false, fine: 0.3 });
    place.put(prism(ring(0.78), 0.026), '#55b4c6', { casts: false, fine: 0.3 });
    // Fractions of the pond's half width and half depth, so the leaves move along when it is
    // resized: -0.4 in a pond of 2.3 lies 0.92 from the middle.
    for (const [i, [u, v]] of (
      [
        [-0.4, 0.2],
        [-0.2, -0.3],
        [0.45, 0.1],
        [0.3, -0.25],
      ] as const
    ).entries()) {
      place.at(u * wide, v * deep, 0.03, 0, () =>
        place.put(cylinder(0.17, 0.012, 14, 0), '#7fb860', { casts: false }),
      );
      // Every second leaf carries a flower.
      if (i % 2)
        place.at(u * wide, v * deep, 0.05, 0, () => place.put(ball(0.07, 8), '#f7a8c4', { casts: false }));
    }
  });
}

/**
 * One large stone and two smaller ones, all in proportion to size. Their middles lie only 0.4 of
 * their radius up, so each is partly sunk in the ground.
 */
function stones(place: Place, x: number, y: number, size: number): void {
  for (const [u, v, part, color] of [
    [0, 0, 1, '#9b9894'],
    [1.1, -0.3, 0.62, '#aeaba5'],
    [-0.7, -0.7, 0.42, '#86837f'],
  ] as const)
    place.at(x + u * size, y + v * size, size * part * 0.4, 0, () =>
      place.put(ball(size * part, 10, 0.85), color, { crease: 10 }),
    );
}

/** Flat stones that one steps on. */
function steps(place: Place, from: Point, to: Point, count: number, color: string): void {
  // Needs a count of at least 2, since the first and last stone mark the ends and the division is
  // by count - 1. Every second stone is set off by 0.12, like left and right feet; the heights of
  // both points are ignored.
  for (let i = 0; i < count; i++) {
    const t = i / (count - 1);
    place.at(from[0] + (to[0] - from[0]) * t, from[1] + (to[1] - from[1]) * t + (i % 2) * 0.12, 0, i, () =>
      place.put(cylinder(0.27, 0.03, 9, 0.01), color, { casts: false }),
    );
  }
}

/** A tree whose fruit one sees from afar. */
function fruitTree(place: Place, height: number, green: string, fruit: string, seed: number): void {
  tree(place, height, green, seed);
  for (let i = 0; i < 22; i++) {
    // A turn of 2.4 radians from fruit to fruit, close to the golden angle, spreads them round the
    // crown. Stepping by 7 modulo 11 visits all eleven heights before repeating, so neighbours in
    // the count don't form a visible spiral.
    const [angle, up] = [i * 2.4, ((i * 7) % 11) / 11];
    // The crown bulges most at up = 0.35, and up stays below 1, so the root never gets a negative
    // number. On a tree of 3.3 the fruit hangs between about 1.85 and 2.87, at most 0.89 from the
    // trunk.
    const reach = height * 0.27 * Math.sqrt(1 - (up - 0.35) ** 2);
    place.put(
      moved(ball(0.085, 8), Math.cos(angle) * reach, Math.sin(angle) * reach, height * (0.56 + up * 0.34)),
      fruit,
      { fine: 1, casts: false },
    );
  }
}

/**
 * A half disc, drawn lying flat and then tipped upright so that its straight edge rests on the
 * foot of the wall.
 */
const sun = (radius: number) => turned(prism(arc(radius, 0, Math.PI, 20), 0.01), Math.PI / 2);

/** Neighbours have plots that follow each other in this list. */
export const looks: PlotLook[] = [
  {
    name: 'Lavender',
    floor: { finish: WOOD, color: '#e8c39c' },
    walls: ['#dcd0ee', '#b9a4dc'],
    trim: '#fffaf4',
    roof: '#7d6bb0',
    path: { finish: SETTS, color: '#e6dcea' },
    lawn: { color: '#9cb47c' },
    fence: 'stones',
    green: '#8fb060',
    flowers: [],
    wall: (place) => {
      for (const x of [-2.9, 2.9]) pane(place, x, 0.75, 1.5, 1.45, '#fffaf4');
      place.at(0, 0, 0, 0, () =>
        place.put(moved(sun(1.5), 0, -0.02, 0.05), '#b9a4dc', { casts: false, fine: 0.5 }),
      );
      // The smaller sun lies 0.01 nearer the viewer than the larger one, so it isn't hidden by it.
      place.at(0, 0, 0, 0, () =>
        place.put(moved(sun(0.95), 0, -0.03, 0.05), '#f6d98b', { casts: false, fine: 0.5 }),
      );
    },
    garden: (place) => {
      // Each bed is 3.3 wide and so starts 2.25 from the middle, clear of the path.
      for (const x of [-3.9, 3.9]) rows(place, x, -2.6, 6, lavender);
      for (const x of [-6.1, 6.1]) place.at(x, 0.4, 0, 0, () => lavender(place, 3));
    },
  },
  {
    name: 'Pitanga',
    floor: { finish: CLAY, color: '#e39a72' },
    walls: ['#f7e3c4', '#c9694a'],
    trim: '#6b3f30',
    roof: '#b84f38',
    path: { finish: BRICKS, color: '#d98a66' },
    lawn: { color: '#93b265' },
    fence: 'hedge',
    green: '#5f9a45',
    flowers: ['#e5483a'],
    wall: (place) => {
      // The brick ends at 1.1, just below the window at 1.2.
      place.at(0, -0.02, 0.05, 0, () =>
        place.put(box(8.9, 0.05, 1.05, 0), '#d98a66', { finish: BRICKS, fine: 0.4 }),
      );
      pane(place, 0, 1.2, 2.2, 1.05, '#6b3f30', 2);
      // The upper row of books stops half a metre earlier than the lower one. Adding x to the seed
      // makes the two shelves differ.
      for (const x of [-3, 3])
        place.at(x, 0, 0, 0, () =>
          shelves(place, 1.7, [1.45, 1.95], 0.24, '#a86f48', (z, w, row) =>
            books(place, z, -w / 2, w / 2 - row * 0.5, 400 + row + x),
          ),
        );
    },
    garden: (place) => {
      beds(place, ['#e5483a', '#f07a3f'], '#5f9a45');
      place.at(-4.2, -2.7, 0, 0, () => bench(place, '#a8623f'));
      place.at(4.4, -2.7, 0, 0, () => bush(place, 0.75, 1.3, '#6fa84c', 611));
      // The red bush sits higher and 0.15 nearer than the green one, so it looks like blossom on
      // it.
      place.at(4.4, -2.85, 0.35, 0, () => bush(place, 0.5, 0.8, '#e5483a', 612));
    },
  },
  {
    name: 'Mango',
    floor: { finish: WOOD, color: '#f0c48f' },
    walls: ['#ffe3a0', '#f6b64b'],
    trim: '#fffaf0',
    roof: '#ea8a3f',
    path: { finish: SETTS, color: '#f2e3c6' },
    lawn: { color: '#8eb066' },
    fence: 'hedge',
    green: '#7fae4f',
    flowers: ['#fbb83f', '#fff3d6'],
    wall: (place) => {
      for (const x of [-2.8, 2.8]) pane(place, x, 0.8, 1.8, 1.35, '#fffaf0');
      place.at(0, 0, 1, 0, () => pictureFrame(place, 1.3, 1, 910));
    },
    garden: (place) => {
      beds(place, ['#fbb83f', '#fff3d6', '#f58b4a'], '#6fa84c');
      place.at(-6, 1.6, 0, 0, () => fruitTree(place, 3.3, '#7fae4f', '#fbb03f', 880));
      // Starts outside the path, whose half width is 0.9, and leads off to the left.
      steps(place, [-1.3, -2.4, 0], [-5.4, -2.8, 0], 7, '#efe2cc');
      place.at(4.3, -2.8, 0, 0, () => bench(place));
    },
  },
  {
    name: 'Loft',
    floor: { finish: PLASTER, color: '#cfcac2' },
    walls: ['#f4f1ea', '#59636b'],
    trim: '#3a444c',
    roof: '#4d5a66',
    path: { finish: WAVES, color: '#ffffff' },
    lawn: { finish: SETTS, color: '#ddd6c8' },
    fence: 'stones',
    green: '#86a86a',
    flowers: [],
    wall: (place) => {
      // The glass reaches from -4.05 to 0.25 and the brick beside it from 1.1 to 4.1, so the two
      // don't touch.
      pane(place, -1.9, 0.2, 4.3, 2.1, '#3a444c', 4);
      place.at(2.6, -0.02, 0.05, 0, () =>
        place.put(box(3, 0.05, 2.45, 0), '#c9795a', { finish: BRICKS, fine: 0.4 }),
      );
    },
    garden: (place) => {
      for (const x of [-5.4, 5.4]) place.at(x, -2.9, 0, x > 0 ? Math.PI : 0, () => streetLamp(place));
      for (const x of [-3.3, 3.3]) {
        place.at(x, -0.75, 0, 0, () => place.put(box(2.2, 0.45, 0.4, 0.02), '#59636b', { fine: 0.4 }));
        // Set 0.05 below the top of the trough, which is a solid box, so that the bushes seem to
        // grow out of it.
        for (let i = 0; i < 4; i++)
          place.at(x + (i - 1.5) * 0.5, -0.75, 0.35, 0, () =>
            bush(place, 0.3, 0.5, i % 2 ? '#7fae5f' : '#9cc07a', 620 + i),
          );
      }
    },
  },
  {
    name: 'Orchard',
    floor: { finish: WOOD, color: '#e3b27c' },
    walls: ['#d5e6cf', '#7fae8a'],
    trim: '#fffaf0',
    roof: '#d9744f',
    path: { finish: SETTS, color: '#efe2cc' },
    lawn: { color: '#8fb765' },
    fence: 'pickets',
    green: '#74a850',
    flowers: ['#ff9f3f'],
    wall: (place) => {
      pane(place, -2.7, 0.75, 2, 1.45, '#fffaf0');
      // The window's edges are at -3.7 and -1.7; the curtains hang 0.3 outside them and a little
      // before the wall.
      for (const x of [-4, -1.4]) place.at(x, -0.12, 0.35, 0, () => curtain(place, 0.42, 2.1, '#f6c99a'));
      for (const [i, [x, z, w, h]] of (
        [
          [1, 0.95, 0.8, 1.1],
          [2.05, 1.3, 0.9, 0.7],
          [3.15, 0.95, 0.7, 1],
        ] as const
      ).entries())
        place.at(x, 0, z, 0, () => pictureFrame(place, w, h, 920 + i));
    },
    garden: (place) => {
      beds(place, ['#ffffff', '#ff9f3f', '#f7c4d4'], '#74a850');
      for (const [i, [x, y]] of (
        [
          [-6, 1.4],
          [6.05, 2.2],
          [6.1, -0.6],
        ] as const
      ).entries())
        place.at(x, y, 0, 0, () => fruitTree(place, 2.6, '#74a850', '#ff8f2a', 884 + i * 3));
    },
  },
  {
    name: 'Terrace',
    floor: { finish: CLAY, color: '#ecab84' },
    walls: ['#fffdf8', '#4f8fbf'],
    trim: '#3f7fb3',
    roof: '#e08a5f',
    path: { finish: WAVES, color: '#ffffff' },
    lawn: { finish: CLAY, color: '#e8b48f' },
    fence: 'stones',
    green: '#8bb56a',
    flowers: ['#e0457f'],
    wall: (place) => {
      for (const x of [-3, 0, 3]) pane(place, x, 0.35, 1.7, 1.85, '#3f7fb3');
    },
    garden: (place) => {
      for (const [i, x] of [-3.9, -2.6, 2.6, 3.9].entries()) {
        // Two pots on each side of the doorway; the bushes start 0.05 below the rims.
        place.at(x, -0.7, 0, 0, () => place.put(cylinder(0.26, 0.4, 16, 0.03), '#d9744f', { fine: 0.3 }));
        place.at(x, -0.7, 0.35, 0, () => bush(place, 0.32, 0.5, i % 2 ? '#e0457f' : '#f07fae', 640 + i));
      }
    },
  },
  {
    name: 'Backyard',
    floor: { finish: WOOD, color: '#d9a06a' },
    walls: ['#f3dcb4', '#b5533c'],
    trim: '#fff4e0',
    roof: '#6f7f5f',
    path: { finish: WOOD, color: '#cfa073' },
    lawn: { color: '#93b85c' },
    fence: 'pickets',
    green: '#7fae4c',
    flowers: ['#f6d24a'],
    wall: (place) => {
      place.at(0, 0, 0.05, 0, () => slatWall(place, 8.8, 1.05, '#b5533c', 0.2));
      for (const x of [-2.6, 2.6]) pane(place, x, 1.25, 2, 1, '#fff4e0');
    },
    garden: (place) => {
      // Seeds count three to a column, so seed % 3 is the row: yellow nearest the viewer, then
      // red, then orange. Another number of rows in rows() would break these stripes.
      for (const x of [-4.1, 4.1])
        rows(place, x, -2.6, 5, (where, seed) => {
          bush(where, 0.22, 0.4, '#6fa84c', 660 + seed);
          where.at(0, -0.04, 0.34, 0, () =>
            bush(where, 0.17, 0.24, ['#f6d24a', '#e5483a', '#ffb03a'][seed % 3]!, 680 + seed),
          );
        });
    },
  },
  {
    name: 'Pond',
    floor: { finish: WOOD, color: '#f1d9b4' },
    walls: ['#d3eeea', '#5fb3b3'],
    trim: '#ffffff',
    roof: '#3f8f9a',
    path: { finish: WOOD, color: '#e3c79b' },
    lawn: { color: '#93bf78' },
    fence: 'canes',
    green: '#86b565',
    flowers: [],
    wall: (place) => {
      pane(place, 0, 0.35, 4.4, 1.9, '#ffffff', 3);
      for (const x of [-3.4, 3.4]) place.at(x, 0, 1, 0, () => pictureFrame(place, 0.9, 1.2, 930 + x));
    },
    garden: (place) => {
      pond(place, 4, -2.55, 2.3, 1.05);
      place.at(-4.9, -2.5, 0, 0, () => pottedPlant(place, 1.9, '#efe2cc', '#5f9a4c', 2));
      // Stones at both ends of the pond hide where its rim meets the lawn.
      stones(place, 1.6, -3.2, 0.2);
      stones(place, 6, -1.4, 0.22);
      steps(place, [-1.2, -2.6, 0], [-3.4, -3, 0], 4, '#efe2cc');
    },
  },
  {
    name: 'Rose',
    floor: { finish: WOOD, color: '#f4d3b0' },
    walls: ['#fbd3d3', '#ee8f9c'],
    trim: '#ffffff',
    roof: '#c8556a',
    path: { finish: SETTS, color: '#f6e6dc' },
    lawn: { color: '#96b874' },
    fence: 'pickets',
    green: '#7fb060',
    flowers: ['#ee6f8e'],
    wall: (place) => {
      for (const x of [-1.5, 1.5]) pane(place, x, 0.75, 1.5, 1.45, '#ffffff');
      // Here the lower row leaves more space free at its end, 0.4 against 0.2 above.
      for (const x of [-3.5, 3.5]) {
        place.at(x, 0, 0, 0, () =>
          shelves(place, 1.3, [1.2, 1.75], 0.24, '#ffffff', (z, w, row) =>
            books(place, z, -w / 2, w / 2 - 0.4 + row * 0.2, 450 + row + x),
          ),
        );
      }
    },
    garden: (place) => {
      beds(place, ['#ee6f8e', '#ffffff', '#f9b3c2'], '#6fa858');
      for (const [i, [x, y]] of (
        [
          [-4.6, -2.7],
          [-3.4, -3],
          [3.4, -3],
          [4.6, -2.7],
        ] as const
      ).entries())
        place.at(x, y, 0, 0, () => {
          bush(place, 0.45, 0.8, '#6fa858', 690 + i);
          place.at(0, -0.1, 0.3, 0, () => bush(place, 0.38, 0.6, i % 2 ? '#ffffff' : '#ee6f8e', 695 + i));
        });
    },
  },
  {
    name: 'Stones',
    floor: { finish: PLASTER, color: '#d9cf9f' },
    walls: ['#f7f1e3', '#5a4a3c'],
    trim: '#5a4438',
    roof: '#3f4a4f',
    path: { finish: SETTS, color: '#b9b5ab' },
    lawn: { color: '#e4dccb' },
    fence: 'canes',
    green: '#7f9f62',
    flowers: [],
    wall: (place) => {
      // Mats lie side by side, with dark seams.
      for (let column = 0; column < 6; column++)
        for (let row = 0; row < 2; row++)
          place.at((column - 2.5) * 1.46, -1.3 - row * 2.4, 0, 0, () => {
            // The dark piece is 0.07 wider on each side but thinner than the mat on it, so it
            // shows only as a seam.
            place.put(box(1.44, 2.36, 0.015, 0), '#8f9a62', { casts: false });
            place.put(box(1.3, 2.36, 0.022, 0), (column + row) % 2 ? '#e0d6a0' : '#d8cd94', {
              casts: false,
              fine: 0.4,
            });
          });
      // Six paper screens that glow as if lit from behind. The rails are 1.42 long, exactly the
      // distance between screens, so they join into one line across the wall, and the lattice
      // stands 0.03 before the paper.
      for (let i = 0; i < 6; i++)
        place.at((i - 2.5) * 1.42, -0.03, 0.1, 0, () => {
          place.put(box(1.38, 0.04, 2.3, 0), '#fffdf2', { glow: true, fine: 0.5 });
          for (const z of [0, 0.76, 1.52, 2.26])
            place.at(0, -0.03, z, 0, () => place.put(box(1.42, 0.04, 0.05, 0), '#5a4438'));
          for (const x of [-0.7, 0, 0.7])
            place.at(x, -0.03, 0, 0, () => place.put(box(0.045, 0.04, 2.3, 0), '#5a4438'));
        });
    },
    garden: (place) => {
      stones(place, 4, -2.6, 0.5);
      stones(place, -4.6, -2.9, 0.36);
      place.at(-3.4, -2.2, 0, 0, () => bush(place, 0.5, 0.7, '#6f9f52', 720));
      place.at(5.6, -1.6, 0, 0, () => tree(place, 1.9, '#d9583f', 722));
    },
  },
];

/**
 * Fills the fields that PlotLook demands but only a house uses; isOpen makes plot() leave the
 * house out, so wall is not called. Trim is missing here because the gate posts need it even
 * without a house. The const assertion keeps isOpen a literal true and walls a pair, as the type
 * requires.
 */
const open = {
  isOpen: true,
  floor: { color: '#ffffff' },
  walls: ['#ffffff', '#ffffff'],
  roof: '#ffffff',
  wall: () => undefined,
} as const;

/** Grounds without a house, by the names of their pictures. */
export const openLooks: Readonly<Record<string, PlotLook>> = {
  'open-lawn': {
    ...open,
    name: 'Lawn',
    trim: '#fffaf0',
    path: { finish: SETTS, color: '#efe2cc' },
    lawn: { color: '#8eb066' },
    fence: 'hedge',
    green: '#7fae4f',
    flowers: ['#ffffff', '#f7a8c4'],
    garden: (place) => {
      // The origin is still where the threshold would be, so positive y reaches into the space a
      // house would fill.
      for (const x of [-5.6, 5.6])
        place.at(x, 4.2, 0, 0, () => fruitTree(place, 2.5, '#7fae4f', '#f7a8c4', 890 + x));
    },
  },
  'open-square': {
    ...open,
    name: 'Square',
    trim: '#fffaf0',
    path: { finish: WAVES, color: '#ffffff' },
    lawn: { finish: WAVES, color: '#ffffff' },
    fence: 'stones',
    green: '#7fae5f',
    flowers: [],
    // One planter in each corner keeps the middle free; x + y in the seed gives each bush a
    // different number.
    garden: (place) => {
      for (const [x, y] of [
        [-6, 4.4],
        [6, 4.4],
        [-6, -3.4],
        [6, -3.4],
      ] as const)
        place.at(x, y, 0, 0, () => {
          place.put(box(1.1, 1.1, 0.42, 0.03), '#efe3cf', { fine: 0.3 });
          place.at(0, 0, 0.35, 0, () => bush(place, 0.5, 0.8, '#7fae5f', 740 + x + y));
        });
    },
  },
  'open-deck': {
    ...open,
    name: 'Deck',
    trim: '#8a5a3b',
    path: { finish: WOOD, color: '#d9a06a' },
    lawn: { finish: WOOD, color: '#e3b27c' },
    fence: 'canes',
    green: '#86b565',
    flowers: [],
    garden: (place) => {
      for (const x of [-6.1, 6.1])
        place.at(x, 4.4, 0, 0, () => pottedPlant(place, 1.6, '#efe2cc', '#5f9a4c', 3));
    },
  },
};
