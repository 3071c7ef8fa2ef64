/*
 * Draws the town as SVG and tells where its blocks lie on earth. Everything is laid out on a
 * straight grid of blocks around the square, in pixels of the deepest zoom, and sent through bend
 * only when it is written out. placeOf uses the same bend, so plots on the map and in the drawing
 * agree. Sizes, colours and gaps come from cellValue, fed with grid positions and seeds, so
 * changing those arguments rearranges the town.
 */
import { cellValue } from '../places/textures/noise';
import { placeAt, pixelOf, type Place } from './ground';

/** The fountain, in the middle of the square. */
export const SQUARE: Place = { lat: -22.9176, lng: -43.1822 };
/** From one street to the next, in pixels: a plot and its pavements fit between them. */
export const BLOCK = 150;
const STREET = 17;
/** So many blocks from the square the houses end. */
const REACH = 7.5;

type Point = readonly [x: number, y: number];
export type Block = readonly [column: number, row: number];

/** Blocks that are kept free for people to build on. */
export const lots: readonly Block[] = [
  [1, -1],
  [-1, 1],
  [2, 0],
  [1, 2],
  [-1, -2],
  [-2, 0],
  [0, -3],
  [3, 1],
  [-3, -1],
  [2, -2],
  [-2, 3],
  [0, 3],
];

/** The town lies on a slope: its streets bend with it. */
function bend([u, v]: Point): Point {
  // All sines are 0 at the origin, so the fountain stays on SQUARE. The point [150, 0] goes to
  // about [160.9, 18.2].
  return [
    u + 58 * Math.sin(v / 430) + 20 * Math.sin(u / 260 + v / 510),
    v + 64 * Math.sin(u / 520) + 16 * Math.sin(v / 240),
  ];
}

/** Where the middle of a block lies on earth. */
export function placeOf([column, row]: Block): Place {
  // Pixels of the drawing and of the world's picture are equally large at the default zoom, so
  // they can simply be added.
  const [x, y] = bend([column * BLOCK, row * BLOCK]);
  const [east, south] = pixelOf(SQUARE);
  return placeAt([east + x, south + y]);
}

const ROOFS = [
  '#b4603d',
  '#a5532f',
  '#c0714c',
  '#9c5238',
  '#b98a6a',
  '#c9c3b8',
  '#a9aaa6',
  '#8d8f93',
  '#d9d3c6',
];
const TREES = ['#31502a', '#3b5e31', '#2a4626', '#476b38'];
const number = (value: number) => value.toFixed(1);
/**
 * Only the corners are bent; the edges between them stay straight. Callers add the opening M and
 * the closing Z.
 */
const way = (points: readonly Point[]) => points.map((point) => bend(point).map(number).join(' ')).join('L');
const shape = (points: readonly Point[], fill: string, more = '') =>
  `<path d="M${way(points)}Z" fill="${fill}" ${more}/>`;
const corners = (x: number, y: number, width: number, height: number): Point[] => [
  [x, y],
  [x + width, y],
  [x + width, y + height],
  [x, y + height],
];

/**
 * An ellipse 2.9 columns by about 2.2 rows in radius, which has to match the one painted by shore.
 */
const isWater = ([column, row]: Block) => Math.hypot(column - 6.4, (row - 3.6) * 1.3) < 2.9;
const isPark = ([column, row]: Block) => Math.hypot(column + 4.5, row - 2.5) < 1.5;
const isLot = (block: Block) => lots.some(([column, row]) => column === block[0] && row === block[1]);
/**
 * The added noise frays the town's edge: block [7, 0] belongs to it only if its value is below
 * about 0.56.
 */
const isTown = ([column, row]: Block) =>
  Math.hypot(column, row) + cellValue(column, row, 5) * 0.9 < REACH && !isWater([column, row]);

/** A round crown with light from the north-west. */
function tree(x: number, y: number, seed: number): string {
  const size = 4.5 + cellValue(x, y, seed) * 5;
  // x and y are swapped so that the colour does not follow from the size.
  const colour = TREES[Math.floor(cellValue(y, x, seed) * TREES.length)];
  const [px, py] = bend([x, y]);
  // dx shifts both ways at once: positive to the south-east for the shadow, negative to the
  // north-west for the light.
  const crown = (dx: number, r: number, fill: string, opacity = 1) =>
    `<circle cx="${number(px + dx)}" cy="${number(py + dx)}" r="${number(r)}" fill="${fill}" fill-opacity="${opacity}"/>`;
  return (
    crown(2.5, size, '#0d170d', 0.45) + crown(0, size, colour!) + crown(-size / 4, size / 2, '#7d9a5a', 0.35)
  );
}

/** A roof with a ridge along its longer side, and its shadow. */
function house(x: number, y: number, width: number, height: number, seed: number): string {
  const roof = ROOFS[Math.floor(cellValue(x, y, seed) * ROOFS.length)]!;
  // The half to be darkened: the southern one of a wide house, the eastern one of a tall one.
  const half =
    width > height
      ? corners(x, y + height / 2, width, height / 2)
      : corners(x + width / 2, y, width / 2, height);
  return (
    shape(corners(x + 4, y + 4, width, height), '#10141c', 'fill-opacity=".4"') +
    shape(corners(x, y, width, height), roof) +
    shape(half, '#000', 'fill-opacity=".16"')
  );
}

/** Houses on both sides of a block, gardens between them. */
function houses([column, row]: Block): string {
  const side = BLOCK - STREET - 14;
  const [left, top] = [column * BLOCK - side / 2, row * BLOCK - side / 2];
  const drawn: string[] = [];
  // Trees keep to the band from 0.38 to 0.62 of the block, between the two rows of houses.
  for (let i = 0; i < 12; i++)
    drawn.push(
      tree(
        left + cellValue(i, column, row) * side,
        top + side * (0.38 + cellValue(i, row, column) * 0.24),
        i,
      ),
    );
  for (const [line, base] of [top, top + side * 0.62].entries()) {
    // Ends when 14 pixels or less are left, so the last house, cut to fit, is never a sliver.
    for (let x = left, i = 0; x < left + side - 14; i++) {
      const width = 19 + cellValue(column * 9 + i, row, line) * 20;
      const height = side * (0.25 + cellValue(column, row * 9 + i, line) * 0.13);
      const fits = Math.min(width, left + side - x);
      // A low value leaves a gap; x moves on all the same.
      if (cellValue(column + i, row - i, line + 3) > 0.1) drawn.push(house(x, base, fits, height, line));
      x += width + 3 + cellValue(i, column - row, 7) * 5;
    }
  }
  return drawn.join('');
}

function garden([column, row]: Block, trees: number): string {
  // Up to 62 pixels either way from the middle. The factor 31 exceeds the 26 trees of a park, so
  // neighbouring columns share no arguments.
  const at = (i: number, seed: number) => (cellValue(column * 31 + i, row, seed) - 0.5) * (BLOCK - 26);
  return Array.from({ length: trees }, (_, i) =>
    tree(column * BLOCK + at(i, 1), row * BLOCK + at(i, 2), i),
  ).join('');
}

/** Paved, with the fountain in the middle and trees round it. */
function square(): string {
  const ring = Array.from({ length: 14 }, (_, i) => (i / 14) * 2 * Math.PI);
  const round = (radius: number, fill: string) => `<circle r="${radius}" fill="${fill}"/>`;
  return (
    round(52, '#cdbb9d') +
    round(40, '#bca888') +
    round(15, '#8c8a84') +
    round(12, '#5fa3b5') +
    round(4, '#e8f1f2') +
    ring.map((angle) => tree(Math.cos(angle) * 52, Math.sin(angle) * 52, 3)).join('')
  );
}

function ground(block: Block): string {
  const [column, row] = block;
  const side = BLOCK - STREET;
  const tones = ['#6d7b4c', '#75804f', '#7f8257', '#677748'];
  const fill = isLot(block) ? '#9aa564' : tones[Math.floor(cellValue(column, row, 8) * tones.length)]!;
  return shape(corners(column * BLOCK - side / 2, row * BLOCK - side / 2, side, side), fill);
}

/** The town from above, with the square at 0, 0. */
export function drawTown(): string {
  // One block more than the town can reach: 9 each way, 19 a side.
  const reach = Math.ceil(REACH) + 1;
  const line = Array.from({ length: 2 * reach + 1 }, (_, i) => i - reach);
  const blocks = line.flatMap((row) => line.map((column): Block => [column, row]));
  const town = blocks.filter(isTown);
  // Outlines of whole blocks, so that neighbours share an edge and the stroke along it becomes the
  // street.
  const frame = town.map(([column, row]) =>
    corners((column - 0.5) * BLOCK, (row - 0.5) * BLOCK, BLOCK, BLOCK),
  );
  const streets = (width: number, colour: string) =>
    `<path d="${frame.map((points) => `M${way(points)}Z`).join('')}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linejoin="round"/>`;
  const shore = (grow: number, fill: string) => {
    const [x, y] = bend([6.4 * BLOCK, 3.6 * BLOCK]);
    return `<ellipse cx="${number(x)}" cy="${number(y)}" rx="${2.9 * BLOCK + grow}" ry="${2.2 * BLOCK + grow}" fill="${fill}"/>`;
  };
  const content = (block: Block) => {
    if (block[0] === 0 && block[1] === 0) return square();
    if (isLot(block)) return '';
    return isPark(block) ? garden(block, 26) : houses(block);
  };
  // Later layers cover earlier ones. The pale stroke is 26 wide, the ground leaves 17 of it open,
  // and the dark one takes 12, so 2.5 of pavement remain on each side.
  return [
    shore(26, '#cdbf95'),
    shore(4, '#4f8f96'),
    shore(-30, '#2f7383'),
    shore(-110, '#235e74'),
    streets(STREET + 9, '#b3ad9f'),
    town.map(ground).join(''),
    streets(STREET - 5, '#62656b'),
    town.map(content).join(''),
  ].join('');
}
