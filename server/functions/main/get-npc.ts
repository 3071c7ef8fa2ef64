import { documents } from '../../../src/catalogue';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

defineFunction('getNPC', async ({ nid, company }, { read }) => {
  const own = company && (await read(documents.companyNpcs(company).at(nid)));
  const record = own || (await read(documents.npcs().at(nid)));
  if (!record) throw new HttpFault(404, 'There is no such character.');
  return record;
});
