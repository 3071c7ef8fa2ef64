import { documents } from '../../../catalogue';
import { DEFAULT_WORLD } from '../../../model/platform';
import type { RoomRecord } from '../../../model/room';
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
 * Founds a room under an id, or the next one that is free. `again`: an earlier attempt has founded it, but nobody has
 * seen it yet.
 */
export async function foundRoom(
  { records }: Backend,
  record: RoomRecord,
  { id, again }: { id: string; again: boolean },
): Promise<RoomRecord> {
  const room = { ...record, id };
  if (!again)
    return records.addAt(
      documents.rooms(),
      Number(id),
      (time) => ({ ...room, id: String(time) }),
      (present) => (present.user === room.user ? { ...room, id: present.id } : undefined),
    );
  await records.put(documents.rooms().at(id), room);
  return room;
}

/** Puts a room on the feed, once, however often it is tried. */
export async function showRoom(
  { records }: Backend,
  user: UserRecord,
  { id, roomName = '', backgroundPhoto, background3d }: RoomRecord,
): Promise<SocialEntry> {
  const first = backgroundPhoto?.[0];
  const photo = first?.pmed ?? background3d?.[0]?.img ?? '';
  const card: SocialEntry = {
    user: posterOf(user),
    id,
    photo,
    ...(first?.psma && { small: { of: photo, src: first.psma } }),
    name: roomName,
    description: '',
    ...unseen,
    link: roomAddress(DEFAULT_WORLD, id),
    kind: '360tour',
  };
  return (await records.edit(documents.socialEntries().at(id), (present) => present ?? card)) ?? card;
}

/** Puts a link on the feed. `id` stays the same until that is known to be done. */
export function showLink(
  { records }: Backend,
  user: UserRecord,
  { name, description, link, photo }: Words & { link: string; photo: string },
  id: string,
): Promise<SocialEntry> {
  const words = { photo, name, description, link };
  return records.addAt(
    documents.socialEntries(),
    Number(id),
    (time) => ({
      ...{ user: posterOf(user), id: String(time), ...words, ...unseen },
      owner: user.uid,
      kind: 'link',
    }),
    (present) => (present.owner === user.uid ? { ...present, ...words } : undefined),
  );
}
