import { call, CallRefused } from '../../../backend/call';
import type { CompanyLandingBean } from '../../../model/landing';

/** Where a company's page is found: its training portal, or one of its landing sites. */
export interface CompanyAddress {
  company: string;
  site?: string;
}

/** The record behind a company's page; undefined when there is none. */
export async function readCompany(address: CompanyAddress): Promise<CompanyLandingBean | undefined> {
  try {
    return await call('getCompanySite', address);
  } catch (fault) {
    // What can be no id names no page either.
    if (fault instanceof CallRefused && [400, 404].includes(fault.status)) return undefined;
    throw fault;
  }
}
