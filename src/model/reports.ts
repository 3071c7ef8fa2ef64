/** One stay in a room: when it ended, and its minutes. */
export interface PresenceEntry {
  logoff: number;
  duration: number;
}

/** A user's stays that ended on one day. */
export interface PresenceDay {
  /** The day's label. */
  date: string;
  duration: number;
  logAmount: number;
  logs: PresenceEntry[];
}

/** By user id, then by the day's local midnight in milliseconds. */
export type DailyPresence = Record<string, Record<string, PresenceDay>>;

/** How a room was used on one day. */
export interface RoomReport {
  average: number;
  minimum: number;
  maximum: number;
  relogs: number;
  users: number;
}

/** An entry of a user's gallery. */
export interface Photo {
  url: string;
  date: number;
  comments?: unknown[];
  likes?: unknown[];
}

/** A user's picture on an event's photo wall. */
export interface WallImage {
  uid: string;
  url?: string;
  likes?: Record<string, true>;
  [field: string]: unknown;
}
