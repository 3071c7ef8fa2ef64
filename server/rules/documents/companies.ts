/*
 * Says who may read and write what belongs to a company. A rule for reading answers true for the
 * whole record, false for nothing, or a function that cuts the record down to what the caller may
 * see. Most of it hangs on `administersCompany`; the records of companies and of their workers add
 * conditions on which fields a write changes.
 */
import type { Fields } from '../../contracts';
import { publicProfile, type UserRecord } from '../../../src/model/user';
import { everyone, idIn, type Families } from './family';
import { administersCompany, hasAccount, isOwn, isPlatformAdmin, isPresent, mayStaffCompany } from './roles';
import type { Show } from './types';
import { claimsNothingNew, isNamedTruly, profile, COPY_OF_USER } from './users';

/** A company's record may hold the whole records of its people: everybody else sees their profiles. */
export const withProfiles: Show = (fields) => {
  if (!Array.isArray(fields.workers)) return fields;
  return {
    ...fields,
    workers: fields.workers.map(
      (worker) => publicProfile(worker as unknown as UserRecord) as unknown as Fields,
    ),
  };
};

export const companies: Families = {
  'companies/{company}': {
    largest: 1_048_576,
    read: (request) => administersCompany(request) || withProfiles,
    write: (request) => {
      const { after, at, changed } = request;
      if (isPlatformAdmin(request)) return true;
      // Founding a company leaves no `before` and deleting one no `after`, so both are left to the
      // platform's admins.
      if (!request.before || !after || !administersCompany(request)) return false;
      // A changed `dbId` has to repeat the id in the path: at `companies/ACME` only 'ACME' passes.
      if (changed.includes('dbId') && idIn(after, 'dbId') !== at.company) return false;
      return !changed.includes('workers') || mayStaffCompany(request, at.company!, after);
    },
  },
  'company-workers/{company}/workers/{uid}': {
    largest: COPY_OF_USER,
    read: (request) => isPresent(request) && (isOwn(request) || administersCompany(request) || profile),
    // People join a company on its registration page, as themselves, under their own name and without a standing.
    write: (request) => {
      const own = isOwn(request) && hasAccount(request) && idIn(request.after, 'uid') === request.at.uid;
      const claims = request.changed.includes('kind') || !claimsNothingNew(request);
      // Who administers the company skips all the checks on joining, and so may set a `kind` or
      // write somebody else's entry.
      return administersCompany(request) || (own && !claims && isNamedTruly(request));
    },
  },
  'company-landing/{company}': { largest: 500_000, read: everyone, write: administersCompany },
  'company-landing/{company}/websites/{site}': {
    largest: 500_000,
    read: everyone,
    write: administersCompany,
  },
  'task-boards/{company}': { largest: 100_000, read: administersCompany, write: administersCompany },
  'task-boards/{company}/cards/{card}': {
    largest: 50_000,
    read: administersCompany,
    write: administersCompany,
  },
  'company-trello/{company}': { largest: 50_000, read: isPresent, write: administersCompany },
};
