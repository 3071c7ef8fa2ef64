import { safeUrl } from '../safe-url';
import { numberFrom } from '../typed-number';
import type { GridRectangle } from './grids';
import type { RoomRecord } from './record';
import type { LegacyBackground, SpaceTransition } from './spaces';

/** A line of a sheet: the column's name with what stands there. Empty cells are missing. */
export type SheetRecord = Readonly<Record<string, string | number | boolean>>;

/** What is wrong in a line, and in which column; `noSpace` is about the whole line. */
export interface LayoutFault {
  column: string;
  is: 'noNumber' | 'noSize' | 'noAddress' | 'missing' | 'noSpace';
}

/** What a line of the sheet brings into the room, or why it can't. */
export interface LayoutLine {
  line: number;
  faults: LayoutFault[];
  cell: LegacyBackground;
  walls: GridRectangle[];
}

const CELL = ['x', 'y', 'x0', 'y0', 'x1', 'y1'] as const;
/** Up to four walls and four ways a line, each in columns of its own. */
const WALLS = ['cs', 'ci', 'ce', 'cd'] as const;
const WAYS = ['s', 'e', 'i', 'd'] as const;
/** A sheet without these is about something else. */
export const LAYOUT_COLUMNS: readonly string[] = [...CELL, 'img'];
/** In the first column of a group that the line doesn't have. */
const NONE = -1;
/** How an address begins, for whoever writes the first sheet. Left like that, the space has no picture yet. */
const TO_FILL_IN = 'https://';

/** The known columns that a sheet lacks. */
export const missingColumns = (columns: readonly string[]): string[] =>
  LAYOUT_COLUMNS.filter((column) => !columns.includes(column));

/** What a sheet would make of a room. Nothing is to be done while any line has a fault. */
export const readLayout = (lines: readonly { line: number; record: SheetRecord }[]): LayoutLine[] =>
  lines.map(({ line, record }) => new LineReader(record).read(line));

/** Everything that the lines bring together. */
export const layoutOf = (
  lines: readonly LayoutLine[],
): Required<Pick<RoomRecord, 'background' | 'collisions'>> => ({
  background: lines.map(({ cell }) => cell),
  collisions: lines.flatMap(({ walls }) => walls),
});

class LineReader {
  private readonly faults: LayoutFault[] = [];

  constructor(private readonly record: SheetRecord) {}

  read(line: number): LayoutLine {
    const [x, y, x0, y0, x1, y1] = CELL.map((column) => this.number(column)) as [
      number, number, number, number, number, number,
    ]; // prettier-ignore
    const transitions = WAYS.filter((name) => this.has(`${name}id`)).map((name) => this.way(name));
    const photo = {
      img: this.address('img'),
      ...(this.record['simg'] !== undefined && { simg: this.address('simg') }),
      kind: 'sphere',
      ...this.optional('ra'),
      ...this.optional('ry'),
      transitions,
    };
    const walls = WALLS.filter((name) => this.has(`${name}x`)).map((name) => this.wall(name));
    return { line, faults: this.faults, cell: { x, y, x0, y0, x1, y1, photo }, walls };
  }

  /** An empty cell means no group as well. */
  private has(column: string): boolean {
    const value = this.record[column];
    return value !== undefined && (typeof value === 'string' ? numberFrom(value) : value) !== NONE;
  }

  private way(name: string): SpaceTransition {
    const [x, y, z] = ['x', 'y', 'z'].map((axis) => this.number(name + axis)) as [number, number, number];
    return { x, y, z, idx: this.number(`${name}id`) };
  }

  private wall(name: string): GridRectangle {
    const [x, y] = [this.number(`${name}x`), this.number(`${name}y`)];
    const [w, h] = [this.size(`${name}w`), this.size(`${name}h`)];
    return { x, y, w, h, v: 1 };
  }

  private optional(column: 'ra' | 'ry'): { [name: string]: number } {
    return this.record[column] === undefined ? {} : { [column]: this.number(column) };
  }

  private size(column: string): number {
    const value = this.number(column);
    return value > 0 || this.isFaulty(column) ? value : this.fail(column, 'noSize', 1);
  }

  private number(column: string): number {
    const written = this.record[column];
    if (written === undefined) return this.fail(column, 'missing', 0);
    const value = typeof written === 'string' ? numberFrom(written) : Number(written);
    return Number.isFinite(value) && typeof written !== 'boolean' ? value : this.fail(column, 'noNumber', 0);
  }

  private address(column: string): string {
    const written = String(this.record[column] ?? '').trim();
    if (!written || written === TO_FILL_IN) return '';
    return safeUrl(written) ?? this.fail(column, 'noAddress', '');
  }

  private isFaulty(column: string): boolean {
    return this.faults.some((fault) => fault.column === column);
  }

  private fail<T>(column: string, is: LayoutFault['is'], instead: T): T {
    this.faults.push({ column, is });
    return instead;
  }
}

/** Something to begin with: a cell with one wall and a way to the next. */
export const layoutExample: readonly SheetRecord[] = [0, 1].map((at) => ({
  ...{
    x: 10 * at,
    y: 0,
    x0: 10 * at,
    y0: 0,
    x1: 10 * at + 9,
    y1: 9,
    img: TO_FILL_IN,
    simg: TO_FILL_IN,
    ra: 5,
    ry: 0,
  },
  ...Object.assign({}, ...WALLS.map((name, i) => group(name, 'xywh', i ? undefined : [10 * at, 0, 10, 1]))),
  ...Object.assign(
    {},
    ...WAYS.map((name, i) => group(name, ['id', 'x', 'y', 'z'], i ? undefined : [1 - at, 3, 0, 0])),
  ),
}));

function group(name: string, fields: Iterable<string>, values: number[] = [NONE, 0, 0, 0]): SheetRecord {
  return Object.fromEntries(Array.from(fields, (field, at) => [name + field, values[at]!]));
}
