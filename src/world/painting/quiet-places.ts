/*
 * Reads from the records of things the areas in which they want silence, and finds the one that
 * covers a tile. Such an area has the shape of a painted zone with the silent value, so Zones can
 * treat both alike.
 */
import type { Tile } from '../../engine/core';
import type { ItemDocument } from '../../model/item';
import { covers, SILENT_ZONE, type FlatRecord, type GridRectangle } from '../../model/room';
import { pointOf } from '../../model/spacial';

/** The place around a thing in which nobody is heard, as far as its record says so. */
export function quietPlace(record: ItemDocument): GridRectangle | undefined {
  const { position, effectMute, ...area } = record as FlatRecord;
  const { effectAreaX = 0, effectAreaY = 0, effectAreaW = 0, effectAreaH = 0 } = area;
  if (!effectMute || effectAreaW <= 0 || effectAreaH <= 0) return undefined;
  const { x, y } = pointOf(position);
  // The offsets count from the thing's own tile: at y 3.5 with an offset of -1, the area starts at
  // row 2.
  const [left, top] = [Math.floor(x) + effectAreaX, Math.floor(y) + effectAreaY];
  return { x: left, y: top, w: effectAreaW, h: effectAreaH, v: SILENT_ZONE };
}

/**
 * Where several areas cover the tile, the first in the order of the things wins.
 */
export function quietAt(
  things: Iterable<{ dbObject: ItemDocument }>,
  { x, y }: Tile,
): GridRectangle | undefined {
  for (const { dbObject } of things) {
    const place = quietPlace(dbObject);
    if (place && covers(place, x, y)) return place;
  }
  return undefined;
}
