import type { Texture } from '../../../engine/core';
import { FURNITURE, sideOf, type Side } from '../../../model/furniture';
import type { Orientation, SeatSide } from '../../../model/orientation';
import type { FlatRecord } from './record';

/** Furniture has pictures of its own for rooms of square tiles. */
export interface SideView {
  url: string;
  mirrored: boolean;
  /** How much larger it is than usual. */
  scale: number;
  /** What it takes up on the floor, in tiles. */
  foot: { width: number; depth: number };
  /** Where somebody looks who sits on it: sheets of poses show people from the corners. */
  seat: SeatSide;
  /** Up to its upper edge on the screen, in tiles. */
  height: number;
}

const SEATED: Readonly<Record<Side, SeatSide>> = { front: 'SW', right: 'SE', back: 'NE', left: 'SW' };
const PIECE = /^\/assets\/furniture\/([\w-]+)\.webp$/;

/** A piece of furniture as one sees it from the front and above, where there is such a picture. */
export function sideViewOf({ thumbnail, dimension, orientation }: FlatRecord): SideView | undefined {
  const name = PIECE.exec(String(thumbnail))?.[1] ?? '';
  const size = Object.hasOwn(FURNITURE, name) ? FURNITURE[name] : undefined;
  if (!size) return undefined;
  const [wide, deep, high] = size;
  const side = sideOf(orientation as Orientation);
  const scale = (Math.max(dimension?.x ?? 0, dimension?.z ?? 0) || 1) / Math.max(wide, high);
  const isAcross = side === 'left' || side === 'right';
  const [width, depth] = isAcross ? [deep * scale, wide * scale] : [wide * scale, deep * scale];
  return {
    url: `/assets/furniture/${side === 'left' ? 'right' : side}/${name}.webp`,
    mirrored: side === 'left',
    scale,
    foot: { width, depth },
    seat: SEATED[side],
    height: depth / 2 + high * scale,
  };
}

/** Which part of its picture a thing shows. */
export interface Look {
  cell: number;
  mirrored: boolean;
  /** Cells that are played one after the other, so many a second. */
  played?: { cells: number[]; rate: number };
}

/** Sheets of a thing's four sides hold the two that the others mirror. */
const QUARTERS = [
  { cell: 1, mirrored: false },
  { cell: 2, mirrored: true },
  { cell: 2, mirrored: false },
  { cell: 1, mirrored: true },
] as const;
/** Decorations have a picture for each side. */
const SIDES = ['SW', 'SE', 'NE', 'NW'];
/** Cells a second. */
const PACE = 10;

export function lookOf(record: FlatRecord, cells: number): Look {
  const { orientation, animate } = record;
  // A picture that has no such cell would show nothing.
  const cellIndex = Math.min(record.cellIndex ?? 0, cells);
  const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1);
  if (animate && cellIndex > 1)
    return { cell: 1, mirrored: false, played: { cells: upTo(cellIndex), rate: cellIndex - 1 } };
  if (cellIndex) return { cell: cellIndex, mirrored: false };
  if (typeof orientation === 'string')
    return { cell: cells === 4 ? SIDES.indexOf(orientation) + 1 || 1 : 1, mirrored: false };
  const hasSides = (record.thumbnailRow ?? 1) > 1 || (record.thumbnailColumn ?? 1) > 1;
  const quarter = QUARTERS[orientation ?? -1];
  const mirrored = quarter?.mirrored ?? Math.sin(orientation ?? 0) < 0;
  if (hasSides) return { cell: quarter?.cell ?? 1, mirrored };
  return cells > 1
    ? { cell: 1, mirrored, played: { cells: upTo(cells), rate: PACE } }
    : { cell: 1, mirrored };
}

/** What is smaller than this part of a tile could not be seen, let alone clicked. */
const SMALLEST = 0.6;

/** In tiles. Pictures for a room's decorations were drawn in its measure; what is larger was drawn for something else. */
const LARGEST = 6;

/** Width and height on the screen, in scene units. The picture keeps its proportions. */
export function sizeOf(
  { dimension, sizeDistortion, texture }: FlatRecord,
  { cellWidth: width, cellHeight: height }: Pick<Texture, 'cellWidth' | 'cellHeight'>,
  tile: number,
): { width: number; height: number } {
  if (sizeDistortion)
    return { width: width * (sizeDistortion.x ?? 1), height: height * (sizeDistortion.y ?? 1) };
  const isDrawnForRoom = texture && !dimension && Math.max(width, height) <= LARGEST * tile;
  if (isDrawnForRoom) return { width, height };
  const largest = Math.max(dimension?.x ?? 0, dimension?.z ?? 0) || 1;
  const scale = (Math.max(SMALLEST, largest) * tile) / Math.max(width, height, 1);
  return { width: width * scale, height: height * scale };
}
