import type { Fields } from '../../contracts';
import { everyone, idIn, type Families, type Place } from './family';
import { hasAccount, isCompanyAdmin, isOwn, isPlatformAdmin, isPresent } from './roles';
import type { Show } from './types';
import { claimsNothingNew, profile } from './users';

const administersHere = (request: Place) => isCompanyAdmin(request, request.at.company!);

/** A company's record lists its people with their whole profiles. */
const withProfiles: Show = (fields) => {
  if (!Array.isArray(fields.workers)) return fields;
  return { ...fields, workers: fields.workers.map((worker) => profile(worker as Fields)) };
};

export const companies: Families = {
  'companies/{company}': {
    read: (request) => (request.at.company !== undefined && administersHere(request)) || withProfiles,
    write: (request) => (request.before ? administersHere(request) : isPlatformAdmin(request)),
  },
  'company-workers/{company}/workers/{uid}': {
    read: (request) => isPresent(request) && (isOwn(request) || administersHere(request) || profile),
    // People join a company on its registration page, as themselves and without a standing.
    write: (request) => {
      const own = isOwn(request) && hasAccount(request) && idIn(request.after, 'uid') === request.at.uid;
      return (
        administersHere(request) || (own && claimsNothingNew(request) && !request.changed.includes('kind'))
      );
    },
  },
  'company-landing/{company}': { read: everyone, write: administersHere },
  'company-landing/{company}/websites/{site}': { read: everyone, write: administersHere },
  'company-trello/{company}': { read: isPresent, write: administersHere },
};
