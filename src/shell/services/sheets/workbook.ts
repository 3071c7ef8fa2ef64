/*
 * Reads the first sheet of a zipped XML workbook and writes records as such a workbook. Reading
 * follows the workbook's own links to the sheet, loads the shared texts, and hands the rows one by
 * one to `sheetOf`. Writing needs neither shared texts nor cell addresses: texts stand inside
 * their cells, and the order of rows and cells gives their places, which the reader counts in the
 * same way.
 */
import { strToU8, zipSync } from 'fflate';
import { Archive, BadFile } from './archive';
import { sheetOf, type Cell, type Sheet } from './sheet';
import { decoded, Xml } from './xml';

/** The first sheet of a workbook. Throws `BadFile` for anything that is none. */
export function readWorkbook(bytes: Uint8Array): Sheet {
  const archive = new Archive(bytes);
  const sheet = archive.text(firstSheet(archive));
  if (sheet === undefined) throw new BadFile('The workbook has no sheet.');
  // Cells refer to these texts by position, so the whole list has to be there before the first row
  // is read. A workbook without the file simply has none.
  const texts = new Xml(archive.text('xl/sharedStrings.xml') ?? '').all('si');
  return sheetOf(
    linesIn(
      new Xml(sheet),
      Array.from(texts, ({ text }) => text),
    ),
  );
}

function firstSheet(archive: Archive): string {
  const [first] = new Xml(archive.text('xl/workbook.xml') ?? '').all('sheet');
  if (!first) throw new BadFile('This is no workbook.');
  const links = [...new Xml(archive.text('xl/_rels/workbook.xml.rels') ?? '').all('Relationship')];
  // The order of the sheets in the workbook decides, not the number in a file's name, so the file
  // is found through the link's id.
  const link = links.find((one) => one.attribute('Id') === first.attribute('id'));
  const target = link?.attribute('Target') ?? 'worksheets/sheet1.xml';
  // A target with a slash counts from the archive's root, another from the xl folder:
  // "/xl/worksheets/sheet2.xml" and "worksheets/sheet2.xml" name the same file.
  return target.startsWith('/') ? target.slice(1) : `xl/${target}`;
}

function* linesIn(sheet: Xml, shared: string[]): Generator<{ line: number; cells: Map<number, Cell> }> {
  let line = 0;
  for (const row of sheet.all('row')) {
    // A row without a number follows the one before it. Rows without values are not handed on but
    // still count.
    line = Number(row.attribute('r')) || line + 1;
    const cells = new Map<number, Cell>();
    let column = -1;
    for (const cell of row.all('c')) {
      // Empty cells may be left out of a row, so an address wins over counting: C1 right after A1
      // is column 2, not 1.
      column = columnOf(cell.attribute('r')) ?? column + 1;
      const value = valueOf(cell, shared);
      if (value !== undefined) cells.set(column, value);
    }
    if (cells.size) yield { line, cells };
  }
}

/** "B7" is column 1. */
function columnOf(place: string | undefined): number | undefined {
  const letters = /^([A-Z]{1,3})\d+$/.exec(place ?? '')?.[1];
  if (!letters) return undefined;
  // Letters are digits from 1 to 26, so "AB7" gives 1 * 26 + 2 = 28, less one for counting from 0:
  // column 27.
  return [...letters].reduce((sum, letter) => sum * 26 + letter.charCodeAt(0) - 64, 0) - 1;
}

function valueOf(cell: Xml, shared: string[]): Cell | undefined {
  const type = cell.attribute('t');
  // Has to come before the search for `v`, since an inline text has no such element.
  if (type === 'inlineStr') return cell.text;
  const [written] = cell.all('v');
  if (!written) return undefined;
  const value = decoded(written.content);
  // A position outside the list gives undefined, and the cell then counts as empty.
  if (type === 's') return shared[Number(value)];
  if (type === 'b') return value === '1';
  // A formula's text, or what it failed with.
  if (type === 'str' || type === 'e') return value;
  // `Number('')` is 0, so an empty value has to be ruled out before it can pass as a number.
  return value !== '' && Number.isFinite(Number(value)) ? Number(value) : value;
}

/**
 * One pass replaces all four signs, so the ampersands that it writes are not encoded again: "<"
 * becomes "&#60;". Tabs and line breaks stay.
 */
const encoded = (text: string) =>
  // The format has no place for most control characters.
  // eslint-disable-next-line no-control-regex
  text.replace(/[\x00-\x08\x0b\x0c\x0e-\x1f]/g, '').replace(/[<>&"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const HEAD = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n';
const OFFICE = 'http://schemas.openxmlformats.org';
const SHEETS = `${OFFICE}/spreadsheetml/2006/main`;
const LINKS = `${OFFICE}/officeDocument/2006/relationships`;
const TYPES = 'application/vnd.openxmlformats-officedocument.spreadsheetml';

/** A workbook with one sheet. Its columns are the records' fields in the order in which they first appear. */
export function writeWorkbook(records: readonly object[], name = 'data'): Uint8Array {
  const columns = [...new Set(records.flatMap((record) => Object.keys(record)))];
  // A map holds nothing but the record's own fields. Looking up a column such as "constructor" in
  // a plain object would find an inherited value.
  const fields = records.map((record) => new Map<string, unknown>(Object.entries(record)));
  // The names make the first line, and every record fills all columns: `{ a: 1 }` and `{ b: 2 }`
  // give the lines a, b; 1, empty; empty, 2.
  const lines = [columns, ...fields.map((record) => columns.map((column) => record.get(column)))];
  const sheet = lines.map((line) => `<row>${line.map(cellOf).join('')}</row>`).join('');
  const files = {
    '[Content_Types].xml': `<Types xmlns="${OFFICE}/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Default Extension="xml" ContentType="application/xml"/><Override PartName="/xl/workbook.xml" ContentType="${TYPES}.sheet.main+xml"/><Override PartName="/xl/worksheets/sheet1.xml" ContentType="${TYPES}.worksheet+xml"/></Types>`,
    '_rels/.rels': `<Relationships xmlns="${OFFICE}/package/2006/relationships"><Relationship Id="rId1" Type="${LINKS}/officeDocument" Target="xl/workbook.xml"/></Relationships>`,
    'xl/workbook.xml': `<workbook xmlns="${SHEETS}" xmlns:r="${LINKS}"><sheets><sheet name="${encoded(name)}" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': `<Relationships xmlns="${OFFICE}/package/2006/relationships"><Relationship Id="rId1" Type="${LINKS}/worksheet" Target="worksheets/sheet1.xml"/></Relationships>`,
    'xl/worksheets/sheet1.xml': `<worksheet xmlns="${SHEETS}"><sheetData>${sheet}</sheetData></worksheet>`,
  };
  return zipSync(Object.fromEntries(Object.entries(files).map(([path, xml]) => [path, strToU8(HEAD + xml)])));
}

function cellOf(value: unknown): string {
  // The empty cell must be written, because without addresses a missing one would shift the rest
  // of the row to the left.
  if (value === undefined || value === null || value === '') return '<c/>';
  if (typeof value === 'number' && Number.isFinite(value)) return `<c><v>${value}</v></c>`;
  if (typeof value === 'boolean') return `<c t="b"><v>${Number(value)}</v></c>`;
  const text = typeof value === 'object' ? JSON.stringify(value) : String(value as string);
  // Marked as inline text, "=1+1" stays text and is no formula. `xml:space` keeps blanks at both
  // ends.
  return `<c t="inlineStr"><is><t xml:space="preserve">${encoded(text)}</t></is></c>`;
}
