import { Attempts } from '../../accounts/attempts';
import { sendPush } from '../../push';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

const sent = new Attempts(60, 60_000);

defineFunction('main', '/sendGCMNotification', {
  method: 'GET',
  async run({ need, query, platform, signedIn }) {
    const { uid } = signedIn('guests too');
    if (sent.tooMany(uid)) throw new HttpFault(429, 'Too many messages. Try again in a minute.');
    sent.count(uid);
    const message = { title: need('title'), message: query.get('message') ?? '' };
    return { delivered: await sendPush(platform, need('token'), message) };
  },
});
