import { documents } from '../../../catalogue';
import { newId } from '../../../model/ids';
import { DEFAULT_WORLD } from '../../../model/platform';
import { tourRoom, type PanoramaSpace, type RoomRecord } from '../../../model/room';
import type { SocialEntry } from '../../../model/social';
import type { UserRecord } from '../../../model/user';
import { roomAddress } from '../../services/address';
import type { Page } from '../../services/page';

type Backend = Pick<Page['backend'], 'records'>;

interface Words {
  name: string;
  description: string;
}

function posterOf({ uid, full_name = '', profile_picture = '' }: UserRecord): SocialEntry['user'] {
  return { uid, name: full_name, photo: profile_picture, company: false };
}

const unseen = { views: 0, likes: 0, comments: [] } satisfies Partial<SocialEntry>;

/**
 * Founds the room of a tour under an id, or the next one that is free. `again`: an earlier attempt has founded it, but
 * nobody has seen it yet.
 */
export async function foundTour(
  { records }: Backend,
  user: UserRecord,
  { name, description }: Words,
  spaces: PanoramaSpace[],
  { id, again }: { id: string; again: boolean },
): Promise<RoomRecord> {
  const room = { ...tourRoom(name, description, user.uid, spaces), id };
  if (!again) return records.addAt(documents.rooms(), Number(id), (time) => ({ ...room, id: String(time) }));
  await records.put(documents.rooms().at(id), room);
  return room;
}

/** Puts a tour on the feed, once, however often it is tried. */
export async function showTour(
  { records }: Backend,
  user: UserRecord,
  { id, roomName = '', backgroundPhoto = [] }: RoomRecord,
): Promise<SocialEntry> {
  const card: SocialEntry = {
    user: posterOf(user),
    id,
    photo: backgroundPhoto[0]?.pmed ?? '',
    name: roomName,
    description: '',
    ...unseen,
    link: roomAddress(DEFAULT_WORLD, id),
    kind: '360tour',
  };
  return (await records.edit(documents.socialEntries().at(id), (present) => present ?? card)) ?? card;
}

export function showLink(
  { records }: Backend,
  user: UserRecord,
  { name, description, link, photo }: Words & { link: string; photo: string },
): Promise<SocialEntry> {
  return records.addAt(documents.socialEntries(), Number(newId()), (time) => ({
    user: posterOf(user),
    id: String(time),
    ...{ photo, name, description },
    ...unseen,
    owner: user.uid,
    link,
    kind: 'link',
  }));
}
