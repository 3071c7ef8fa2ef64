import { setTimeout as pause } from 'node:timers/promises';
import { documents, isId, realtimePaths } from '../../src/catalogue';
import type { InHand } from '../../src/model/in-hand';
import type { Refused } from '../../src/model/refusals';
import { idText, isGuest } from '../../src/model/ids';
import type { Json, Platform } from '../contracts';
import { LookedUp } from '../door/looked-up';
import { isOpen, mayTakePart } from '../rules/presence';

/** In milliseconds: the line by which a page says that it is there may just be coming, or coming back. */
const PATIENCE = 2000;
const LOOK = 100;

type Stores = Pick<Platform, 'documents' | 'realtime'>;

/** Whether somebody has a page open in the room, where all others there see them. */
export async function isThere(
  { realtime }: Pick<Platform, 'realtime'>,
  uid: string,
  room: string,
  patience = PATIENCE,
): Promise<boolean> {
  if (!isId(room)) return false;
  const place = `${realtimePaths.attendance(room).path}/${uid}`;
  for (const end = Date.now() + patience; ; await pause(LOOK)) {
    if (isOpen(await realtime.get(place))) return true;
    if (Date.now() >= end) return false;
  }
}

/** Whether somebody's last page in the room has closed only now: nobody has cleared their place away yet. */
export async function hasJustLeft(
  { realtime }: Pick<Platform, 'realtime'>,
  uid: string,
  room: string,
): Promise<boolean> {
  if (!isId(room)) return false;
  const pages = await realtime.get(`${realtimePaths.attendance(room).path}/${uid}`);
  return pages !== null && !isOpen(pages);
}

/** The rooms in which somebody has a page open. */
export async function roomsWith({ realtime }: Pick<Platform, 'realtime'>, uid: string): Promise<string[]> {
  const rooms = (await realtime.get('attendance')) as Record<string, Record<string, Json>> | null;
  return Object.entries(rooms ?? {}).flatMap(([room, people]) => (isOpen(people[uid]) ? [room] : []));
}

/** Whether somebody else is in the room as well. */
export async function isInCompany(
  { realtime }: Pick<Platform, 'realtime'>,
  uid: string,
  room: string,
): Promise<boolean> {
  const people = (await realtime.get(realtimePaths.attendance(room).path)) as Record<string, Json> | null;
  return Object.entries(people ?? {}).some(([other, pages]) => other !== uid && isOpen(pages));
}

/**
 * Nobody reaches into a room from elsewhere, nor through a locked door: what an order there is refused for
 * (`Order.refused`).
 */
export async function awayFrom(platform: Stores, uid: string, room: string): Promise<Refused | undefined> {
  if (!(await isThere(platform, uid, room))) return 'away';
  const there = new LookedUp(platform.documents, platform.realtime);
  const caller = { uid, guest: isGuest(uid) };
  return (await there.judge(() => mayTakePart(there.asking(caller), room))) ? undefined : 'away';
}

const leftInHand = (room: string, owner: string, item: string) =>
  `${realtimePaths.leftInHand(room, owner).path}/${item}`;

/**
 * The same for whoever reaches for a thing there: nobody takes it out of another's hands while they are in the room, nor
 * what waits for an owner whose line was cut.
 */
export async function outOfReach(
  platform: Stores,
  uid: string,
  room: string,
  item: string,
): Promise<Refused | undefined> {
  const away = await awayFrom(platform, uid, room);
  if (away) return away;
  const things = (await platform.realtime.get(realtimePaths.inHand(room).path)) as Record<
    string,
    InHand
  > | null;
  const holder = things?.[item]?.uid;
  if (holder && holder !== uid && (await isThere(platform, holder, room, 0))) return 'gone';
  const thing = await platform.documents.get(documents.roomItems(room).at(item).path);
  const owner = idText(thing?.owner);
  const waits =
    isId(owner) && owner !== uid && (await platform.realtime.get(leftInHand(room, owner, item))) === false;
  return waits ? 'notYours' : undefined;
}
