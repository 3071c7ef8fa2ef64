/*
 * Sends one push message to the devices of all users and returns how many deliveries succeeded,
 * for administrators of the default world only. Each sending is awaited before the next begins.
 */
import { documents } from '../../../src/catalogue';
import { DEFAULT_WORLD } from '../../../src/model/platform';
import { countedForNobody } from '../../fairness/quota';
import { sendPush } from '../../push';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('sendUsersNotification', async ({ title, message = '' }, { platform, read, signedIn }) => {
  const { uid } = signedIn();
  // Who administers the default world administers the platform.
  const { admins = [] } = (await read(documents.events().at(DEFAULT_WORLD))) ?? {};
  if (!admins.includes(uid)) throw new HttpFault(403, 'Only administrators write to everybody.');
  const send = (device: string) => countedForNobody(() => sendPush(platform, device, { title, message }));
  let delivered = 0;
  for (const { token, fcmToken } of (await platform.documents.list(documents.users().path)).values()) {
    // Both fields may hold the same device, and the Set then sends to it once; absent or empty
    // ones are passed over below.
    for (const device of new Set([token, fcmToken])) {
      if (typeof device === 'string' && device && (await send(device))) delivered++;
    }
  }
  return { delivered };
});
