import { sameValue } from './merge';

/** One stay in a room: when it ended, and its minutes. */
export interface PresenceEntry {
  logoff: number;
  duration: number;
  /** Where that is less: the time behind the room's door, which may have been locked, as far as the server knows. */
  inside?: { from: number; until: number };
  /** Nobody in the room could see them there. */
  unseen?: true;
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

/** A room's log: each user's stays under generated keys. */
export type RoomLog = Record<string, Record<string, PresenceEntry>>;

/** Day, month counted from 0, year, in local time. */
export function dayLabel(time: number): string {
  const day = new Date(time);
  return `${day.getDate()}-${day.getMonth()}-${day.getFullYear()}`;
}

/** The labels of the days from one time until before another. */
export function daysBetween(start: number, end: number): string[] {
  const labels: string[] = [];
  for (const day = new Date(start); day.getTime() < end; day.setDate(day.getDate() + 1)) {
    labels.push(dayLabel(day.getTime()));
  }
  return labels;
}

/** Each user's stays by the day on which they ended. */
export function dailyPresence(log: RoomLog): DailyPresence {
  const presence: DailyPresence = {};
  for (const [uid, stays] of Object.entries(log)) {
    const days: Record<string, PresenceDay> = (presence[uid] = {});
    for (const stay of Object.values(stays)) {
      const day = (days[new Date(stay.logoff).setHours(0, 0, 0, 0)] ??= {
        date: dayLabel(stay.logoff),
        duration: 0,
        logAmount: 0,
        logs: [],
      });
      day.duration += stay.duration;
      day.logAmount += 1;
      day.logs.push(stay);
    }
  }
  return presence;
}

/** So many characters, and days or people, are stored in one go. */
const PART = { size: 200_000, entries: 500 };

/**
 * What is another one than in an earlier report, and what it is now; null where something is gone. Years of a well-visited
 * room are a lot to write, and most days stay as they were: whoever was there before is named day by day.
 */
export function changedPresence(
  before: DailyPresence,
  after: DailyPresence,
): Record<string, DailyPresence[string] | PresenceDay | null> {
  const changed: ReturnType<typeof changedPresence> = {};
  for (const uid of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const [was = {}, is = {}] = [before[uid], after[uid]];
    if (!before[uid] && JSON.stringify(is).length < PART.size) changed[uid] = is;
    else
      for (const day of new Set([...Object.keys(was), ...Object.keys(is)]))
        if (!sameValue(was[day], is[day])) changed[`${uid}/${day}`] = is[day] ?? null;
  }
  return changed;
}

/** What has changed, some of it at a time: the store takes no more at once of a well-visited room. */
export function inParts<T>(changed: Record<string, T>): Record<string, T>[] {
  const parts: Record<string, T>[] = [];
  let size = 0;
  let count = 0;
  for (const [name, value] of Object.entries(changed)) {
    const more = JSON.stringify(value).length;
    if (!parts.length || size + more > PART.size || count === PART.entries) {
      parts.push({});
      size = count = 0;
    }
    parts.at(-1)![name] = value;
    size += more;
    count++;
  }
  return parts;
}

/** How a room was used, by day label. */
export function roomReports(log: RoomLog): Record<string, RoomReport> {
  const days = new Map<string, { users: Set<string>; durations: number[] }>();
  for (const [uid, stays] of Object.entries(log)) {
    for (const { logoff, duration } of Object.values(stays)) {
      const label = dayLabel(logoff);
      const day = days.get(label) ?? { users: new Set(), durations: [] };
      days.set(label, day);
      day.users.add(uid);
      day.durations.push(duration);
    }
  }
  return Object.fromEntries([...days].map(([label, day]) => [label, reportOf(day)]));
}

function reportOf({ users, durations }: { users: Set<string>; durations: number[] }): RoomReport {
  return {
    average: durations.reduce((sum, duration) => sum + duration, 0) / users.size,
    minimum: Math.min(...durations),
    maximum: Math.max(...durations),
    relogs: (durations.length - 1) / users.size,
    users: users.size,
  };
}
