import { tabStorage } from '../../../backend/storage';
import type { ItemStore } from '../../../backend/stores';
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
  /** What was being stored just then: nobody knows whether it was. */
  sent?: Partial<ItemDocument>;
  now: Partial<ItemDocument>;
}

let sent: ItemDocument | undefined;

/** Until it is stored. `isSent`: it is on its way from now on, and what is changed later isn't. */
export function keepHalfStored(uid: string, room: string, thing: ItemDocument, isSent = false): void {
  const now = copyOf(thing);
  if (isSent || sent?.objectId !== now.objectId) sent = isSent ? now : undefined;
  const stored = (originOf(thing)?.fields() ?? {}) as ItemDocument;
  const fields = (Object.keys({ ...now, ...sent }) as (keyof ItemDocument)[]).filter(
    (field) => !sameValue(now[field], stored[field]) || (sent && !sameValue(now[field], sent[field])),
  );
  const only = (from: ItemDocument) => Object.fromEntries(fields.map((field) => [field, from[field]]));
  const kept: Kept = {
    ...{ uid, room, objectId: thing.objectId!, before: only(stored), now: only(now) },
    ...(sent && { sent: only(sent) }),
  };
  tabStorage.setItem(KEY, JSON.stringify(kept));
}

export function forgetHalfStored(): void {
  sent = undefined;
  tabStorage.removeItem(KEY);
}

/** What others have changed since stays theirs. */
duringVisits(({ room, uid }, { backend }) => {
  const kept = JSON.parse(tabStorage.getItem(KEY) ?? 'null') as Kept | null;
  if (kept?.uid !== uid || kept.room !== room.id) return;
  restore(kept, backend.items)
    .then(forgetHalfStored)
    .catch((error: unknown) => console.warn('What was typed last was not stored.', error));
});

async function restore(
  { room, objectId, before, sent, now }: Kept,
  items: Pick<ItemStore, 'takeBack'>,
): Promise<void> {
  for (const after of sent ? [before, sent] : [before])
    await items.takeBack(documents.roomItems(room), { objectId }, { before: now, after });
}
