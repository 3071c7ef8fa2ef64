import type { Chance } from './chance';
import { plantedFiles } from './planted';
import { witness } from './witness';

/** What is in the town at the moment, as strangers find it: who looks about knows everybody's ids. */

/** The ids of the documents in a collection. */
export const idsIn = (collection: string): string[] =>
  [...witness.documents.keys()].flatMap((path) =>
    path.startsWith(`${collection}/`) && !path.includes('/', collection.length + 1)
      ? [path.slice(collection.length + 1)]
      : [],
  );

const collectionOf = (path: string) => path.slice(0, path.lastIndexOf('/'));

/** The collections, with the ids in each. */
export function collections(): Map<string, string[]> {
  const found = new Map<string, string[]>();
  for (const path of witness.documents.keys()) {
    const home = collectionOf(path);
    const ids = found.get(home) ?? [];
    if (!ids.length) found.set(home, ids);
    ids.push(path.slice(home.length + 1));
  }
  return found;
}

/** Of whatever kind: a document's, one that is no more, or just a name on the way to something. */
export function anyId(by: Chance): string {
  if (witness.gone.length && by.in100(10)) return by.pick(witness.gone);
  if (by.in100(15))
    return by.pick(
      by
        .pick([...plantedFiles(), ...witness.values.keys()])
        .split('/')
        .slice(1),
    );
  const all = [...collections()];
  const main = all.filter(([path]) => !path.includes('/'));
  return by.pick(by.pick(by.in100(60) ? main : all)[1]);
}

/** Another one of its kind. */
export function likeIt(id: string): string[] {
  for (const ids of collections().values()) if (ids.includes(id)) return ids;
  return [];
}

/** One path of each family, chosen anew each time. What Vera has hidden says little of how such a thing looks. */
export function samples(paths: Iterable<string>, familyOf: (path: string) => string, by: Chance): string[] {
  const families = new Map<string, string[]>();
  for (const path of paths) {
    const family = families.get(familyOf(path));
    if (family) family.push(path);
    else families.set(familyOf(path), [path]);
  }
  return [...families.values()].map((family) => {
    const others = family.filter((path) => !path.includes('vera'));
    return by.pick(others.length ? others : family);
  });
}
