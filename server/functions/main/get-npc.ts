import { HttpFault } from '../../web/http';
import { isDocumentId } from '../ids';
import { defineFunction } from '../registry';

defineFunction('main', '/getNPC', {
  method: 'GET',
  async run({ need, query, platform }) {
    const id = need('nid');
    if (!isDocumentId(id)) throw new HttpFault(400, 'There is no such character.');
    // A company's own version of a character comes before everybody's.
    const company = query.get('company') ?? '';
    const own = isDocumentId(company)
      ? await platform.documents.get(`company-npcs/${company}/npcs/${id}`)
      : undefined;
    const record = own ?? (await platform.documents.get(`npcs/${id}`));
    if (!record) throw new HttpFault(404, 'There is no such character.');
    return record;
  },
});
