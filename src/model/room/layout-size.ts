import type { LayoutLine } from './layout-sheet';
import type { RoomRecord } from './record';

/** Bytes that the store takes for one record, as it counts them; the rest is left for what is added to the room later. */
const MOST = 1_048_576 - 48_576;

/** Marks the lines for which the room's record has no space any more. */
export function markOverflow(room: RoomRecord, lines: readonly LayoutLine[]): void {
  const { background: _, collisions: __, ...rest } = room;
  let size = storedSize(rest);
  for (const { cell, walls, faults } of lines) {
    size += storedSize(cell) + storedSize(walls);
    if (size > MOST) faults.push({ column: '', is: 'noSpace' });
  }
}

const encoder = new TextEncoder();
const textSize = (text: string) => encoder.encode(text).length + 1;

/** What a value takes in the store: numbers 8 bytes, texts their letters and one more, names of fields as well. */
function storedSize(value: unknown): number {
  if (typeof value === 'string') return textSize(value);
  if (typeof value === 'number') return 8;
  if (Array.isArray(value)) return value.reduce((sum: number, one) => sum + storedSize(one), 0);
  if (typeof value !== 'object' || value === null) return 1;
  return Object.entries(value).reduce(
    (sum, [name, one]) => (one === undefined ? sum : sum + textSize(name) + storedSize(one)),
    0,
  );
}
