import { realtimePaths } from '../src/catalogue';
import type { UserNotification } from '../src/model/notifications';
import { Attempts } from './accounts/attempts';
import type { Json, Platform } from './contracts';

const MINUTE = 60_000;
/** More than anybody writes to one person, or rings all friends, in a minute. */
const toOne = new Attempts(60, MINUTE);
const toAll = new Attempts(600, MINUTE);

/** Whether somebody may leave one more notice with somebody else. Counts it. */
export function mayTell(from: string, to: string): boolean {
  const pair = `${from} ${to}`;
  if (toOne.tooMany(pair) || toAll.tooMany(from)) return false;
  toOne.count(pair);
  toAll.count(from);
  return true;
}

/** What the platform tells somebody of somebody else's deed. What was done counts also when it isn't told. */
export async function tellPerson(
  { realtime }: Pick<Platform, 'realtime'>,
  to: string,
  notice: UserNotification,
): Promise<void> {
  if (!mayTell(notice.senderUid, to)) return;
  await realtime.push(realtimePaths.userNotifications(to).path, { ...notice } as unknown as Json);
}
