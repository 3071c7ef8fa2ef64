import type { ItemDocument } from '../../model/item';
import type { RoomRecord } from '../../model/room';
import type { StoredPoint } from '../../model/spacial';
import type { UserRecord } from '../../model/user';

type Spot = Required<Pick<ItemDocument, 'position' | 'space'>>;

/** Whoever is so far to the right of where people come in has not been placed in the room yet. */
const OUT_OF_PLACE = 500;

/** Where a thing lands that a user puts down: where the user stands, in panoramas in the middle of their picture. */
export function dropSpot(
  { backgroundPhoto, defaultPlace }: Pick<RoomRecord, 'backgroundPhoto' | 'defaultPlace'>,
  { position, space }: Pick<UserRecord, 'position' | 'space'>,
): Spot {
  const { x = 0, y = 0, z = 0 } = (position ?? {}) as Partial<StoredPoint>;
  if (backgroundPhoto?.length) {
    const at = backgroundPhoto.findLastIndex(
      (picture) =>
        Math.abs(x - (picture.x ?? 0)) < (picture.ra ?? 0) &&
        Math.abs(y - (picture.y ?? 0)) < (picture.ra ?? 0),
    );
    const picture = backgroundPhoto[at];
    if (picture) return { position: { x: picture.x ?? 0, y: picture.y ?? 0, z: 0 }, space: at };
  } else if (defaultPlace && (!x || x - (defaultPlace.x ?? 0) > OUT_OF_PLACE))
    return { position: { x: defaultPlace.x ?? 0, y: defaultPlace.y ?? 0, z: 0 }, space: space ?? '' };
  return { position: { x, y, z }, space: space ?? '' };
}
