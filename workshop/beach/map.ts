import { cellOf, WHOLE } from './ground';

/** In tiles. Around the part where one walks there is more of everything than anybody sees from there. */
const WIDE = 54;
const DEEP = 50;
/** Where people walk, between the dunes and the water. */
export const WALK = { x: 18, y: 19, w: 18, h: 12 } as const;
/** Three tiles of planks lead out into the sea. */
const PIER = { x: 25, y: 12, w: 3, h: 10 } as const;

const wave = (x: number) => 1.3 * Math.sin(x / 3.4) + 0.7 * Math.sin(x / 1.9 + 1);
const isShallow = (x: number, y: number) => y > 17 + wave(x + 2) * 0.8;
const isSand = (x: number, y: number) => y > 20.5 + wave(x);
const isGrass = (x: number, y: number) => y > 29 + 0.8 * wave(x * 1.3 + 4);

type Tile = (x: number, y: number) => number;

/** The corners of a tile that are covered, as the sheet counts them. */
const corners = (covers: (x: number, y: number) => boolean, x: number, y: number) =>
  [covers(x, y), covers(x + 1, y), covers(x + 1, y + 1), covers(x, y + 1)].reduce(
    (sum, is, corner) => sum + (is ? 1 << corner : 0),
    0,
  );

const within = ({ x, y, w, h }: typeof WALK | typeof PIER, column: number, row: number) =>
  column >= x && column < x + w && row >= y && row < y + h;

const some = (x: number, y: number, of: number) =>
  Math.floor(Math.abs(Math.sin(x * 12.9 + y * 78.2) * 999)) % of;

const shaped =
  (kind: 'grass' | 'sand' | 'shallows', covers: (x: number, y: number) => boolean): Tile =>
  (x, y) => {
    const at = corners(covers, x, y);
    if (!at) return 0;
    const other = kind === 'shallows' ? 0 : some(x, y, 4);
    return at === WHOLE && other ? cellOf(`${kind}Too` as 'sandToo', other - 1) : cellOf(kind, at - 1);
  };

const water: Tile = (x, y) => cellOf('water', some(x, y, 4));
const planks: Tile = (x, y) => (within(PIER, x, y) ? cellOf('planks') : 0);

/** Which plant stands on a tile, from 1: reeds at the dunes' foot, young palms and rocks further out. */
const plants =
  (first: number): Tile =>
  (x, y) => {
    const isEdge = !within(WALK, x, y) || y >= WALK.y + WALK.h - 1;
    if (!isEdge || within(PIER, x, y)) return 0;
    const chance = some(x * 3, y * 7, 100);
    if (corners(isGrass, x, y) === WHOLE) return chance < 13 ? first + (chance % 3) : 0;
    if (corners(isSand, x, y) === WHOLE) return chance < 6 ? first + 3 : 0;
    return !corners(isSand, x, y) && corners(isShallow, x, y) && chance < 4 ? first + 3 : 0;
  };

/** Palms are so many tiles wide, which lie beside each other as one sees them. */
export const STRIPS = 3;
/** Where they stand, and which of them. */
const PALMS: readonly (readonly [x: number, y: number, palm: number])[] = [
  [18, 28, 0],
  [22, 32, 1],
  [34, 30, 1],
  [37, 27, 0],
  [15, 24, 1],
  [30, 33, 0],
];

const palms =
  (first: number): Tile =>
  (x, y) => {
    for (const [at, line, palm] of PALMS) {
      const strip = x - at + 1;
      if (strip >= 0 && strip < STRIPS && x + y === at + line) return first + palm * STRIPS + strip;
    }
    return 0;
  };

const isWet: Tile = (x, y) =>
  PALMS.some(([column, row]) => column === x && row === y)
    ? 1
    : within(PIER, x, y) || (within(WALK, x, y) && corners(isSand, x, y) === WHOLE)
      ? 0
      : 1;

const layer = (name: string, id: number, tile: Tile) => ({
  type: 'tilelayer',
  ...{ id, name, x: 0, y: 0, width: WIDE, height: DEEP, opacity: 1, visible: true },
  data: Array.from({ length: WIDE * DEEP }, (_, i) => tile(i % WIDE, Math.floor(i / WIDE))),
});

interface Sheet {
  name: string;
  image: string;
  columns: number;
  rows: number;
  tilewidth: number;
  tileheight: number;
}

export interface BeachMap {
  [field: string]: unknown;
  width: number;
  tilesets: readonly (Omit<Sheet, 'rows'> & { firstgid: number })[];
  layers: readonly { name: string; data: readonly number[] }[];
}

/** The map as the editor saves it. Rooms tint its layers by their names; "dmar" follows "mar", darker. */
export function beachMap(sheets: readonly [ground: Sheet, plants: Sheet, palms: Sheet]): BeachMap {
  let next = 1;
  const tilesets = sheets.map(({ columns, rows, ...sheet }) => {
    const firstgid = next;
    next += columns * rows;
    const [imagewidth, imageheight] = [columns * sheet.tilewidth, rows * sheet.tileheight];
    return { ...sheet, firstgid, columns, tilecount: columns * rows, imagewidth, imageheight };
  });
  const tiles: [name: string, tile: Tile][] = [
    ['dmar', water],
    ['mar', shaped('shallows', isShallow)],
    ['areia', shaped('sand', isSand)],
    ['grama', shaped('grass', isGrass)],
    ['trapiche', planks],
    ['plantas', plants(tilesets[1]!.firstgid)],
    ['coqueiros', palms(tilesets[2]!.firstgid)],
    ['collision', isWet],
  ];
  return {
    type: 'map',
    version: '1.10',
    orientation: 'isometric',
    renderorder: 'right-down',
    ...{ width: WIDE, height: DEEP, tilewidth: 256, tileheight: 128, infinite: false },
    nextlayerid: tiles.length + 1,
    nextobjectid: 1,
    tilesets,
    layers: tiles.map(([name, tile], at) => layer(name, at + 1, tile)),
  };
}
