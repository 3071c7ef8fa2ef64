import { svg } from '../kit/draw';

/** Pixels across a tile of the map, which is twice as wide as high. */
export const CELL = { width: 256, height: 128 } as const;

/** Which corners of a tile a material covers: far, right, near, left, as bits. */
export const WHOLE = 15;

/** Half of a tile's side in every direction is drawn a little further, so that no line shows between two tiles. */
const OVER = 0.012;

type At = readonly [number, number];

/** The corners in the tile's own measure, and the middles of the edges after each of them. */
const CORNERS: At[] = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
];
const EDGES: At[] = [
  [0.5, 0],
  [1, 0.5],
  [0.5, 1],
  [0, 0.5],
];

const text = (points: readonly At[]) => points.map(([x, y]) => `${x} ${y}`).join(' L');
const outward = ([x, y]: At): At => [x + (x - 0.5) * 2 * OVER, y + (y - 0.5) * 2 * OVER];

/** The covered part of a tile, and the line along which it ends. Lines cross edges in their middle, straight. */
function shape(corners: number): { area: string; shore: string } {
  if (corners === WHOLE) return { area: `M${text(CORNERS.map(outward))}Z`, shore: '' };
  const covered = (corner: number) => Boolean(corners & (1 << (corner & 3)));
  let [area, shore] = ['', ''];
  for (let first = 0; first < 4; first++) {
    if (!covered(first) || covered(first + 3)) continue;
    let last = first;
    while (covered(last + 1)) last += 1;
    const [from, to] = [EDGES[(first + 3) & 3]!, EDGES[last & 3]!];
    const along = Array.from({ length: last - first + 1 }, (_, i) => outward(CORNERS[(first + i) & 3]!));
    const curve = last - first === 1 ? `L${text([from])}` : `Q0.5 0.5 ${text([from])}`;
    area += `M${text([outward(from), ...along, outward(to), to])} ${curve}Z`;
    shore += `M${text([to])} ${curve}`;
  }
  return { area, shore };
}

/** A tile's own square, laid down as it is seen in the room. */
const lying = (body: string) =>
  svg(
    CELL.width,
    CELL.height,
    `<g transform="matrix(${CELL.width / 2} ${CELL.height / 2} ${-CELL.width / 2} ${CELL.height / 2} ${CELL.width / 2} 0)">${body}</g>`,
  );

/** Between 0 and 1, the same whenever it is drawn. */
const chance = (seed: number) => Math.abs((Math.sin(seed * 91.7 + 5) * 9301.77) % 1);

const dots = (count: number, seed: number, colours: readonly string[], size: number) =>
  Array.from({ length: count }, (_, i) => {
    const [x, y] = [0.06 + 0.88 * chance(seed + i), 0.06 + 0.88 * chance(seed + i + 0.37)];
    return `<circle cx="${x.toFixed(3)}" cy="${y.toFixed(3)}" r="${(size * (0.6 + chance(i + seed * 3))).toFixed(3)}" fill="${colours[i % colours.length]}"/>`;
  }).join('');

/** A glint on the water. It lies across the picture, whichever way the tile does. */
const glint = (x: number, y: number, long: number, colour: string) =>
  `<path d="M${x - long} ${y + long} q${long * 0.9} ${-long * 0.5} ${long} ${-long} t${long} ${-long}" fill="none" stroke="${colour}" stroke-width=".022" stroke-linecap="round"/>`;

const fill = (corners: number, colour: string) => `<path d="${shape(corners).area}" fill="${colour}"/>`;
const line = (corners: number, colour: string, width: number, lift = 0) =>
  `<path d="${shape(corners).shore}" transform="translate(0 ${lift})" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

function water(seed: number): Buffer {
  const glints = Array.from({ length: seed % 4 }, (_, i) =>
    glint(0.3 + 0.4 * chance(seed + i * 2.3), 0.3 + 0.4 * chance(seed * 2 + i), 0.1, '#6fc6d8'),
  );
  return lying(`${fill(WHOLE, '#2f9dbd')}${glints.join('')}`);
}

const shallows = (corners: number) =>
  lying(
    `${fill(corners, '#58c2cc')}${line(corners, '#86d8da', 0.05)}${corners === WHOLE ? glint(0.5, 0.45, 0.12, '#a4e6e4') : ''}`,
  );

/** The last wave has left foam, and the sand dark. */
const sand = (corners: number, seed = corners) =>
  lying(
    `${line(corners, '#ffffff', 0.2)}${fill(corners, '#f3dca6')}${line(corners, '#dcbd86', 0.16)}${line(corners, '#ffffff', 0.05)}${corners === WHOLE ? dots(7, seed, ['#e2c488', '#fff1cc', '#eccf97'], 0.014) : ''}`,
  );

const blades = (seed: number) =>
  Array.from({ length: 9 }, (_, i) => {
    const [x, y] = [0.12 + 0.76 * chance(seed + i), 0.12 + 0.76 * chance(seed + i + 0.5)];
    return `<path d="M${x.toFixed(3)} ${y.toFixed(3)} l-.05 -.07 M${x.toFixed(3)} ${y.toFixed(3)} l-.075 -.045" stroke="${i % 3 ? '#7fae55' : '#b5d47a'}" stroke-width=".018" stroke-linecap="round"/>`;
  }).join('');

const grass = (corners: number, seed = corners) =>
  lying(
    `${fill(corners, '#98c268')}${line(corners, '#b9d685', 0.09)}${corners === WHOLE ? blades(seed) + dots(seed % 3, seed, ['#ffffff', '#ffd166'], 0.025) : ''}`,
  );

function planks(): Buffer {
  const boards = Array.from(
    { length: 4 },
    (_, i) =>
      `<rect x="${-OVER}" y="${i / 4}" width="${1 + 2 * OVER}" height=".235" fill="${['#c99461', '#d6a470', '#c08b59', '#cf9c69'][i]}"/>`,
  );
  return lying(`${fill(WHOLE, '#8a5f3b')}${boards.join('')}`);
}

const shapes = (draw: (corners: number) => Buffer) =>
  Array.from({ length: WHOLE }, (_, corners) => draw(corners + 1));

const kinds = {
  water: [0, 1, 2, 3].map(water),
  shallows: shapes(shallows),
  sand: shapes(sand),
  sandToo: [101, 202, 303].map((seed) => sand(WHOLE, seed)),
  grass: shapes(grass),
  grassToo: [104, 205, 306].map((seed) => grass(WHOLE, seed)),
  planks: [planks()],
};

type Kind = keyof typeof kinds;

export const cells: readonly Buffer[] = Object.values(kinds).flat();

/** The number that a tile has on the sheet, from 1. Shapes go by the corners that they cover. */
export function cellOf(kind: Kind, nth = 0): number {
  const names = Object.keys(kinds) as Kind[];
  const before = names.slice(0, names.indexOf(kind)).reduce((sum, name) => sum + kinds[name].length, 0);
  return before + nth + 1;
}
