import type { Database, RangeOptions } from 'lmdb';

const PAGE = 64;
/** A page of long rows ends after so many milliseconds. */
const LONGEST = 2;

interface Row<V> {
  key: string;
  value: V;
}

/**
 * The rows of a range, read a page at a time. A cursor that stays open while others write ends the process, so no
 * reading that goes on later may hold one.
 */
export function* rowsOf<V>(
  table: Database<V, string>,
  { start, end }: Pick<RangeOptions, 'start' | 'end'> = {},
): Generator<Row<V>> {
  let from: RangeOptions = { start };
  for (;;) {
    const page: Row<V>[] = [];
    const late = performance.now() + LONGEST;
    let isCut = false;
    for (const row of table.getRange({ ...from, end, limit: PAGE })) {
      page.push(row);
      isCut = performance.now() > late;
      if (isCut) break;
    }
    yield* page;
    if (!isCut && page.length < PAGE) return;
    from = { start: page.at(-1)!.key, exclusiveStart: true };
  }
}
