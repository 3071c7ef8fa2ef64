/*
 * Starts one service for all cases and posts to it, one after another, the variants that `spoilt`
 * yields of three request bodies. Whatever is sent, the service must neither answer with a status
 * of 500 or more nor log an error.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startService } from './testing/service';
import { spoilt } from './testing/spoilt';

const root = 'projects/demo/databases/(default)/documents';
let service: Awaited<ReturnType<typeof startService>>;
beforeAll(async () => {
  service = await startService();
});
afterAll(() => service.close());

/**
 * Serves as stored field, appended element, filter operand and cursor value, so a map, an array
 * and an integer nested in each other turn up in each of these places.
 */
const value = { mapValue: { fields: { a: { arrayValue: { values: [{ integerValue: '1' }] } } } } };
const field = { fieldPath: 'n' };
const structuredQuery = {
  from: [{ collectionId: 'odd' }],
  where: {
    compositeFilter: { op: 'AND', filters: [{ fieldFilter: { field, op: 'GREATER_THAN', value } }] },
  },
  orderBy: [{ field, direction: 'ASCENDING' }],
  startAt: { values: [value], before: true },
  limit: 3,
};
const questions = {
  commit: {
    writes: [
      {
        update: {
          name: `${root}/odd/1`,
          fields: { n: value, t: { timestampValue: '2024-01-01T00:00:00Z' } },
        },
        updateMask: { fieldPaths: ['n', 't'] },
        updateTransforms: [{ fieldPath: 'l', appendMissingElements: { values: [value] } }],
        currentDocument: { exists: true },
      },
    ],
  },
  batchGet: { documents: [`${root}/odd/1`] },
  runAggregationQuery: {
    structuredAggregationQuery: { structuredQuery, aggregations: [{ alias: 'n', count: {} }] },
  },
};

test.each(Object.entries(questions))(
  'a %s that makes no sense anywhere is its sender’s fault',
  async (call, body) => {
    const failed = vi.spyOn(console, 'error');
    // Keeps the last body sent for each status, so a failure shows one example to repeat.
    const answers = new Map<number, unknown>();
    for (const sent of spoilt(body)) {
      const address = `http://127.0.0.1:${service.port}/v1/${root}:${call}`;
      const { status } = await fetch(address, { method: 'POST', body: JSON.stringify(sent) });
      answers.set(status, sent);
    }
    expect([...answers].filter(([status]) => status >= 500)).toEqual([]);
    // Even an error that is logged behind a status below 500 fails the test.
    expect(failed.mock.calls).toEqual([]);
  },
);
