import { idText } from '../../../src/model/ids';
import type { Fields } from '../../contracts';
import type { DocumentRules, ReadRequest, Request, Show, WriteRequest } from './types';

/** The names that stand in braces in a family's pattern; the last one is missing when a query asks. */
export type Names = { readonly [name: string]: string };
export type Read = ReadRequest & { at: Names };
export type Write = WriteRequest & { at: Names };
export type Place = Request & { at: Names };

export interface Family {
  read(request: Read): boolean | Show;
  write(request: Write): boolean;
  /**
   * Most bytes that a document may have, as the hosted store counts them. What many may write and others read as a list is
   * small: nobody's records are to keep them from seeing the rest.
   */
  largest: number;
}

/** Families by pattern, such as `rooms/{room}`. */
export type Families = { readonly [pattern: string]: Family };

/** A part of a pattern: this text, or anything, which gets a name then. */
interface Segment {
  text: string;
  name: string | undefined;
}
interface Known {
  pattern: string;
  segments: readonly Segment[];
  family: Family;
}

/** Puts the families together. What none of them describes is closed to everybody. */
export function rulesOf(
  ...groups: Families[]
): Required<Pick<DocumentRules, 'largest'>> &
  DocumentRules & { families: Families; familyOf(path: string): Family | undefined } {
  const byTop = new Map<string, Known[]>();
  const families = groups.flatMap((group) => Object.entries(group));
  for (const [pattern, family] of families) {
    const segments = pattern
      .split('/')
      .map((text): Segment => ({ text, name: /^\{(.+)\}$/.exec(text)?.[1] }));
    const top = segments[0]!.text;
    const known = byTop.get(top) ?? [];
    if (known.some((other) => other.pattern === pattern)) throw new Error(`${pattern} has two rules.`);
    byTop.set(top, [...known, { pattern, segments, family }]);
  }
  const find = (path: string) => {
    const names = path.split('/');
    for (const { segments, family } of byTop.get(names[0]!) ?? []) {
      const at = match(segments, names);
      if (at) return { family, at };
    }
    return undefined;
  };
  return {
    families: Object.fromEntries(families),
    familyOf: (path) => find(path)?.family,
    largest: (path) => find(path)?.family.largest ?? 0,
    mayRead: (request) => {
      const found = find(request.path);
      return found?.family.read({ at: found.at, ...request }) ?? false;
    },
    mayWrite: (request) => {
      const found = find(request.path);
      return found?.family.write({ at: found.at, ...request }) ?? false;
    },
  };
}

function match(segments: readonly Segment[], names: readonly string[]): Names | undefined {
  // A collection's path is one name short of its documents'.
  if (names.length !== segments.length && names.length !== segments.length - 1) return undefined;
  if (names.length % 2 === 0 && names.length !== segments.length) return undefined;
  const at: { [name: string]: string } = {};
  for (let i = 0; i < names.length; i++) {
    const { text, name } = segments[i]!;
    if (name) at[name] = names[i]!;
    else if (text !== names[i]) return undefined;
  }
  return at;
}

export const everyone = () => true;
export const nobody = () => false;

/** Whether a write changes nothing beyond these fields. */
export const onlyChanges = (changed: readonly string[], ...allowed: string[]) =>
  changed.every((name) => allowed.includes(name));

export const idIn = (fields: Fields | undefined, name: string): string => idText(fields?.[name]);

/** Whether a write gives a record one of these ids in another form than text. Older records may keep theirs. */
export function namesOddly({ changed, after, written }: WriteRequest, ...ids: string[]): boolean {
  const named = ids.filter((id) => changed.includes(id));
  const stored = named.length ? (written?.() ?? after) : undefined;
  return named.some((id) => !['string', 'undefined'].includes(typeof (stored?.[id] ?? undefined)));
}
