import { BadFile } from './archive';

export type Cell = string | number | boolean;

/** A sheet whose first line names the columns. Empty cells give no field. */
export interface Sheet {
  columns: string[];
  /** With the number that each line has in the sheet. */
  lines: { line: number; record: Record<string, Cell> }[];
}

export const MOST_LINES = 20_000;
const MOST_COLUMNS = 500;

/** From the lines of a sheet, each with its cells by column. */
export function sheetOf(lines: Iterable<{ line: number; cells: Map<number, Cell> }>): Sheet {
  const sheet: Sheet = { columns: [], lines: [] };
  let names: [column: number, name: string][] | undefined;
  for (const { line, cells } of lines) {
    if (!names) {
      if (cells.size > MOST_COLUMNS) throw new BadFile('The sheet has too many columns.');
      names = [...cells].map(([column, name]) => [column, String(name).trim()]);
      sheet.columns = names.map(([, name]) => name);
      continue;
    }
    const held = names.flatMap(([column, name]) => {
      const value = cells.get(column);
      return value === undefined || value === '' ? [] : [[name, value] as const];
    });
    if (held.length) sheet.lines.push({ line, record: Object.fromEntries(held) });
    if (sheet.lines.length > MOST_LINES) throw new BadFile('The sheet has too many lines.');
  }
  return sheet;
}
