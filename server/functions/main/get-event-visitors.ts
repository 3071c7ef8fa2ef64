import { documents, realtimePaths } from '../../../src/catalogue';
import type { EventOnAppBean } from '../../../src/model/agenda';
import { isGuest } from '../../../src/model/ids';
import type { PresenceEntry, RoomLog } from '../../../src/model/reports';
import type { Json, Platform } from '../../contracts';
import { LookedUp } from '../../door/looked-up';
import { Attempts } from '../../fairness/attempts';
import { turnOf } from '../../fairness/turns';
import { editsRoomAt } from '../../rules/documents/roles';
import { isOpen } from '../../rules/presence';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { stayOf } from '../stays';

/** A room's log may be long. */
const asking = new Attempts(30, 60_000);
/** Rooms of one event, with those of its activities. */
const ROOMS = 20;
const PEOPLE = 2000;
/** Companies write their agendas: what stands there as a room may be anything. */
const NAMES_ROOM = /^[^./#$[\]\p{Cc}]+$/u;

type Hours = Pick<EventOnAppBean, 'start' | 'end'>;

/**
 * Who was in an event's rooms while it was on. Who was where when is not everybody's business: of each room it is told
 * to those who were there as well, and to those who run it.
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
    limit: ROOMS,
  });
  const places = [planned, ...([...activities.values()] as unknown as EventOnAppBean[])]
    .flatMap((one) => (one.rooms ?? []).map(({ id }) => ({ room: String(id), hours: one })))
    .filter(({ room }) => NAMES_ROOM.test(room))
    .slice(0, ROOMS);
  const there = new LookedUp(platform.documents, platform.realtime);
  const runs = (room: string) => there.judge(() => editsRoomAt(there.asking(caller), room));
  const came = new Set<string>();
  for (const { room, hours } of places) {
    // Years of a room take a while to read: others have their turn between two of them.
    await turnOf(caller.uid);
    if ((await wasThere(platform, caller.uid, room, hours)) || (await runs(room)))
      for (const uid of await visitorsOf(platform, room, hours)) came.add(uid);
  }
  // Those with a name first.
  return [...came].sort((one, other) => +isGuest(one) - +isGuest(other)).slice(0, PEOPLE);
});

async function wasThere({ realtime }: Platform, uid: string, room: string, hours: Hours): Promise<boolean> {
  const stays = (await realtime.get(`${realtimePaths.roomLog(room).path}/${uid}`)) as RoomLog[string] | null;
  const pages = await realtime.get(`${realtimePaths.attendance(room).path}/${uid}`);
  return cameIn(stays, hours) || isHere(uid, pages, room, hours);
}

async function visitorsOf({ realtime }: Platform, room: string, hours: Hours): Promise<string[]> {
  const log = ((await realtime.get(realtimePaths.roomLog(room).path)) ?? {}) as unknown as RoomLog;
  const present = (await realtime.get(realtimePaths.attendance(room).path)) as Record<string, Json> | null;
  const gone = Object.keys(log).filter((uid) => cameIn(log[uid]!, hours));
  const here = Object.entries(present ?? {}).filter(([uid, pages]) => isHere(uid, pages, room, hours));
  return [...gone, ...here.map(([uid]) => uid)];
}

const cameIn = (stays: Record<string, PresenceEntry> | null, { start, end }: Hours): boolean =>
  Object.values(stays ?? {}).some(
    ({ logoff, duration }) => logoff >= start && logoff - duration * 60_000 <= end,
  );

/** Nothing is in the log yet of whoever has not left. */
function isHere(uid: string, pages: Json, room: string, { start, end }: Hours): boolean {
  const now = Date.now();
  return isOpen(pages) && now >= start && (stayOf(uid, room)?.entered ?? now) <= end;
}
