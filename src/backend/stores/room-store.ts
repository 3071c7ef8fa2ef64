import { newId } from '../../model/ids';
import { merge, sameValue } from '../../model/merge';
import { namesMovedIn } from '../../model/past';
import { originOf, settle } from '../../model/origin';
import { storedRoom, takeBack, type DeliveredRoom, type RoomEdit, type RoomRecord } from '../../model/room';
import { documents, ofToday } from '../../catalogue';
import type { RecordStore } from './record-store';

const placeOf = (id: string) => documents.rooms().at(id);

type Fields = Partial<RoomRecord>;

/** Milliseconds after an own save in which the store may still tell of the state before it. */
const SETTLES = 250;

/**
 * Everything that writes rooms. Several screens hold the same room, and several people edit it: a save writes only
 * what was changed here, and brings what others changed into the room object that the page already shares. Copies made
 * with `{ ...room }` are saved alike.
 */
export class RoomStore {
  private writing = 0;
  private wrote = -Infinity;
  private lastEdit: Promise<unknown> = Promise.resolve();

  constructor(private readonly records: RecordStore) {}

  async load(id: string): Promise<DeliveredRoom | undefined> {
    const room = await this.records.read(placeOf(id));
    if (room) room.id ??= id;
    return room;
  }

  /** Stores whatever changed in the room object since it was loaded or saved. A room without an id is a new one. */
  async save(room: Partial<DeliveredRoom>): Promise<void> {
    if (!originOf(room)) {
      room.localTalks ??= [];
      room.transparencies ??= [];
      room.collisions ??= [];
    }
    room.id ||= newId();
    const complete = room as DeliveredRoom;
    const saved = this.write(() => this.records.save<RoomRecord>(placeOf(complete.id), complete, storedRoom));
    this.expect(await saved, complete);
  }

  /** Sets fields and stores these alone: what else was changed in memory stays there, as a preview. */
  async change(room: DeliveredRoom, changes: Partial<RoomRecord>): Promise<void> {
    const changed = this.write(() =>
      this.records.change<RoomRecord>(placeOf(room.id), changes, room, storedRoom),
    );
    this.expect(await changed, room);
  }

  /**
   * Changes the room as it is stored at that moment, whatever this page knows of it. `next` gives the fields that are
   * others now, or undefined where there is nothing to do. Edits follow each other as they were made.
   */
  edit(room: DeliveredRoom, next: (stored: RoomRecord) => Fields | undefined): Promise<RoomEdit | undefined> {
    const step = this.lastEdit.then(() => this.write(() => this.step(room, next)));
    this.lastEdit = step.catch(() => undefined);
    return step;
  }

  /** Takes one edit back. What others have changed since stays. */
  undo(room: DeliveredRoom, edit: RoomEdit): Promise<RoomEdit | undefined> {
    return this.edit(room, (stored) => takeBack(edit, stored));
  }

  /**
   * Brings what anybody stores into the room object that the page shares, and tells which fields are others now, or
   * that there is no such room any more. Gives the way to stop.
   */
  follow(
    id: string,
    present: () => DeliveredRoom,
    told: (fields: Fields) => void,
    gone?: () => void,
  ): () => void {
    let seen: Fields = originOf(present())?.fields() ?? storedRoom(present());
    let latest: RoomRecord | undefined;
    const take = (stored: RoomRecord) => {
      if (latest !== stored) return;
      // News from before an own save would take it back on this page.
      if (this.writing || performance.now() - this.wrote < SETTLES) {
        setTimeout(() => take(stored), SETTLES);
        return;
      }
      const room = present();
      const known: Fields = originOf(room)?.fields() ?? {};
      const news = differing(known, stored);
      const merged = (name: keyof RoomRecord) => merge<unknown>(known[name], room[name], news[name]);
      Object.assign(room, Object.fromEntries(keysOf(news).map((name) => [name, merged(name)])));
      settle(room, news);
      const changes = differing(seen, stored);
      seen = stored;
      if (keysOf(changes).length) told(changes);
    };
    const end = this.records.watchStored(placeOf(id), (stored) => {
      latest = stored;
      if (stored) take(stored);
      else gone?.();
    });
    return () => {
      latest = undefined;
      end();
    };
  }

  /** Takes in what somebody else stores, or nobody at all: a later save from this page leaves it alone. */
  take(room: DeliveredRoom, fields: Partial<RoomRecord>): void {
    Object.assign(room, fields);
    settle(room, storedRoom(fields));
  }

  private async step(
    room: DeliveredRoom,
    next: (stored: RoomRecord) => Fields | undefined,
  ): Promise<RoomEdit | undefined> {
    let edit: RoomEdit | undefined;
    const held = await this.records.edit(placeOf(room.id), (fresh) => {
      const fields = fresh && next(fresh);
      const changed = fields && { ...fresh, ...storedRoom(fields) };
      edit = changed && editOf(fresh, ofToday(placeOf(room.id).path, changed), keysOf(fields));
      return changed;
    });
    if (!held || !edit) return undefined;
    this.take(room, edit.after);
    return edit;
  }

  private async write<T>(work: () => Promise<T>): Promise<T> {
    this.writing += 1;
    try {
      return await work();
    } finally {
      this.writing -= 1;
      this.wrote = performance.now();
    }
  }

  private expect(isStored: boolean, { id }: RoomRecord): void {
    if (!isStored) throw new Error(`Room ${id} has been removed.`);
  }
}

/** What is read from the fields that were changed, as pictures are from older backgrounds, comes and goes with them. */
function editOf(before: RoomRecord, after: RoomRecord, changed: (keyof RoomRecord)[]): RoomEdit {
  const names = [...new Set([...changed, ...(namesMovedIn(after) as typeof changed)])];
  const of = (room: Fields): Fields => Object.fromEntries(names.map((name) => [name, room[name]]));
  return { before: of(before), after: of(after) };
}

const keysOf = (fields: Fields) => Object.keys(fields) as (keyof RoomRecord)[];

/** The fields of `after` that are others than before; undefined for those that are gone. */
const differing = (before: Fields, after: Fields): Fields =>
  Object.fromEntries(
    [...new Set([...keysOf(before), ...keysOf(after)])]
      .filter((name) => !sameValue(before[name], after[name]))
      .map((name) => [name, after[name]]),
  );
