/*
 * Checks that blocks counted from a fixed message keep their ids and rows when rows are added at
 * both ends.
 */
import { expect, test } from 'vitest';
import { inBlocks, type Row } from './rows';

const rowsFrom = (first: number, last: number) =>
  Array.from({ length: last - first }, (_, at) => ({ message: { key: `k${first + at}` } }) as Row);

test('older and newer messages leave the blocks that stand as they are', () => {
  const before = inBlocks(rowsFrom(500, 560), 'k500');
  // k500 now stands at 200: older rows get the ids -7 to -1, and its own block stays 0.
  const after = inBlocks(rowsFrom(300, 575), 'k500');
  expect(after.flatMap(({ rows }) => rows)).toHaveLength(275);
  for (const { id, rows } of before)
    expect(after.find((block) => block.id === id)?.rows.map(({ message }) => message.key)).toEqual(
      rows.map(({ message }) => message.key),
    );
});
