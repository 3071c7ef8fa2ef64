import { documents } from '../../../src/catalogue';
import { shownName } from '../../../src/model/user';
import { Attempts } from '../../fairness/attempts';
import { isHeard } from '../../notices';
import { ownerOf, sendPush } from '../../push';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** Within a minute. An event's notice goes to the phones of all its speakers. */
const sent = { byGuests: new Attempts(60, 60_000), byAccounts: new Attempts(1000, 60_000) };

/** Goes out beside a notice: to those who hear notices of the caller, and under the caller's name. */
defineFunction(
  'sendGCMNotification',
  async ({ token, title, message = '' }, { platform, read, signedIn }) => {
    const { uid, guest } = signedIn('guests too');
    const before = guest ? sent.byGuests : sent.byAccounts;
    if (before.tooMany(uid)) throw new HttpFault(429, 'Too many messages. Try again in a minute.');
    before.count(uid);
    if (!isHeard(uid, ownerOf(token))) return { delivered: false };
    const user = guest ? undefined : await read(documents.users().at(uid));
    const sender = user?.full_name?.trim() || shownName({ uid, full_name: `Visitante${uid}` });
    return { delivered: await sendPush(platform, token, { title, message, sender }) };
  },
);
