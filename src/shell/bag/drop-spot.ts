import type { ItemDocument } from '../../model/item';
import { pictureIn, type RoomRecord } from '../../model/room';
import type { StoredPoint } from '../../model/spacial';
import type { UserRecord } from '../../model/user';

type Spot = Required<Pick<ItemDocument, 'position' | 'space'>>;

/** Whoever is so far to the right of where people come in has not been placed in the room yet. */
const OUT_OF_PLACE = 500;

/** Where a thing lands that a user puts down: where the user stands, in panoramas in the picture that they see. */
export function dropSpot(
  { backgroundPhoto, defaultPlace }: Pick<RoomRecord, 'backgroundPhoto' | 'defaultPlace'>,
  { position, space }: Pick<UserRecord, 'position' | 'space'>,
): Spot {
  const { x = 0, y = 0, z = 0 } = (position ?? {}) as Partial<StoredPoint>;
  // Every picture surrounds the user, wherever its record says that it lies: in another one the thing would be gone.
  const picture = pictureIn({ backgroundPhoto }, space);
  if (picture) return { position: { x, y, z }, space: picture.id };
  const isPlaced = position?.x !== undefined && x - (defaultPlace?.x ?? 0) <= OUT_OF_PLACE;
  if (defaultPlace && !isPlaced)
    return { position: { x: defaultPlace.x ?? 0, y: defaultPlace.y ?? 0, z: 0 }, space: space ?? '' };
  return { position: { x, y, z }, space: space ?? '' };
}
