import type { Tile, Vector } from '../../../engine/core';
import { wallsOf } from '../../../game/ground';
import type { ItemDocument } from '../../../model/item';
import type { Client } from '../../client/client';
import type { FlatStage } from '../stage';
import { FlatThing } from './flat-thing';
import { sideViewOf } from './look';
import type { FlatRecord } from './record';
import { aside, type Floor } from './room-for';
import { stackHeight } from './stacks';

/** One walks over what is lower, in tiles, and puts things on it. */
const FLAT = 0.1;

/**
 * Where a thing stands that is put on a tile: on what takes up the tile, or on the floor. Furniture, whose size is known,
 * stands beside walls and other furniture and not in them.
 */
export function putDown(client: Client, stage: FlatStage, record: ItemDocument, { x, y }: Tile): Vector {
  const others = [...client.things.all].filter(
    (one): one is FlatThing => one instanceof FlatThing && one.dbObject.objectId !== record.objectId,
  );
  const z = stackHeight(
    { x, y },
    others.map(({ footprint }) => footprint),
  );
  const own = stage.isometric ? undefined : floorOf(record as FlatRecord, { x, y });
  if (!own) return { x, y, z };
  const furniture = others.flatMap(({ record: other, placeNow }) =>
    lies(other) ? [] : (floorOf(other, placeNow) ?? []),
  );
  if (furniture.some((other) => isWithin(own, other))) return { x, y, z };
  const walls = wallsOf(client.room).map((wall) => ({
    x: wall.x,
    y: wall.y,
    width: wall.width ?? wall.w ?? 1,
    height: wall.height ?? wall.h ?? 1,
  }));
  // Where all is full it stands in other furniture, but not in the wall as well.
  const way = (!lies(record) && aside(own, [...walls, ...furniture])) || aside(own, walls) || { x: 0, y: 0 };
  return { x: x + way.x, y: y + way.y, z: way.x || way.y ? 0 : z };
}

const lies = ({ dimension }: Pick<ItemDocument, 'dimension'>) => (dimension?.z ?? 1) < FLAT;

/** What a piece of furniture takes up of the floor. Things stand on the middle of their tile. */
function floorOf(record: FlatRecord, { x, y }: Tile): Floor | undefined {
  const { width, depth: height } = sideViewOf(record)?.foot ?? {};
  if (!width || !height) return undefined;
  return { x: x + 0.5 - width / 2, y: y + 0.5 - height / 2, width, height };
}

const isWithin = (one: Floor, other: Floor) =>
  one.x >= other.x &&
  one.y >= other.y &&
  one.x + one.width <= other.x + other.width &&
  one.y + one.height <= other.y + other.height;
