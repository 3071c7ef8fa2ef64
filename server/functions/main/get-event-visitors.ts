import { documents, realtimePaths } from '../../../src/catalogue';
import type { EventOnAppBean } from '../../../src/model/agenda';
import { isGuest } from '../../../src/model/ids';
import type { PresenceEntry, RoomLog } from '../../../src/model/reports';
import type { Json, Platform } from '../../contracts';
import { hoursInside, type Hours as Inside } from '../../attendance/doors';
import { knownSince, staysIn } from '../../attendance/stays';
import { LookedUp } from '../../door/looked-up';
import { Attempts } from '../../fairness/attempts';
import { turnOf } from '../../fairness/turns';
import { editsRoomAt } from '../../rules/documents/roles';
import { isOpen } from '../../rules/presence';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** A room's log may be long. */
const asking = new Attempts(30, 60_000);
/** Of one event: what it consists of, and the rooms in which it takes place. */
const [ACTIVITIES, ROOMS] = [500, 20];
const PEOPLE = 5000;
/** Companies write their agendas: what stands there as a room may be anything. */
const NAMES_ROOM = /^[^./#$[\]\p{Cc}]+$/u;

type Hours = Pick<EventOnAppBean, 'start' | 'end'>;

/**
 * Who was in an event's rooms while it was on. Who was where when is not everybody's business: of each room it is told
 * to those who were there as well, and to those who run it. Who waited before a locked door was not there.
 */
defineFunction('getEventVisitors', async ({ event }, { platform, read, signedIn }) => {
  const caller = signedIn('guests too');
  if (asking.tooMany(caller.uid)) throw new HttpFault(429, 'That is a lot at once. Wait a minute.');
  asking.count(caller.uid);
  const agenda = documents.agenda();
  const planned = await read(agenda.at(event));
  if (!planned) throw new HttpFault(404, 'There is no such event.');
  const activities = await platform.documents.query(agenda.path, {
    where: [['father', '==', event]],
    limit: ACTIVITIES,
  });
  const places = new Map<string, Hours[]>();
  const parts = [planned, ...([...activities.values()] as unknown as EventOnAppBean[])];
  // Older ones may not say when they take place.
  for (const one of parts.filter(({ start, end }) => start <= end))
    for (const { id } of one.rooms ?? []) places.set(String(id), [...(places.get(String(id)) ?? []), one]);
  const there = new LookedUp(platform.documents, platform.realtime);
  const runs = (room: string) => there.judge(() => editsRoomAt(there.asking(caller), room));
  const came = new Set<string>();
  const insideNow: InsideNow = async (uid, room) => {
    // A hall may be full: others have their turn between two of them.
    await turnOf(caller.uid);
    const now = Date.now();
    const time = { from: knownSince(staysIn(platform).of(uid, room), now), until: now };
    return there.judge(() => hoursInside(there.asking({ uid, guest: isGuest(uid) }), room, time));
  };
  for (const [room, hours] of [...places].filter(([room]) => NAMES_ROOM.test(room)).slice(0, ROOMS)) {
    // Years of a room take a while to read: others have their turn between two of them.
    await turnOf(caller.uid);
    const shared = await hoursThere(platform, caller.uid, room, hours, insideNow);
    const told = shared.length < hours.length && (await runs(room)) ? hours : shared;
    if (told.length) for (const uid of await visitorsOf(platform, room, told, insideNow)) came.add(uid);
  }
  // Those with a name first.
  return [...came].sort((one, other) => +isGuest(one) - +isGuest(other)).slice(0, PEOPLE);
});

/** Since when somebody who has a page open there is in the room: not as long as they wait before its locked door. */
type InsideNow = (uid: string, room: string) => Promise<Inside>;

/** Those of the hours in which somebody was in the room. */
async function hoursThere(
  platform: Platform,
  uid: string,
  room: string,
  hours: readonly Hours[],
  insideNow: InsideNow,
) {
  const { realtime } = platform;
  const stays = (await realtime.get(`${realtimePaths.roomLog(room).path}/${uid}`)) as RoomLog[string] | null;
  const pages = await realtime.get(`${realtimePaths.attendance(room).path}/${uid}`);
  // Who says that they were there, and was seen by nobody, isn't told who else was.
  const seen = Object.fromEntries(Object.entries(stays ?? {}).filter(([, { unseen }]) => !unseen));
  const present = isOpen(pages) && (await insideNow(uid, room));
  return hours.filter((one) => cameIn(seen, one) || (present && overlaps(present, one)));
}

const overlaps = ({ from, until }: Inside, { start, end }: Hours): boolean =>
  from <= until && until >= start && from <= end;

async function visitorsOf(
  { realtime }: Platform,
  room: string,
  hours: readonly Hours[],
  insideNow: InsideNow,
): Promise<string[]> {
  const log = ((await realtime.get(realtimePaths.roomLog(room).path)) ?? {}) as unknown as RoomLog;
  const present = (await realtime.get(realtimePaths.attendance(room).path)) as Record<string, Json> | null;
  // Most of a room's log is about other days.
  const all = {
    start: Math.min(...hours.map(({ start }) => start)),
    end: Math.max(...hours.map(({ end }) => end)),
  };
  const gone = Object.keys(log).filter(
    (uid) => cameIn(log[uid]!, all) && hours.some((one) => cameIn(log[uid]!, one)),
  );
  // Nothing is in the log yet of whoever has just come.
  const here: string[] = [];
  for (const [uid, pages] of Object.entries(present ?? {})) {
    if (!isOpen(pages)) continue;
    const inside = await insideNow(uid, room);
    if (hours.some((one) => overlaps(inside, one))) here.push(uid);
  }
  return [...gone, ...here];
}

const cameIn = (stays: Record<string, PresenceEntry> | null, { start, end }: Hours): boolean =>
  Object.values(stays ?? {}).some(({ logoff, duration, inside }) =>
    overlaps(inside ?? { from: logoff - duration * 60_000, until: logoff }, { start, end }),
  );
