/*
 * Checks that a birthday comes out as the same day in time zones from Hawaii to New Zealand, both
 * as stored now and as a local midnight.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { birthdateOf, dayOf } from './birthday';

afterEach(() => vi.unstubAllEnvs());

test('a birthday is the same day wherever it was typed and wherever it is read', () => {
  const midnights = ['America/Sao_Paulo', 'Europe/Lisbon', 'Pacific/Honolulu', 'Pacific/Auckland'].map(
    (zone) => {
      vi.stubEnv('TZ', zone);
      // In Auckland that midnight is 11:00 on 7 January in Greenwich; the 13 hours that dayOf()
      // adds bring it to 0:00 on the 8th.
      return [birthdateOf('1970-01-01')!, new Date('1990-01-08T00:00').getTime()] as const;
    },
  );
  for (const [typed, earlier] of midnights)
    expect([dayOf(typed), dayOf(earlier)]).toEqual(['1970-01-01', '1990-01-08']);
  // The first day of 1970 would be 0, which stands for no birthday, so birthdateOf() has to give
  // 1.
  expect(midnights.every(([typed]) => typed)).toBe(true);
});
