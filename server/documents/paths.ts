import { invalid } from './errors';
import { deepest, reserved, tooDeep, type Value, type ValueMap } from './value';

/** Longest path in bytes: what the database takes as a key, with room for a value in front of it. */
const longest = 1500;

const fullName = /^(projects\/[^/]+\/databases\/[^/]+\/documents)(?:\/(.+))?$/;

/** Splits a full name into the project's root and the path in it ('' for the root itself). */
export function splitName(name: unknown): { root: string; path: string } {
  const parts = typeof name === 'string' ? fullName.exec(name) : null;
  if (!parts) throw invalid(`"${String(name)}" names no document.`);
  return { root: parts[1]!, path: parts[2] ?? '' };
}

/** The path of a document, checked. */
export function documentPath(name: unknown): string {
  const { path } = splitName(name);
  return checkPath(path);
}

export function checkPath(path: string): string {
  const segments = path.split('/');
  if (segments.length % 2 || segments.some((segment) => !segment || segment === '.' || segment === '..')) {
    throw invalid(`"${path}" names no document.`);
  }
  const odd = segments.find((segment) => reserved.test(segment) || /\p{Surrogate}/u.test(segment));
  if (odd) throw invalid(`"${odd}" cannot be a name.`);
  if (Buffer.byteLength(path) > longest) throw invalid('The path of the document is too long.');
  return path;
}

/** `rooms/1` lies in `rooms`. */
export const collectionOf = (path: string) => path.slice(0, path.lastIndexOf('/'));
export const idOf = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** Takes a field path apart: dots step into maps, names with other signs stand between backticks. */
export function fieldPath(text: string): string[] {
  if (text.length > longest) throw invalid('The path of the field is too long.');
  if (/^\w+$/.test(text)) return [text];
  const names: string[] = [];
  const part = /(?:`((?:[^`\\]|\\.)+)`|([^`.]+))(\.|$)/y;
  while (part.lastIndex < text.length) {
    const found = part.exec(text);
    if (!found) throw invalid(`"${text}" names no field.`);
    names.push(found[1] === undefined ? found[2]! : found[1].replace(/\\(.)/g, '$1'));
    if (names.length > deepest) throw tooDeep();
    if (!found[3]) return names;
  }
  throw invalid(`"${text}" names no field.`);
}

export function getField(fields: ValueMap, path: readonly string[]): Value | undefined {
  let value = own(fields, path[0]!);
  for (let i = 1; i < path.length && value; i++) value = own(value.mapValue?.fields ?? {}, path[i]!);
  return value;
}

export const own = (fields: ValueMap, name: string) =>
  Object.hasOwn(fields, name) ? fields[name] : undefined;
