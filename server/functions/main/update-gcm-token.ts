/*
 * Stores a push token in the caller's own record, where it replaces the one before: an account has
 * one at a time.
 */
import { documents } from '../../../src/catalogue';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** Keeps a device's push token in its owner's record. */
defineFunction('updateGCMToken', async ({ token }, { platform, read, signedIn }) => {
  const place = documents.users().at(signedIn().uid);
  if (token.length > 4096) throw new HttpFault(400, 'This is no token.');
  // The update needs a record to change.
  if (!(await read(place))) throw new HttpFault(404, 'This account has no record yet.');
  await platform.documents.update(place.path, { token });
});
