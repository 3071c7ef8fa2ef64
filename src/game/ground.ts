import type { TileMap } from '../engine/core/tile-map';
import { isPainted, type TiledLayer } from '../engine/core/tiled';
import type { ItemDocument } from '../model/item';
import { groundWalls, type Decoration, type RoomRecord } from '../model/room';
import type { TileArea } from './records';

export const DEFAULT_TILE_SIZE = 128;
/** 3D rooms are measured in metres. So many of the units in which fighters reach each other make one. */
export const UNITS_PER_METRE = 80;
/** No ground reaches further than this many tiles from its corner, whatever a record says. */
export const GROUND_REACH = 400;

/** A thing in a room, in either of its stored forms. */
export type RoomObject = (ItemDocument | Decoration) & { collisionData?: Decoration['collisionData'] };

/** The tiles a thing blocks: one where it stands, or the area it says. */
export function blockedBy({ collision, collisionData, position }: RoomObject): TileArea[] {
  if (!collision) return [];
  const { x = 0, y = 0 } = position ?? {};
  if (!collisionData) return [{ x, y, width: 1, height: 1 }];
  return [
    {
      x: Math.trunc(x + (Number(collisionData.x) || 0)),
      y: Math.trunc(y + (Number(collisionData.y) || 0)),
      width: Math.trunc(collisionData.width) || 1,
      height: Math.trunc(collisionData.height) || 1,
    },
  ];
}

/** The walls of a room: those that its editors have painted, and those of its ground. */
export function wallsOf(room: RoomRecord): TileArea[] {
  const painted = Array.isArray(room.collisions) ? room.collisions.filter(Boolean) : [];
  return [...painted, ...groundWalls(room)];
}

/** What blocks the way in a room, besides what its tile map has painted. */
export function blockedAreas(room: RoomRecord, objects: readonly RoomObject[]): TileArea[] {
  return [...objects.flatMap(blockedBy), ...wallsOf(room)];
}

/** Marks what is blocked; where areas overlap, the last one counts. Each tile is marked once, however many cover it. */
export function block(ground: TileMap, areas: readonly TileArea[]): void {
  const rows = new Map<number, Int16Array>();
  for (let index = areas.length - 1; index >= 0; index--) {
    const { x, y, width, height, w, h, v } = areas[index]!;
    const left = onGround(x);
    const right = onGround(x + (width ?? w ?? 1));
    const bottom = onGround(y + (height ?? h ?? 1));
    for (let row = onGround(y); row < bottom && left < right; row++) {
      let skips = rows.get(row);
      if (!skips) rows.set(row, (skips = new Int16Array(2 * GROUND_REACH + 1)));
      for (const [start, end] of takeFree(skips, left + GROUND_REACH, right + GROUND_REACH))
        ground.occupy(start - GROUND_REACH, row, end - start, 1, v || 1);
    }
  }
}

/** The free stretches between two columns, which are taken from now on. `skips` says how far a taken tile's end is. */
function takeFree(skips: Int16Array, from: number, to: number): [start: number, end: number][] {
  const stretches: [number, number][] = [];
  for (let at = from; at < to;) {
    if (skips[at]) {
      at += skips[at]!;
      continue;
    }
    const start = at;
    while (at < to && !skips[at]) at++;
    stretches.push([start, at]);
  }
  // Whatever lies between is taken now, so one skip leads over all of it.
  for (const [start, end] of stretches) for (let at = start; at < end; at++) skips[at] = end - at;
  if (stretches.length && from < to) skips[from] = to - from;
  return stretches;
}

/** The whole tile of a stored number, moved onto the ground when it lies beyond. */
export const onGround = (tile: unknown) =>
  Math.max(-GROUND_REACH, Math.min(GROUND_REACH, Math.floor(Number(tile)))) || 0;

/** The same for places between tiles, such as those in metres. */
export const withinGround = (place: unknown) =>
  Math.max(-GROUND_REACH, Math.min(GROUND_REACH, Number(place))) || 0;

/** What a tile map's file has painted on its layer named "collision", as far as the ground reaches: tiles side by side as one area. */
export function paintedCollisions(file: unknown): TileArea[] {
  const { layers } = (file ?? {}) as { layers?: TiledLayer[] };
  if (!Array.isArray(layers)) return [];
  return layers.flatMap((layer) => (layer?.name === 'collision' ? paintedRows(layer) : []));
}

function paintedRows({ data, width: columns = 0 }: TiledLayer): TileArea[] {
  const areas: TileArea[] = [];
  if (!Array.isArray(data) || !(columns > 0)) return areas;
  const [right, bottom] = [columns, data.length / columns].map((end) => Math.min(end, GROUND_REACH));
  for (let y = 0; y < bottom!; y++)
    for (let x = 0, start = 0; x < right!; start = ++x) {
      while (x < right! && isPainted(data[y * columns + x])) x++;
      if (x > start) areas.push({ x: start, y, width: x - start, height: 1 });
    }
  return areas;
}
