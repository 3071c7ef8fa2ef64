import type { TextKey } from '../../texts/keys';

/** What a file's name says: `id-160-t-161-t-162.png` is picture 160, with ways to 161 and to 162. */
export interface NamedFile {
  id: string;
  ways: string[];
}

export interface NameProblem {
  text: Extract<TextKey, `MAKING_NAME_${string}`>;
  /** What stands in the text's braces. */
  name?: string;
  id?: string;
  to?: string;
}

const isNumber = (part: string | undefined): part is string => /^\d+$/.test(part ?? '');

const partsOf = (name: string): string[] => name.split('.')[0]!.split('-');

/** Whoever knows nothing of the rule for names hasn't broken it. */
export const followsRule = (name: string): boolean => partsOf(name).includes('id');

/** What stands before the rule's own part: `lobby-id-3.png` shows the lobby. */
export function nameBefore(name: string): string {
  const parts = partsOf(name);
  return parts.slice(0, parts.indexOf('id')).join(' ');
}

/** Reads the names of files that come together. `present` are the ids to which ways may lead besides. */
export function readNames(
  names: readonly string[],
  present: readonly string[] = [],
): { files: (NamedFile | undefined)[]; problems: NameProblem[] } {
  const problems: NameProblem[] = [];
  const taken = new Set(present);
  // Their order is that of the problems: small numbers rise, whatever the order of the files.
  const waysOf: Record<string, string[]> = {};
  const files = names.map((name): NamedFile | undefined => {
    const parts = partsOf(name);
    const marker = parts.indexOf('id');
    const id = marker < 0 ? undefined : parts[marker + 1];
    if (!id) problems.push({ text: 'MAKING_NAME_NONE', name });
    else if (!isNumber(id)) problems.push({ text: 'MAKING_NAME_LETTERS', name, id });
    else if (taken.has(id)) problems.push({ text: 'MAKING_NAME_TWICE', name, id });
    else {
      taken.add(id);
      const ways: string[] = [];
      for (let at = marker + 2; at < parts.length; at++) {
        if (parts[at] !== 't') continue;
        const to = parts[at + 1];
        if (isNumber(to)) {
          ways.push(to);
          at++;
        } else problems.push({ text: 'MAKING_NAME_WAY', name });
      }
      return { id, ways: (waysOf[id] = ways) };
    }
    return undefined;
  });
  for (const [id, ways] of Object.entries(waysOf))
    for (const to of ways) if (!taken.has(to)) problems.push({ text: 'MAKING_NAME_NOWHERE', id, to });
  return { files, problems };
}

/** A problem in the user's words. */
export const told = (problem: NameProblem, text: (key: TextKey) => string): string =>
  text(problem.text).replace(/{(name|id|to)}/g, (_, field: 'name' | 'id' | 'to') => problem[field] ?? '');

/** Whether all names follow the rule; else what is wrong with them, a line for each problem. */
export function validateBackgroundPhotoFiles(
  files: readonly Pick<File, 'name'>[],
  text: (key: TextKey) => string,
): { valid: true } | { valid: false; message: string } {
  const { problems } = readNames(files.map(({ name }) => name));
  if (!problems.length) return { valid: true };
  const lines = problems.map((problem) => told(problem, text));
  return { valid: false, message: `${text('MAKING_NAMES')}\n\n${lines.join('\n')}` };
}
