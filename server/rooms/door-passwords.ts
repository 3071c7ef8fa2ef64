import { Attempts } from '../accounts/attempts';
import type { Fields, Platform } from '../contracts';
import { doorPasswordsOf } from '../rules/documents/door-passwords';
import { isSameSecret } from '../same-secret';

/** Wrong passwords that a machine may try at a door before it has to wait. */
const tries = new Attempts(10, 5 * 60_000);

export interface Knock {
  room: string;
  /** The door's item. */
  item: string;
  password: string;
}

export type DoorAnswer = 'open' | 'wrong' | 'wait';

/** Whether a password opens a door. Pages don't know it: they get things without their passwords. */
export async function knock(
  { documents }: Pick<Platform, 'documents'>,
  machine: string,
  { room, item, password }: Knock,
): Promise<DoorAnswer> {
  const key = `${machine} ${room}/${item}`;
  if (tries.tooMany(key)) return 'wait';
  // Counted before the door is read, so that many tries at once don't slip past.
  tries.count(key);
  const thing =
    (await documents.get(`roomObjects/${room}/itens/${item}`)) ?? (await fixture(documents, room, item));
  if (!thing || !doorPasswordsOf(thing).some((right) => isSameSecret(password, right))) return 'wrong';
  tries.clear(key);
  return 'open';
}

/** Older things stand in the room's own record. */
async function fixture(
  documents: Platform['documents'],
  room: string,
  item: string,
): Promise<Fields | undefined> {
  const things = (await documents.get(`rooms/${room}`))?.roomObjects;
  return Array.isArray(things)
    ? (things as Fields[]).find((thing) => String(thing?.objectId ?? thing?.id) === item)
    : undefined;
}
