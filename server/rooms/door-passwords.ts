import { SignInGuard } from '../accounts/sign-in-guard';
import type { Fields, Platform } from '../contracts';
import { doorPasswordsOf } from '../rules/documents/door-passwords';
import { isSameSecret } from '../same-secret';

const guard = new SignInGuard();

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
  from: { uid: string; machine: string },
  { room, item, password }: Knock,
): Promise<DoorAnswer> {
  // Each door by itself: who guesses at one still gets through the others.
  const answer = await guard.check(from.uid, `${from.machine} ${room}/${item}`, async () => {
    const thing =
      (await documents.get(`roomObjects/${room}/itens/${item}`)) ?? (await fixture(documents, room, item));
    return thing && doorPasswordsOf(thing).some((right) => isSameSecret(password, right)) && 'open';
  });
  return answer || 'wrong';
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
