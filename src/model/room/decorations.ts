import type { ItemDocument } from '../item';
import type { Decoration } from './grids';

type DecorationOnly =
  | 'sizeDistortion'
  | 'animate'
  | 'cellIndex'
  | 'collisionData'
  | 'effectAreaX'
  | 'effectAreaY'
  | 'effectAreaW'
  | 'effectAreaH'
  | 'effectMute';

/** What stands in a flat room: an item, or a decoration of the room's own record read as one. */
export type FlatRecord = Omit<ItemDocument, 'orientation'> &
  Pick<Decoration, DecorationOnly> & { orientation?: number | string };

/** A decoration as a thing. It belongs to the room: nobody takes it along. */
export function asItem(decoration: Decoration): FlatRecord {
  const { dimensions: _, ...fields } = decoration;
  return { ...fields, static: true };
}
