import { withProfiles } from '../../rules/documents/companies';
import { withoutSecrets } from '../../rules/documents/rooms';
import type { Show } from '../../rules/documents/types';
import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction } from '../registry';
import { enter } from '../stays';

/** What is given out, and how it looks to everybody. */
const collections = new Map<string, Show>([
  ['rooms', withoutSecrets],
  ['companies', withProfiles],
]);

defineFunction('main', '/getObjectById', {
  method: 'GET',
  async run({ need, platform, caller }) {
    const [collection, id] = [need('collection'), need('id')];
    const show = collections.get(collection);
    if (!show || !isDocumentId(id)) throw new HttpFault(400, 'Only rooms and companies are given out.');
    const record = await platform.documents.get(`${collection}/${id}`);
    if (!record) throw new HttpFault(404, 'There is no such record.');
    if (collection === 'rooms' && caller) enter(caller.uid, id);
    return show(record);
  },
});
