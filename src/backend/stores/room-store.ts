import { newId } from '../../model/ids';
import { settle } from '../../model/origin';
import { storedRoom, type DeliveredRoom, type RoomRecord } from '../../model/room';
import { documents } from '../../catalogue';
import type { RecordStore } from './record-store';

const placeOf = (id: string) => documents.rooms().at(id);

/**
 * Everything that writes rooms. Several screens hold the same room, and several people edit it: a save writes only
 * what was changed here, and brings what others changed into the room object that the page already shares. Copies made
 * with `{ ...room }` are saved alike.
 */
export class RoomStore {
  constructor(private readonly records: RecordStore) {}

  async load(id: string): Promise<DeliveredRoom | undefined> {
    const room = await this.records.read(placeOf(id));
    if (room) room.id ??= id;
    return room;
  }

  /** Stores whatever changed in the room object since it was loaded or saved. A room without an id is a new one. */
  async save(room: Partial<DeliveredRoom>): Promise<void> {
    room.localTalks ??= [];
    room.transparencies ??= [];
    room.collisions ??= [];
    room.id ||= newId();
    const complete = room as DeliveredRoom;
    this.expect(await this.records.save<RoomRecord>(placeOf(room.id), complete, storedRoom), complete);
  }

  /** Sets fields and stores these alone: what else was changed in memory stays there, as a preview. */
  async change(room: DeliveredRoom, changes: Partial<RoomRecord>): Promise<void> {
    this.expect(await this.records.change<RoomRecord>(placeOf(room.id), changes, room, storedRoom), room);
  }

  /** Takes in what somebody else stores, or nobody at all: a later save from this page leaves it alone. */
  take(room: DeliveredRoom, fields: Partial<RoomRecord>): void {
    Object.assign(room, fields);
    settle(room, storedRoom(fields));
  }

  private expect(isStored: boolean, { id }: RoomRecord): void {
    if (!isStored) throw new Error(`Room ${id} has been removed.`);
  }
}
