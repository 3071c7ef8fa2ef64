/*
 * Turns the bytes of a separated text file into a `Sheet`. The bytes are decoded first, the first
 * line then settles the separator, and the lines go one at a time to `sheetOf`, which names the
 * columns and applies the limits.
 */
import { BadFile } from './archive';
import { sheetOf, type Cell, type Sheet } from './sheet';

const SEPARATORS = [';', '\t', ','];

/** A sheet as plain text, separated by whatever the first line uses most. */
export function readCsv(bytes: Uint8Array): Sheet {
  const content = textOf(bytes);
  if (content.includes('\0')) throw new BadFile('This is no text.');
  const [first = ''] = content.split(/\r?\n/, 1);
  const uses = (separator: string) => first.split(separator).length;
  // A tie keeps the earlier one, so a first line without any separator counts as split by
  // semicolons.
  const separator = SEPARATORS.reduce((best, other) => (uses(other) > uses(best) ? other : best));
  return sheetOf(linesIn(content, separator));
}

/** Spreadsheet programs write "Unicode text" with two bytes a letter, and plain CSV with the letters of western Europe. */
function textOf(bytes: Uint8Array): string {
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return new TextDecoder('utf-16le').decode(bytes);
  try {
    // Without `fatal`, bytes that are no UTF-8 would become replacement signs and the fallback
    // would not run.
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder('windows-1252').decode(bytes);
  }
}

function* linesIn(text: string, separator: string): Generator<{ line: number; cells: Map<number, Cell> }> {
  const field = new RegExp(`(?:"((?:[^"]|"")*)"|([^${separator}\\r\\n]*))(${separator}|\\r?\\n|$)`, 'y');
  let cells = new Map<number, Cell>();
  let [line, column] = [1, 0];
  while (field.lastIndex < text.length) {
    const found = field.exec(text);
    if (!found) throw new BadFile('A quotation mark is missing.');
    const [, quoted, plain = '', end] = found;
    const value = quoted?.replaceAll('""', '"') ?? plain.trim();
    // An empty field leaves no cell but still takes up its column.
    if (value) cells.set(column, value);
    column += 1;
    if (end === separator) continue;
    if (cells.size) yield { line, cells };
    [cells, column, line] = [new Map(), 0, line + 1];
  }
  // Cells are left over here when the text ends with a separator, as in "3;".
  if (cells.size) yield { line, cells };
}
