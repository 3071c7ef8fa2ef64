import type { TileMap } from '../engine/core/tile-map';
import { paintedCells, type TiledLayer } from '../engine/core/tiled';
import type { ItemDocument } from '../model/item';
import type { Decoration, RoomRecord } from '../model/room';
import type { TileArea } from './records';

export const DEFAULT_TILE_SIZE = 128;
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

/** What blocks the way in a room, besides what its tile map has painted. */
export function blockedAreas(
  room: Pick<RoomRecord, 'collisions'>,
  objects: readonly RoomObject[],
): TileArea[] {
  const painted = Array.isArray(room.collisions) ? room.collisions : [];
  return [...objects.flatMap(blockedBy), ...painted];
}

export function block(ground: TileMap, areas: readonly TileArea[]): void {
  for (const { x, y, width, height, w, h, v } of areas) {
    const left = within(x);
    const top = within(y);
    const right = within(x + (width ?? w ?? 1));
    const bottom = within(y + (height ?? h ?? 1));
    if (right > left && bottom > top) ground.occupy(left, top, right - left, bottom - top, v || 1);
  }
}

const within = (tile: number) => Math.max(-GROUND_REACH, Math.min(GROUND_REACH, Math.floor(tile))) || 0;

/** The tiles that a tile map's file has painted on its layer named "collision". */
export function paintedCollisions(file: unknown): TileArea[] {
  const { layers } = (file ?? {}) as { layers?: TiledLayer[] };
  if (!Array.isArray(layers)) return [];
  return layers
    .filter((layer) => layer?.name === 'collision')
    .flatMap((layer) => paintedCells(layer, layer.width ?? 0))
    .map(({ x, y }) => ({ x, y, width: 1, height: 1 }));
}
