/*
 * Hands out references to what is stored about companies, leaving it to the caller to read or
 * watch them. Among the database operations `getDresser` reads at once and `setCompanyLanding`
 * writes.
 */
import { getDoc } from 'firebase/firestore';
import type { CompanyDocument } from '../../../model/company';
import type { CompanyLandingBean } from '../../../model/landing';
import { documents } from '../../../catalogue';
import { collectionRef, documentRef } from '../../references';
import { currentCompany, type Context } from '../context';
import { fetchLocalCompany, fetchLocalRoom } from '../device-server';

export function companyOperations(context: Context) {
  const { backend, records } = context;
  // Serves two operations: one starts from the company's document, the other from the bare id.
  const workers = (company: string) => collectionRef(backend, documents.companyWorkers(company));

  return {
    getCompanyById: (id: string) => documentRef(backend, documents.companies().at(id)),
    // The document must already carry its `dbId`; the `!` checks nothing at run time.
    getCompanyWorkers: ({ dbId }: CompanyDocument) => workers(dbId!),
    getUsersFromCompany: workers,
    getCompanyDresser: (company: string) => collectionRef(backend, documents.companyDresses(company)),
    getDresser: (id: string) => getDoc(documentRef(backend, documents.dresses().at(id))),
    // The company is looked up at each call; a reference handed out earlier stays with the company
    // of that moment.
    getCompanyContainerRef: () => collectionRef(backend, documents.companyStock(currentCompany(context))),
    getCompanyTrelloSpecs: (companyId: string) =>
      documentRef(backend, documents.companyBoards().at(companyId)),
    getLandingCompany: (id: string) => documentRef(backend, documents.companyLandings().at(id)),
    setCompanyLanding: (id: string, data: CompanyLandingBean) =>
      records.save<CompanyLandingBean>(documents.companyLandings().at(id), data),

    getLocalRoom: fetchLocalRoom,
    getLocalCompany: fetchLocalCompany,
  };
}
