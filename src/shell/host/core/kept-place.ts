import { tabStorage } from '../../../backend/storage';
import type { RoomRecord } from '../../../model/room';
import type { SpaceId } from '../../../model/same-space';
import type { UserRecord } from '../../../model/user';

const KEY = 'place';

interface Kept {
  position: UserRecord['position'];
  space?: SpaceId;
}

/** People begin in the room's first space; whoever reloads the page goes on where they stood. Tells whether they do. */
export function recallPlace(user: UserRecord, room: RoomRecord): boolean {
  if (room.defaultSpace !== undefined) user.space = room.defaultSpace;
  const kept = JSON.parse(tabStorage.getItem(KEY) ?? 'null') as Kept | null;
  const isBack = kept?.position?.room === room.id;
  if (isBack) Object.assign(user, kept);
  return isBack;
}

export function keepPlace(user: UserRecord | null): void {
  const { position, space } = user ?? {};
  if (position) tabStorage.setItem(KEY, JSON.stringify({ position, space } satisfies Kept));
}
