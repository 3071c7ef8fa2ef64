import { Attempts } from '../../accounts/attempts';
import { normalEmail } from '../../accounts/records';
import { isEmail } from '../../accounts/service';
import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction } from '../registry';

const asked = new Attempts(20, 3_600_000);

/** Puts an address on the mailing list. Who is on it already stays as they are, and nobody is told so. */
defineFunction('main', '/subscribeMail', {
  method: 'POST',
  async run({ json, platform, request }) {
    const email = normalEmail(String((await json()).email ?? ''));
    if (!isEmail(email) || !isDocumentId(email)) throw new HttpFault(400, 'This is no e-mail address.');
    const from = request.socket.remoteAddress ?? '';
    if (asked.tooMany(from)) throw new HttpFault(429, 'Too many addresses. Try again later.');
    asked.count(from);
    const entry = { email, lastSend: 0, name: '', sex: '' };
    await platform.documents.transact(`mailMkt/${email}`, (present) => present ?? entry);
  },
});
