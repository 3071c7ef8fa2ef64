import { documents } from '../../../src/catalogue';
import type { Fields } from '../../contracts';
import { withProfiles } from '../../rules/documents/companies';
import { withoutSecrets } from '../../rules/documents/rooms';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';
import { enter } from '../stays';

defineFunction('getObjectById', async ({ collection, id }, { platform, caller }) => {
  const record = await platform.documents.get(documents[collection]().at(id).path);
  if (!record) throw new HttpFault(404, 'There is no such record.');
  if (collection === 'rooms' && caller) enter(caller.uid, id);
  // How the record looks to everybody.
  const show: (fields: Fields) => object = collection === 'rooms' ? withoutSecrets : withProfiles;
  return show(record);
});
