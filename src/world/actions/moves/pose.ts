import type { Vector } from '../../../engine/core';
import type { Client } from '../../client/client';
import type { ItemEntity } from '../../items/item-entity';

/** Where a thing is, how it is turned and how large, as its record counts: metres or tiles, and radians. */
export interface ThingPose {
  place: Vector;
  turn: Vector;
  size: Vector;
}

const copy = ({ x, y, z }: Readonly<Vector>): Vector => ({ x, y, z });

export function poseOf({ flat }: Client, thing: ItemEntity): ThingPose {
  const { translation, rotation, scale } = thing;
  const place = copy(translation);
  if (flat) {
    // Records name the tile, transforms its middle.
    place.x = place.x / flat.tile - 0.5;
    place.y = place.y / flat.tile - 0.5;
    place.z /= flat.tile;
  }
  return { place, turn: copy(rotation), size: copy(scale) };
}

/** Shows it there. Pictures on tiles neither turn nor grow. */
export function pose({ flat }: Client, thing: ItemEntity, { place, turn, size }: ThingPose): void {
  if (flat) {
    const { tile } = flat;
    thing.translateTo((place.x + 0.5) * tile, (place.y + 0.5) * tile, place.z * tile);
    return;
  }
  thing.translateTo(place.x, place.y, place.z);
  thing.rotateTo(turn.x, turn.y, turn.z);
  thing.scaleTo(size.x, size.y, size.z);
  thing.posed();
}

/** It stays there, and gets in the way there. */
export function settle(thing: ItemEntity, { place, turn, size }: ThingPose): void {
  thing.updateItemFromDb({ ...thing.dbObject, position: place, rotation: turn, scale: size });
}
