import type { Backend } from '../connect';
import { FeedStore } from './feed-store';
import { ItemStore } from './item-store';
import { RecordStore } from './record-store';
import { RoomStore } from './room-store';

export { UnknownCopy } from './record-store';
export type { ItemChange } from './item-store';
export type { Selection } from './selection';
export type { FeedStore, ItemStore, RecordStore, RoomStore };

/** Everything through which pages read, watch and write what the backend holds. */
export interface Stores {
  /** Any record of the catalogue. */
  records: RecordStore;
  items: ItemStore;
  rooms: RoomStore;
  /** Chats, notices, signals. */
  feeds: FeedStore;
}

export function openStores(backend: Backend): Stores {
  const records = new RecordStore(backend);
  return {
    records,
    items: new ItemStore(backend, records),
    rooms: new RoomStore(records),
    feeds: new FeedStore(backend),
  };
}
