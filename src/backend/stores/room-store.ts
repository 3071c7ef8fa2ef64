import { getDoc, runTransaction } from 'firebase/firestore';
import { newId } from '../../model/ids';
import { storedRoom, type DeliveredRoom, type RoomRecord } from '../../model/room';
import { documents } from '../catalogue';
import type { Backend } from '../connect';
import { documentRef } from '../references';
import { changedFields, sameValue, withChanges } from './changes';

/**
 * Everything that writes rooms. Several screens hold the same room, and several people edit it: a save writes only
 * the fields that changed here, and brings what others changed into the room object that the page already shares.
 */
export class RoomStore {
  /** What the store held when the room object last met it. */
  private readonly stored = new WeakMap<object, RoomRecord>();

  constructor(private readonly backend: Backend) {}

  async load(id: string): Promise<DeliveredRoom | undefined> {
    const room = (await getDoc(documentRef(this.backend, documents.rooms().at(id)))).data();
    return room && this.remember({ ...room, id: room.id ?? id });
  }

  /** Tells the store that the object is as the backend holds it. Gives the object back. */
  remember<T extends RoomRecord>(room: T): T {
    this.stored.set(room, structuredClone(storedRoom(room)));
    return room;
  }

  /** Stores whatever changed in the room object since it was loaded or saved. A room without an id is a new one. */
  async save(room: Partial<DeliveredRoom>): Promise<void> {
    room.localTalks ??= [];
    room.transparencies ??= [];
    room.collisions ??= [];
    room.id ||= newId();
    const complete = room as DeliveredRoom;
    await this.write(complete, changedFields(this.stored.get(room) ?? {}, storedRoom(complete)));
  }

  /** Sets fields and stores these alone: what else was changed in memory stays there, as a preview. */
  async change(room: DeliveredRoom, changes: Partial<RoomRecord>): Promise<void> {
    Object.assign(room, changes);
    await this.write(room, storedRoom(changes));
  }

  /** Takes in what somebody else stores, or nobody at all: a later save from this page leaves it alone. */
  take(room: DeliveredRoom, fields: Partial<RoomRecord>): void {
    Object.assign(room, fields);
    const stored = this.stored.get(room);
    if (stored) Object.assign(stored, structuredClone(storedRoom(fields)));
  }

  private async write(room: DeliveredRoom, changes: Partial<RoomRecord>): Promise<void> {
    const reference = documentRef(this.backend, documents.rooms().at(room.id));
    const known = this.stored.has(room);
    const held = await runTransaction(this.backend.documents, async (transaction) => {
      const fresh = (await transaction.get(reference)).data();
      if (!fresh && known) return undefined;
      const next = withChanges(fresh ?? storedRoom(room), changes);
      if (!fresh || !sameValue(fresh, next)) transaction.set(reference, next);
      return next;
    });
    if (!held) throw new Error(`Room ${room.id} has been removed.`);
    this.refresh(room, held);
  }

  /** Brings in what others changed; fields changed here and not yet stored stay as they are. */
  private refresh(room: DeliveredRoom, held: RoomRecord): void {
    const before = this.stored.get(room) ?? storedRoom(room);
    const own = changedFields(before, storedRoom(room));
    for (const [field, value] of Object.entries(changedFields(before, held))) {
      if (field in own) continue;
      if (value === undefined) delete room[field as keyof RoomRecord];
      else Object.assign(room, { [field]: structuredClone(value) });
    }
    this.stored.set(room, structuredClone(held));
  }
}
