import { documents } from '../../../src/catalogue';
import { HttpFault } from '../../web/http';
import { defineFunction } from '../registry';

/** Visitors come from outside: they see the company's page before they load what reads records live. */
defineFunction('getCompanySite', async ({ company, site }, { read }) => {
  const place = site ? documents.companySites(company).at(site) : documents.companyLandings().at(company);
  const record = await read(place);
  if (!record) throw new HttpFault(404, 'There is no such page.');
  return record;
});
