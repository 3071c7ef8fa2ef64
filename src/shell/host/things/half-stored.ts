import { tabStorage } from '../../../backend/storage';
import { documents } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import { copyOf, sameValue } from '../../../model/merge';
import { originOf } from '../../../model/origin';
import { duringVisits } from '../core/visit';

/** What was changed in a thing and is still on its way to the store: a page that is loaded anew takes nothing there. */
const KEY = 'half-stored';
interface Kept {
  uid: string;
  room: string;
  objectId: string;
  before: Partial<ItemDocument>;
  now: Partial<ItemDocument>;
}

/** Until it is stored. */
export function keepHalfStored(uid: string, room: string, thing: ItemDocument): void {
  const now = copyOf(thing);
  const stored = (originOf(thing)?.fields() ?? {}) as ItemDocument;
  const fields = (Object.keys(now) as (keyof ItemDocument)[]).filter(
    (field) => !sameValue(now[field], stored[field]),
  );
  const only = (from: ItemDocument) => Object.fromEntries(fields.map((field) => [field, from[field]]));
  const kept: Kept = { uid, room, objectId: thing.objectId!, before: only(stored), now: only(now) };
  tabStorage.setItem(KEY, JSON.stringify(kept));
}

export const forgetHalfStored = (): void => tabStorage.removeItem(KEY);

/** What others have changed since stays theirs. */
duringVisits(({ room, uid }, { backend }) => {
  const kept = JSON.parse(tabStorage.getItem(KEY) ?? 'null') as Kept | null;
  if (kept?.uid !== uid || kept.room !== room.id) return;
  const { objectId, before, now } = kept;
  backend.items
    .takeBack(documents.roomItems(room.id), { objectId }, { before: now, after: before })
    .then(forgetHalfStored)
    .catch((error: unknown) => console.warn('What was typed last was not stored.', error));
});
