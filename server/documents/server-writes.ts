/*
 * Builds the writes of the server's own code, with full document names and converted fields. A
 * replacement carries the whole document; an update is a replacement narrowed by a mask and bound
 * to a document that exists.
 */
import type { Fields } from '../contracts';
import { checkPath, idOf } from './paths';
import { root } from './question';
import { recordIn } from './reading';
import { fromFields } from './value';
import type { Version } from './version';
import type { Write } from './write';

const nameOf = (path: string) => `${root}/${checkPath(path)}`;

/** What the server's own code asks for, in the form of a client's changes. */
export const replacement = (path: string, fields: Fields): Write => ({
  update: { name: nameOf(path), fields: fromFields(fields) },
});

export const removal = (path: string): Write => ({ delete: nameOf(path) });

export function update(path: string, fields: Fields): Write {
  // Undefined values are left out of both fields and mask, so they change nothing; null is
  // written.
  const steps = Object.entries(fields).filter(([, value]) => value !== undefined);
  return {
    ...replacement(path, nested(steps)),
    updateMask: { fieldPaths: steps.map(([name]) => name) },
    currentDocument: { exists: true },
  };
}

export const byId = (versions: Iterable<Version>) =>
  new Map([...versions].map((version): [string, Fields] => [idOf(version.path), recordIn(version)]));

/** `{ 'a.b': 1 }` as `{ a: { b: 1 } }`. */
function nested(steps: [string, Fields[string]][]): Fields {
  // `{ 'a.b': 1, 'a.c': 2 }` becomes `{ a: { b: 1, c: 2 } }`: the second path finds the map that
  // the first one made.
  const fields: Fields = {};
  for (const [path, value] of steps) {
    const names = path.split('.');
    const last = names.pop()!;
    let place = fields;
    for (const name of names) place = (place[name] ??= {}) as Fields;
    place[last] = value;
  }
  return fields;
}
