import type { CompanyDocument, CompanyWorker } from '../../../model/company';
import { withEntry, withoutEntry } from '../../../model/entries';
import { copyOf } from '../../../model/merge';
import type { UserRecord } from '../../../model/user';

type Change = (fresh: CompanyDocument) => CompanyDocument;

const staff =
  (change: (workers: CompanyWorker[]) => CompanyWorker[]): Change =>
  (fresh) => ({ ...fresh, workers: change(fresh.workers ?? []) });

/**
 * Takes somebody on, or takes over how they are called and look now. Their group and standing are the company's to say,
 * whatever their own record claims.
 */
export const takeOn = ({ uid, full_name = '', profile_picture = '' }: UserRecord): Change =>
  staff((workers) => {
    const known = workers.find((one) => one.uid === uid);
    return withEntry(workers, 'uid', { ...known, uid, full_name, profile_picture });
  });

/** Changes what the company says of somebody who still belongs to it. */
export const assign = (uid: string, says: Pick<CompanyWorker, 'kind' | 'admin'>): Change =>
  staff((workers) => workers.map((one) => (one.uid === uid ? copyOf({ ...one, ...says }) : one)));

export const dismiss = (worker: CompanyWorker): Change =>
  staff((workers) => withoutEntry(workers, 'uid', worker));
