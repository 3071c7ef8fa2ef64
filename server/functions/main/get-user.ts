/*
 * Gives people their own record in full; everybody else, signed in or not, gets what publicProfile
 * makes of it.
 */
import { documents } from '../../../src/catalogue';
import { publicProfile } from '../../../src/model/user';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('getUser', async ({ uid }, { read, caller }) => {
  const record = await read(documents.users().at(uid));
  if (!record) throw new HttpFault(404, 'There is no such user.');
  return caller?.uid === uid ? record : publicProfile(record);
});
