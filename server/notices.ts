import { realtimePaths } from '../src/catalogue';
import type { UserNotification } from '../src/model/notifications';
import { Attempts } from './fairness/attempts';
import type { Json, Platform } from './contracts';
import type { Request } from './rules/documents/types';

const MINUTE = 60_000;
/** More than anybody writes to one person, or rings all friends, in a minute. */
const toOne = new Attempts(60, MINUTE);
const toAll = new Attempts(600, MINUTE);

/** Whether somebody's next notice would reach somebody else. */
export const isHeard = (from: string, to: string): boolean =>
  !toOne.tooMany(`${from} ${to}`) && !toAll.tooMany(from);

/** Whether somebody may leave one more notice with somebody else. Counts it. */
export function mayTell(from: string, to: string): boolean {
  if (!isHeard(from, to)) return false;
  toOne.count(`${from} ${to}`);
  toAll.count(from);
  return true;
}

/** Whether a name is the person's own, as others read it. Guests have none: readers see a number there. */
export function isOwnName(name: unknown, { caller, lookUp }: Pick<Request, 'caller' | 'lookUp'>): boolean {
  if (!name || !caller || caller.guest) return true;
  return alike(name) === alike(lookUp(`users/${caller.uid}`)?.full_name);
}

const alike = (name: unknown) => (typeof name === 'string' ? name.trim().toLocaleLowerCase() : name);

/** What the platform tells somebody of somebody else's deed. What was done counts also when it isn't told. */
export async function tellPerson(
  { realtime }: Pick<Platform, 'realtime'>,
  to: string,
  notice: UserNotification,
): Promise<void> {
  if (!mayTell(notice.senderUid, to)) return;
  const { path } = realtimePaths.userNotifications(to);
  await realtime
    .push(path, { ...notice } as unknown as Json)
    .catch((error: unknown) => console.warn(`Somebody is not told what was done. ${String(error)}`));
}
