/*
 * Builds the map of a starting office from two short lists, furniture and rugs. Two painters turn
 * a cell's column and row into a tile number, and `layer` asks them for all cells of the square
 * room. The numbers rest on the order of tiles in `office-tiles`, whose `tilesets` go into the
 * same map.
 */
import { DEFAULT_WORLD, save, storedFile } from '../kit/files';
import { cellValue } from '../places/textures/noise';
import { FLOORS, THINGS, tilesets, type Thing } from './office-tiles';

const SIZE = 30;

/** Furniture by column and row. People arrive at 15, 18. */
const furniture: [thing: Thing, x: number, y: number, width?: number, height?: number][] = [
  ['corner', 0, 0],
  ['wallRight', 1, 0, SIZE - 1, 1],
  ['wallLeft', 0, 1, 1, SIZE - 1],
  ['plant', 2, 2],
  ['plant', SIZE - 2, 2],
  ['plant', 2, SIZE - 2],
  ['plant', 12, 2],
  ['plant', 18, 2],
  ['plant', 2, 13],
  // A long table with its seats.
  ['table', 12, 8, 7, 2],
  ['redSeat', 13, 7],
  ['yellowSeat', 15, 7],
  ['redSeat', 17, 7],
  ['yellowSeat', 13, 10],
  ['redSeat', 15, 10],
  ['yellowSeat', 17, 10],
  // Two corners to sit and talk.
  ['sofa', 5, 4, 3, 1],
  ['table', 6, 6],
  ['sofa', 23, 4, 3, 1],
  ['table', 24, 6],
  ['plant', 27, 4],
  ['sofa', 5, 21, 3, 1],
  ['table', 6, 23],
  ['yellowSeat', 8, 23],
  ['sofa', 23, 21, 3, 1],
  ['table', 24, 23],
  ['redSeat', 22, 23],
];

const rugs: [x: number, y: number, width: number, height: number][] = [
  [10, 5, 11, 8],
  [4, 4, 5, 5],
  [22, 4, 5, 5],
  [4, 21, 5, 5],
  [22, 21, 5, 5],
];

type Painter = (x: number, y: number) => number;

/**
 * Cells are stored row by row, so index 31 is column 1, row 1. The collision layer passes `false`
 * for `visible`.
 */
const layer = (id: number, name: string, paint: Painter, visible = true) => ({
  id,
  name,
  type: 'tilelayer',
  x: 0,
  y: 0,
  width: SIZE,
  height: SIZE,
  opacity: 1,
  visible,
  data: Array.from({ length: SIZE * SIZE }, (_, i) => paint(i % SIZE, Math.floor(i / SIZE))),
});

/**
 * Outside the rugs the noise value picks among board tiles 1 to 3. On a rug the outer ring gets
 * the last floor but one and the inside the last: for the first rug, cell 10, 5 is 4 and cell 11,
 * 6 is 5.
 */
const ground: Painter = (x, y) => {
  const rug = rugs.find(
    ([left, top, width, height]) => x >= left && x < left + width && y >= top && y < top + height,
  );
  if (!rug) return 1 + Math.floor(cellValue(x, y, 3) * 3);
  const [left, top, width, height] = rug;
  const border = x === left || y === top || x === left + width - 1 || y === top + height - 1;
  return border ? FLOORS - 1 : FLOORS;
};

/**
 * Numbers of things follow those of the floors, so a table, at index 4, becomes 10. An empty cell
 * is 0. Where entries overlap, the first in the list wins.
 */
const standing: Painter = (x, y) => {
  const found = furniture.find(
    ([, left, top, width = 1, height = 1]) => x >= left && x < left + width && y >= top && y < top + height,
  );
  return found ? FLOORS + 1 + THINGS.indexOf(found[0]) : 0;
};

/** The room that a company gets with its first office: a map as map editors write it. */
export async function writeOfficeMap(): Promise<void> {
  // The collision layer is derived from `standing`, so whatever is added to the furniture also
  // blocks the way.
  const map = {
    type: 'map',
    version: '1.10',
    orientation: 'isometric',
    renderorder: 'right-down',
    infinite: false,
    width: SIZE,
    height: SIZE,
    tilewidth: 128,
    tileheight: 64,
    nextlayerid: 4,
    nextobjectid: 1,
    layers: [
      layer(1, 'floor', ground),
      layer(2, 'furniture', standing),
      layer(3, 'collision', (x, y) => (standing(x, y) ? 1 : 0), false),
    ],
    tilesets,
  };
  await save(storedFile(`${DEFAULT_WORLD}/maps/office.json`), JSON.stringify(map));
}
