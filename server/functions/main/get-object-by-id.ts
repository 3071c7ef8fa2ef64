import type { IncomingMessage } from 'node:http';
import { documents } from '../../../src/catalogue';
import type { Fields } from '../../contracts';
import { staysIn } from '../../attendance/stays';
import { withProfiles } from '../../rules/documents/companies';
import { withoutSecrets } from '../../rules/documents/rooms';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('getObjectById', async ({ collection, id }, { platform, caller, request }) => {
  const record = await platform.documents.get(documents[collection]().at(id).path);
  if (!record) throw new HttpFault(404, 'There is no such record.');
  if (collection === 'rooms' && caller && !looksOn(caller.uid, request))
    staysIn(platform).enter(caller.uid, id);
  // How the record looks to everybody.
  const show: (fields: Fields) => object = collection === 'rooms' ? withoutSecrets : withProfiles;
  return show(record);
});

/** Pages that show a room from outside name somebody in their address who isn't there. That is no visit. */
function looksOn(uid: string, { headers: { referer = '' } }: IncomingMessage): boolean {
  const named = URL.canParse(referer) && new URL(referer).searchParams.get('uid');
  return Boolean(named) && named !== uid;
}
