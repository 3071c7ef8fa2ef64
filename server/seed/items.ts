import type { ActionParam, ItemAction } from '../../src/model/actions';
import { itemOf, type ItemDocument } from '../../src/model/item';
import type { Spot } from '../../src/model/place-file';
import { DEFAULT_WORLD } from '../../src/model/platform';
import type { Book } from './book';

export function action(kind: string, param: ActionParam = {}): ItemAction {
  return { kind, param };
}

/** A complete item document. */
export function item(book: Book, fields: ItemDocument): ItemDocument {
  const objectId = fields.objectId ?? book.nextId();
  return itemOf({ tokenId: objectId, quantity: 1, event: DEFAULT_WORLD, ...fields, objectId }).storedForm();
}

/** Stands in a 3D room and looks where the spot looks. */
export function standing({ x, y, z, yaw }: Spot, width: number, depth = width, height = width): ItemDocument {
  return {
    location: 'ground',
    position: { x, y, z },
    rotation: { x: 0, y: 0, z: -yaw },
    scale: { x: 1, y: 1, z: 1 },
    dimension: { x: width, y: depth, z: height },
    space: 0,
  };
}

/** A picture on a wall or frame, the spot in its middle. */
export function hanging(spot: Spot, width: number, height: number): ItemDocument {
  const item = standing(spot, width, height, 0.02);
  return { ...item, rotation: { x: Math.PI / 2, y: spot.yaw, z: 0 } };
}
