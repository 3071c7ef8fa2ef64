import { documents as places, realtimePaths } from '../../src/catalogue';
import { isGuest } from '../../src/model/ids';
import type { PresenceEntry } from '../../src/model/reports';
import type { RoomRecord } from '../../src/model/room/record';
import type { Json, Platform } from '../contracts';
import { LookedUp } from '../door/looked-up';
import { countedTo, Full } from '../fairness/quota';
import { turnOf } from '../fairness/turns';
import { pushKey } from '../realtime/push-keys';
import { isOpen } from '../rules/presence';
import { hoursInside } from './doors';
import { repeat } from './repeat';
import { AWAY, hasEnded, staysIn, type Stay } from './stays';

type Stores = Pick<Platform, 'documents' | 'realtime'>;

const MINUTE = 60_000;

/**
 * Lets the log of who was in a room follow those who are really there, until the returned function is called: a page that
 * dies says nothing, and neither does this server when it ends.
 */
export function keepRoomLogs(platform: Stores): () => void {
  const timer = repeat(MINUTE, () => logPresent(platform), 'Who is in the rooms was not noted:');
  return () => clearInterval(timer);
}

export async function logPresent(platform: Stores, now = Date.now()): Promise<void> {
  const rooms = ((await platform.realtime.get('attendance')) ?? {}) as Record<string, Record<string, Json>>;
  for (const [room, people] of Object.entries(rooms)) {
    const present = Object.keys(people).filter((uid) => isOpen(people[uid]));
    const record = present.length && (await platform.documents.get(places.rooms().at(room).path));
    if (!record) continue;
    for (const uid of present) staysIn(platform).see(uid, room, now);
    // Who sits at a table is in the room around it.
    if ((record as Partial<RoomRecord>).noWalk) continue;
    const there = new LookedUp(platform.documents, platform.realtime);
    for (const uid of present) {
      await turnOf(logPresent);
      await countedTo({ uid, guest: isGuest(uid) }, () =>
        notePresent(platform, { uid, room, there }, now),
      ).catch((error: unknown) => {
        // Who keeps as much as they may has no log either. The others have.
        if (!(error instanceof Full)) throw error;
      });
    }
  }
}

async function notePresent(platform: Stores, whose: Whose, now: number): Promise<void> {
  const stay = await stayNow(platform, { ...whose, now });
  Object.assign(stay, { seen: true, last: now });
  await logStay(platform, { ...whose, stay, until: now });
}

interface Whose {
  uid: string;
  room: string;
  there: LookedUp;
}

/**
 * Somebody's stay as the server has seen it. After a restart it goes on where the log ends; what `began` says counts only
 * when the server cannot know.
 */
export async function stayNow(
  platform: Stores,
  { uid, room, there, now, began = now }: Whose & { now: number; began?: number },
): Promise<Stay> {
  const stays = staysIn(platform);
  const known = stays.of(uid, room);
  // They have asked for the room's record once, and nobody has seen them there since: perhaps they come only now.
  if (known && !known.last && hasEnded(known, now)) known.heard ??= now;
  const logged = known ? undefined : await lastOf(platform, uid, room);
  const [entry, { logoff = 0, duration = 0, inside = undefined, unseen = undefined } = {}] = logged ?? [];
  const entered = logoff - duration * MINUTE;
  const goesOn = entry && now - logoff < AWAY && !inside && !unseen;
  const wasInside = goesOn && isWhole(await timeInside({ uid, room, there }, entered, now), entered, now);
  return (
    stays.of(uid, room) ??
    stays.begin(
      uid,
      room,
      wasInside
        ? { entered, entry, seen: true, last: logoff }
        : { entered: Math.min(now, Math.max(began, logoff)), heard: now },
    )
  );
}

async function lastOf({ realtime }: Stores, uid: string, room: string) {
  const stays = (await realtime.get(`${realtimePaths.roomLog(room).path}/${uid}`)) as unknown;
  return Object.entries((stays ?? {}) as Record<string, PresenceEntry>).reduce<
    [string, PresenceEntry] | undefined
  >((last, one) => (last && last[1].logoff > one[1].logoff ? last : one), undefined);
}

/** One stay has one entry in the log, which grows until the person is really gone. */
export async function logStay(
  platform: Stores,
  { uid, room, there, stay, until, itens }: Whose & { stay: Stay; until: number; itens?: Json[] },
): Promise<void> {
  const from = stay.heard ?? stay.entered;
  const inside = await timeInside({ uid, room, there }, from, until);
  stay.entry ??= pushKey();
  await platform.realtime.update(`${realtimePaths.roomLog(room).path}/${uid}/${stay.entry}`, {
    logoff: until,
    duration: Math.round((until - stay.entered) / 600) / 100,
    inside: isWhole(inside, stay.entered, until) ? null : { ...inside },
    unseen: stay.seen ? null : true,
    ...(itens?.length && { itens }),
  });
}

const timeInside = ({ uid, room, there }: Whose, from: number, until: number) =>
  there.judge(() => hoursInside(there.asking({ uid, guest: isGuest(uid) }), room, { from, until }));

const isWhole = (inside: { from: number; until: number }, from: number, until: number): boolean =>
  inside.from <= from && inside.until >= until;
