import type { Fields, Json } from '../contracts';

export interface SeedAccount {
  uid: string;
  email: string;
  name: string;
  /** One line for the list that `npm start` prints, such as "administers the default world". */
  note?: string;
}

/** The world that a new data folder starts with. */
export interface Seed {
  accounts: SeedAccount[];
  /** By document path, such as `rooms/1644803653158`. */
  documents: Map<string, Fields>;
  /** By realtime path. */
  realtime: Map<string, Json>;
}
