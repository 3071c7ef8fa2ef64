import { Attempts } from '../../fairness/attempts';
import { sendPush } from '../../push';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

const sent = new Attempts(60, 60_000);

defineFunction('sendGCMNotification', async ({ token, title, message = '' }, { platform, signedIn }) => {
  const { uid } = signedIn('guests too');
  if (sent.tooMany(uid)) throw new HttpFault(429, 'Too many messages. Try again in a minute.');
  sent.count(uid);
  return { delivered: await sendPush(platform, token, { title, message }) };
});
