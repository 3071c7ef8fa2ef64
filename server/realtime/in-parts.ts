import { weigh } from './tree';

/** Characters that are put together, or sent, in one go. */
export const PIECE = 2 ** 18;

/** A value as JSON, in the order of its parts: one text of many megabytes would hold others up while it is put together. */
export function inParts(value: object): readonly string[] {
  if (weigh(value, PIECE) <= PIECE) return [JSON.stringify(value)];
  const parts: string[] = [];
  let part = '';
  const add = (text: string) => {
    part += text;
    if (part.length < PIECE) return;
    parts.push(part);
    part = '';
  };
  const write = (one: unknown): void => {
    if (typeof one !== 'object' || !one || Array.isArray(one) || weigh(one, PIECE) <= PIECE)
      return add(JSON.stringify(one));
    let before = '{';
    for (const [name, child] of Object.entries(one)) {
      if (child === undefined) continue;
      add(`${before}${JSON.stringify(name)}:`);
      write(child);
      before = ',';
    }
    add('}');
  };
  write(value);
  if (part) parts.push(part);
  return parts;
}
