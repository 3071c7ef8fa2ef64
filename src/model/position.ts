import type { SpaceId } from './same-space';

/** What the status emoji's place tells when the host writes it. */
export const PRESENCE = { present: 0, away: 15, muted: 21, probed: -1 } as const;

/** The document `userPosition/{room}/position/{uid}`: where a user stands, and who can see them. */
export interface PositionDocument {
  uid: string;
  x: number;
  y: number;
  /** Absent until the first position report. */
  z?: number;
  /** Speech zone or local conversation; empty for none, 0 until the first report. */
  s?: string | number;
  /** The space the user is in. */
  sp?: SpaceId;
  /** The spaces from which the user is visible. Watchers select documents whose list holds their own space. */
  spa?: SpaceId[];
  /** Only on forced reports and on entry. */
  f?: true;
  /** Time of the last write in milliseconds; ten times that on entry. */
  t?: number;
  /** Orientation. */
  o?: number;
  /** Object ids of the items the user has active; an empty list on entry. */
  it?: Record<string, true> | never[];
  /** Status emoji, or one of `PRESENCE`. */
  a?: number;
  /** Presence channel: users of one space beyond the room's capacity are put into the next one. */
  ch?: number;
  /** The object the user has just clicked. */
  ck?: string;
}

/** When a place was reported, in the sender's milliseconds; undefined when that isn't told. */
export const sentAt = ({ t }: Pick<PositionDocument, 't'>): number | undefined =>
  t && t < 1e13 ? t : undefined;

/** When it was written, on entry too: then the time is ten times as large. */
export const writtenAt = (place: Pick<PositionDocument, 't'>): number => sentAt(place) ?? (place.t ?? 0) / 10;

/** What the position worker is asked: the people of a channel who can be seen from a space. */
export interface PositionRequest {
  type: 'monitorPosition';
  room: { id: string };
  uid: string;
  space?: SpaceId;
  channel?: number;
}

export type PositionReply =
  | (PositionDocument & { type: 'added' | 'modified' | 'removed' })
  /** Everybody has been reported who is there now: whoever is not listed is no longer in sight. */
  | { type: 'complete'; uids: string[] };
