import { triggersOf } from '../actions/resolve';
import type { ItemDocument } from '../item';
import type { Decoration } from './grids';

type DecorationOnly = 'sizeDistortion' | 'animate' | 'cellIndex' | 'collisionData';

/** What stands in a flat room: an item, or a decoration of the room's own record read as one. */
export type FlatRecord = Omit<ItemDocument, 'orientation'> &
  Pick<Decoration, DecorationOnly> & { orientation?: number | string };

/** A decoration as a thing. It belongs to the room: nobody takes it along. */
export function asItem(decoration: Decoration): FlatRecord {
  const { objectId, action: _action, link: _link, dimensions: _size, ...fields } = decoration;
  return {
    // Their pictures were drawn for their room.
    sizeDistortion: { x: 1, y: 1, z: 1 },
    ...fields,
    objectId: String(objectId ?? `${decoration.position?.x}-${decoration.position?.y}`),
    static: true,
    triggers: triggersOf(decoration),
  };
}
