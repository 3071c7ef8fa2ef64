/*
 * Draws floor tiles and furniture for an isometric room as SVG and saves each group as a one-row
 * sheet. Shapes are given in tile coordinates and projected to pixels by `at`; furniture is made
 * of shaded boxes over flat shadows. The exported counts, names and `tilesets` come from the same
 * lists as the pictures, so a map's tile numbers agree with the sheets as long as both are built
 * together.
 */
import { drawn, INK, palettePng, sheet } from '../kit/draw';
import { publicFile, save } from '../kit/files';
import { between, randomFrom } from '../places/kit/random';

/**
 * The ground of a tile is 128 by 64. Cells for things are 160 high, which leaves 96 pixels above
 * the ground for what stands on it.
 */
const [WIDTH, FLOOR, HEIGHT] = [128, 64, 160];

/** A place on the tile, from its far corner: `u` runs down to the right, `v` down to the left, `up` in pixels. */
const at = (height: number) => (u: number, v: number, up: number) =>
  `${(64 + (u - v) * 64).toFixed(1)} ${(height - FLOOR + (u + v) * 32 - up).toFixed(1)}`;
const floorPoint = at(FLOOR);
/**
 * Puts the tile's ground at the bottom of the tall cell: `point(0, 0, 0)` is 64, 96 and `point(1,
 * 1, 0)` is 64, 160, while `floorPoint(0, 0, 0)` is 64, 0.
 */
const point = at(HEIGHT);

/**
 * Shade is a second, dark polygon over the first. `box` uses 0.12 on the left side, 0.28 on the
 * right and none on top, as if light fell from the upper left.
 */
const face = (points: string[], colour: string, shade = 0) =>
  `<polygon points="${points.join(' ')}" fill="${colour}"/>${shade ? `<polygon points="${points.join(' ')}" fill="#0b1533" opacity="${shade}"/>` : ''}`;

/** A box between two corners of the tile's ground, its top and the two sides that are seen. */
const box = (u0: number, v0: number, u1: number, v1: number, low: number, high: number, colour: string) =>
  face([point(u0, v1, high), point(u1, v1, high), point(u1, v1, low), point(u0, v1, low)], colour, 0.12) +
  face([point(u1, v0, high), point(u1, v1, high), point(u1, v1, low), point(u1, v0, low)], colour, 0.28) +
  face([point(u0, v0, high), point(u1, v0, high), point(u1, v1, high), point(u0, v1, high)], colour);

const shadow = (u0: number, v0: number, u1: number, v1: number) =>
  `<polygon points="${[point(u0, v0, 0), point(u1, v0, 0), point(u1, v1, 0), point(u0, v1, 0)].join(' ')}" fill="#0b1533" opacity="0.16"/>`;

/**
 * The outline in the tile's own colour widens it slightly, so that no thin gaps show between
 * neighbours.
 */
const ground = (colour: string, more = '') =>
  `<polygon points="${[floorPoint(0, 0, 0), floorPoint(1, 0, 0), floorPoint(1, 1, 0), floorPoint(0, 1, 0)].join(' ')}" fill="${colour}" stroke="${colour}"/>${more}`;

/** Four boards with joints that differ from tile to tile. */
function boards(seed: number): string {
  const random = randomFrom(seed);
  return [0, 1, 2, 3]
    .map((i) => {
      // Board i covers a quarter of the tile, such as v 0.25 to 0.5 for i = 1. Its joint stays
      // between 0.2 and 0.8, away from the tile's edges.
      const [v0, v1, joint] = [i / 4, (i + 1) / 4, between(random, 0.2, 0.8)];
      const corners = [
        floorPoint(0, v0, 0),
        floorPoint(1, v0, 0),
        floorPoint(1, v1, 0),
        floorPoint(0, v1, 0),
      ];
      return `<polygon points="${corners.join(' ')}" fill="#8a5a2b" opacity="${between(random, 0, 0.13).toFixed(2)}"/>
        <path d="M${floorPoint(0, v1, 0)}L${floorPoint(1, v1, 0)}M${floorPoint(joint, v0, 0)}L${floorPoint(joint, v1, 0)}" stroke="#8a5a2b" stroke-opacity="0.35"/>`;
    })
    .join('');
}

/** Ground tiles, numbered from 1 in the map. */
const floors = [
  ground('#e3c193', boards(1)),
  ground('#e3c193', boards(2)),
  ground('#e3c193', boards(3)),
  ground('#2f7f79'),
  ground('#f3e6cf'),
];

const leaves = (seed: number) => {
  const random = randomFrom(seed);
  return Array.from({ length: 16 }, (_, i) => {
    // These are pixels of the cell, not tile coordinates. The centres lie around x 64 and no lower
    // than y 98, the middle of the pot's top, so the leaves rest on it.
    const [x, y, r] = [between(random, 38, 90), between(random, 42, 98), between(random, 9, 17)];
    return `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${r.toFixed(1)}" fill="${['#2f8f4e', '#3aa35d', '#257a41'][i % 3]}"/>`;
  }).join('');
};

const WALL = '#f4ead9';
/**
 * The coloured cap starts at 86, where the wall ends, and is drawn second so that it covers the
 * wall's top.
 */
const wall = (u1: number, v1: number) => box(0, 0, u1, v1, 0, 86, WALL) + box(0, 0, u1, v1, 86, 91, INK.mata);
const seat = (colour: string) => shadow(0.2, 0.2, 0.9, 0.95) + box(0.2, 0.2, 0.8, 0.8, 0, 22, colour);

/** What stands on the ground, in the order of the map's numbers. */
const things = {
  wallRight: wall(1, 0.1),
  wallLeft: wall(0.1, 1),
  corner:
    box(0, 0, 1, 0.1, 0, 86, WALL) +
    box(0, 0, 0.1, 1, 0, 86, WALL) +
    box(0, 0, 1, 0.1, 86, 91, INK.mata) +
    box(0, 0, 0.1, 1, 86, 91, INK.mata),
  plant: shadow(0.2, 0.25, 0.95, 0.95) + box(0.25, 0.25, 0.75, 0.75, 0, 30, '#d9704a') + leaves(6),
  table:
    shadow(0, 0.05, 1, 1) +
    box(0.42, 0.42, 0.58, 0.58, 0, 32, '#4a5568') +
    box(0, 0, 1, 1, 32, 38, '#c98f55'),
  redSeat: seat('#e2573f'),
  yellowSeat: seat('#f0b03f'),
  sofa:
    shadow(0, 0.1, 1, 1) + box(0, 0.05, 1, 0.3, 0, 50, '#2a6f8f') + box(0, 0.3, 1, 0.95, 0, 24, '#3487ad'),
};

export type Thing = keyof typeof things;
/**
 * Things are numbered after the floors, and the map's rugs use the last two floors, so adding a
 * floor changes both.
 */
export const FLOORS = floors.length;
/**
 * The order of the keys sets the tile numbers. Add new things at the end: one put in the middle
 * shifts all that follow, and maps already saved would show the wrong furniture.
 */
export const THINGS = Object.keys(things) as Thing[];

/** As the map editor describes a sheet of tiles. */
export const tilesets = [
  { name: 'floor', image: '/assets/tiles/office-floor.png', firstgid: 1, count: FLOORS, height: FLOOR },
  {
    name: 'things',
    image: '/assets/tiles/office-things.png',
    firstgid: FLOORS + 1,
    count: THINGS.length,
    height: HEIGHT,
  },
].map(({ count, height, ...set }) => ({
  ...set,
  tilewidth: WIDTH,
  tileheight: height,
  columns: count,
  tilecount: count,
  imagewidth: WIDTH * count,
  imageheight: height,
  margin: 0,
  spacing: 0,
}));

export async function drawOfficeTiles(): Promise<void> {
  for (const [name, cells, height] of [
    ['office-floor', floors, FLOOR],
    ['office-things', Object.values(things), HEIGHT],
  ] as const) {
    // `Promise.all` keeps the order of the cells, whichever picture is finished first, and the
    // tile numbers depend on that.
    const pictures = await Promise.all(cells.map((body) => drawn(WIDTH, height, body).png().toBuffer()));
    await save(
      publicFile(`tiles/${name}.png`),
      await palettePng(await sheet(pictures, cells.length, WIDTH, height)),
    );
  }
}
