import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction } from '../registry';
import { enter } from '../stays';

const collections = new Set(['rooms', 'companies']);

defineFunction('main', '/getObjectById', {
  method: 'GET',
  async run({ need, platform, caller }) {
    const [collection, id] = [need('collection'), need('id')];
    if (!collections.has(collection) || !isDocumentId(id))
      throw new HttpFault(400, 'Only rooms and companies are given out.');
    const record = await platform.documents.get(`${collection}/${id}`);
    if (!record) throw new HttpFault(404, 'There is no such record.');
    if (collection === 'rooms' && caller) enter(caller.uid, id);
    // The key to somebody's ticketing account: the server looks it up by room when it is needed.
    const { symplaToken: _, ...open } = record;
    return open;
  },
});
