import type { Chance } from './chance';
import { plantedFiles } from './planted';
import { witness } from './witness';

/** What is in the town at the moment, as strangers find it: who looks about knows everybody's ids. */

/** The ids of the documents in a collection. */
export const idsIn = (collection: string): string[] => [...(witness.collections.get(collection) ?? [])];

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
  const all = [...witness.collections.keys()];
  const main = all.filter((path) => !path.includes('/'));
  return by.pick(idsIn(by.pick(by.in100(60) ? main : all)));
}

/** Another one of its kind. */
export function likeIt(id: string): string[] {
  for (const ids of witness.collections.values()) if (ids.has(id)) return [...ids];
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
