import { documents } from '../../../src/catalogue';
import { Attempts } from '../../fairness/attempts';
import { HttpFault, machineOf } from '../../web/http';
import { defineFunction } from '../registry';

/** A whole school may sign up at once. */
const asked = new Attempts(200, 3_600_000);

/** Puts an address on the mailing list. Who is on it already stays as they are, and nobody is told so. */
defineFunction('subscribeMail', async ({ email }, { platform, request }) => {
  const from = machineOf(request);
  if (asked.tooMany(from)) throw new HttpFault(429, 'Too many addresses. Try again later.');
  asked.count(from);
  const entry = { email, lastSend: 0, name: '', sex: '' };
  await platform.documents.transact(documents.mailingList().at(email).path, (present) => present ?? entry);
});
