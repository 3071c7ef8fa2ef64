import { documents } from './documents';

/** Stands for any id. */
const ANY = '*';

/**
 * Of these documents strangers see a part, and their own people all. Pages can't ask the access rules for that:
 * `server/rules/described.test.ts` holds the two equal.
 */
const DIVIDED = [
  documents.users(),
  documents.eventMembers(ANY),
  documents.companies(),
  documents.companyWorkers(ANY),
  documents.rooms(),
  documents.roomItems(ANY),
].map(({ path }) => path.split('/'));

/** The neighbour of a divided collection, which has the rest of its documents. */
export const besides = (collection: string) => `${collection}-rest`;

/**
 * Where the rest of such a document lies on the hosted store, which shows a document as a whole or not at all: under the
 * same id in a neighbour of its collection. Undefined for all other documents.
 */
export function restOf(path: string): string | undefined {
  const names = path.split('/');
  const isDivided = DIVIDED.some(
    (place) =>
      place.length === names.length - 1 && place.every((name, at) => name === ANY || name === names[at]),
  );
  return isDivided ? `${besides(names.slice(0, -1).join('/'))}/${names.at(-1)}` : undefined;
}
