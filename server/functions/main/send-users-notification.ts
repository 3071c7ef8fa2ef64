import { DEFAULT_WORLD } from '../../../src/model/platform';
import { sendPush } from '../../push';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('main', '/sendUsersNotification', {
  method: 'GET',
  async run({ need, query, platform, signedIn }) {
    const { uid } = signedIn();
    // Who administers the default world administers the platform.
    const admins = (await platform.documents.get(`events/${DEFAULT_WORLD}`))?.admins;
    if (!Array.isArray(admins) || !admins.includes(uid)) {
      throw new HttpFault(403, 'Only administrators write to everybody.');
    }
    const message = { title: need('title'), message: query.get('message') ?? '' };
    let delivered = 0;
    for (const { token, fcmToken } of (await platform.documents.list('users')).values()) {
      for (const device of new Set([token, fcmToken])) {
        if (typeof device === 'string' && device && (await sendPush(platform, device, message))) delivered++;
      }
    }
    return { delivered };
  },
});
