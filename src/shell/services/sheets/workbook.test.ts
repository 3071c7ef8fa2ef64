/*
 * Checks that workbooks and plain text become the same kind of sheet, and that damaged or
 * oversized files fail as `BadFile`. Small archives are built in memory, either by hand with the
 * markup of other programs or by `writeWorkbook`, whose output is also read back.
 */
import { strToU8, zipSync } from 'fflate';
import { expect, it, test } from 'vitest';
import { BadFile } from './archive';
import { readCsv } from './csv';
import { readWorkbook, writeWorkbook } from './workbook';

const workbook = (files: Record<string, string>) =>
  zipSync(Object.fromEntries(Object.entries(files).map(([name, xml]) => [name, strToU8(xml)])));
const lines = (sheet: ReturnType<typeof readCsv>) => sheet.lines.map(({ record }) => record);

// Sheet A comes first in the workbook, and its link rId9 leads to sheet2.xml, so the empty
// sheet1.xml must not be read. Column B has no name in row 1 and gives no field, and row 4 keeps
// its number although rows 2 and 3 are absent.
test('reads what spreadsheet programs write: the first sheet by order, shared texts, prefixes, gaps', () => {
  const file = workbook({
    'xl/workbook.xml': `<x:workbook xmlns:r="r"><x:sheets><x:sheet name="A" r:id="rId9"/><x:sheet name="B" r:id="rId1"/></x:sheets></x:workbook>`,
    'xl/_rels/workbook.xml.rels': `<Relationships><Relationship Id="rId1" Target="worksheets/sheet1.xml"/><Relationship Id="rId9" Target="/xl/worksheets/sheet2.xml"/></Relationships>`,
    'xl/sharedStrings.xml': `<sst><si><t>x</t></si><si><r><t>Sal</t></r><r><t>ão &amp; &#233;</t></r><rPh><t>no</t></rPh></si></sst>`,
    'xl/worksheets/sheet1.xml': `<worksheet><sheetData/></worksheet>`,
    'xl/worksheets/sheet2.xml': `<x:worksheet><x:sheetData><x:row r="1"><x:c r="A1" t="s"><x:v>0</x:v></x:c><x:c r="C1" t="inlineStr"><x:is><x:t>name</x:t></x:is></x:c></x:row><x:row r="4"><x:c r="A4" s="3"><x:f>1+1</x:f><x:v>2.5</x:v></x:c><x:c r="B4"/><x:c r="C4" t="s"><x:v>1</x:v></x:c></x:row></x:sheetData></x:worksheet>`,
  });
  const sheet = readWorkbook(file);
  expect(sheet.columns).toEqual(['x', 'name']);
  expect(sheet.lines).toEqual([{ line: 4, record: { x: 2.5, name: 'Salão & é' } }]);
});

test('what is written is read again, with text that looks like markup or a formula', () => {
  // The computed key makes `__proto__` a field of its own, where a plain one would set the
  // prototype.
  const records = [
    { a: 1, b: '=1+1 <b>&"' },
    { b: ' two\nlines ', c: true },
    { a: -0.5, ['__proto__']: 'x' },
  ];
  expect(lines(readWorkbook(writeWorkbook(records)))).toEqual(records);
  expect(lines(readWorkbook(writeWorkbook([])))).toEqual([]);
});

const whole = writeWorkbook([{ a: 1 }]);
/**
 * 40,000,000 zero bytes pack very small but exceed the archive's limit of 32 * 1024 * 1024 =
 * 33,554,432 unpacked bytes.
 */
const bomb = zipSync({
  'xl/workbook.xml': strToU8('<workbook><sheet name="A"/></workbook>'),
  'xl/worksheets/sheet1.xml': new Uint8Array(40_000_000),
});
// The list that points nowhere has its offset, the four bytes before the last two, set to 255.
// Reading there is out of range, which has to surface as `BadFile` and not as a `RangeError`.
it.each<[what: string, file: Uint8Array]>([
  ['nothing', new Uint8Array()],
  ['a picture', Uint8Array.from([137, 80, 78, 71, 13, 10, 26, 10, ...new Array<number>(99).fill(7)])],
  ['half a workbook', whole.slice(0, whole.length / 2)],
  [
    'a list that points nowhere',
    whole.map((byte, at) => (at > whole.length - 8 && at < whole.length - 2 ? 255 : byte)),
  ],
  ['another archive', workbook({ 'readme.txt': 'hello' })],
  ['40 megabytes in a few kilobytes', bomb],
  [
    'rows without an end',
    workbook({
      'xl/workbook.xml': '<workbook><sheet name="A"/></workbook>',
      'xl/worksheets/sheet1.xml': '<row>'.repeat(300_000),
    }),
  ],
])('%s is refused as a bad file', (_what, file) => {
  expect(() => readWorkbook(file)).toThrow(BadFile);
});

// The line with nothing but a semicolon gives no record. The `true` for `strToU8` writes one byte
// a letter, which makes the "ã" invalid as UTF-8 and so reaches the fallback.
it.each<[what: string, file: Uint8Array, found: object[]]>([
  [
    'semicolons and quotes',
    strToU8('a;b\r\n1;"two; ""2"""\r\n;\r\n3;'),
    [{ a: '1', b: 'two; "2"' }, { a: '3' }],
  ],
  ['commas and a mark at the start', strToU8('\uFEFFa,b\n1,"x\ny"\n'), [{ a: '1', b: 'x\ny' }]],
  ['one byte for each letter', strToU8('a;b\r\n1;Salão', true), [{ a: '1', b: 'Salão' }]],
  [
    'two bytes for each letter',
    new Uint8Array(Uint16Array.from('\uFEFFa\tb\r\n1\tSalão', (letter) => letter.charCodeAt(0)).buffer),
    [{ a: '1', b: 'Salão' }],
  ],
])('plain text with %s is a sheet too', (_what, file, found) => {
  expect(lines(readCsv(file))).toEqual(found);
});
