import { readdirSync, readFileSync } from 'node:fs';

const PAGES = 'docs/adding';
const BLOCK = /^```(ts|diff) (\S+)\n(.*?)^```$/gms;
const TABLE = /^.*Fields of `(\w+)` \(`([^`]+)`\):\n\n((?:\|.*\n)+)/gm;

/** The pages for those who add something, by their names. */
export const pages = (): Map<string, string> =>
  new Map(readdirSync(PAGES).map((name) => [name, readFileSync(`${PAGES}/${name}`, 'utf8')]));

/** All files that the examples of the pages make or change, as they are then. */
export function exampleFiles(): Map<string, string> {
  const files = new Map<string, string>();
  for (const [page, text] of pages())
    for (const [, form, file, lines] of text.matchAll(BLOCK) as Iterable<[string, string, string, string]>)
      if (form === 'ts') files.set(file, lines);
      else files.set(file, changed(files.get(file) ?? readFileSync(file, 'utf8'), lines, `${page}: ${file}`));
  return files;
}

/** Lines may be left out between those that a change names; it goes from the first to the last. */
function changed(text: string, change: string, place: string): string {
  const lines = text.split('\n');
  let at = 0;
  for (const line of change.trimEnd().split('\n')) {
    const words = line.slice(1);
    if (line.startsWith('+')) {
      lines.splice(at++, 0, words);
      continue;
    }
    const found = lines.indexOf(words, at);
    if (found < 0) throw new Error(`${place} has no line "${words}" there.`);
    at = found + 1;
  }
  return lines.join('\n');
}

export interface FieldTable {
  type: string;
  file: string;
  fields: string[];
}

/** What the pages say that a type has. */
export const fieldTables = (): FieldTable[] =>
  [...pages().values()].flatMap((text) =>
    [...(text.matchAll(TABLE) as Iterable<[string, string, string, string]>)].map(([, type, file, rows]) => ({
      type,
      file,
      fields: [...rows.matchAll(/^\| `(\w+)`/gm)].map(([, name]) => name!),
    })),
  );
