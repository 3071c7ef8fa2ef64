/*
 * Pins the date format both ways in local time, so the results don't depend on the machine's time
 * zone.
 */
import { expect, test } from 'vitest';
import { longToDate, readDay, stringToMilis } from './date-text';

test('a moment is written and read back', () => {
  // Months count from zero in `Date`: 2 is March.
  const time = new Date(2024, 2, 5, 9, 7).getTime();
  expect(longToDate(time)).toBe('5/03/2024 09:07');
  expect(stringToMilis('5/03/2024 09:07')).toBe(time);
  expect(stringToMilis(' 05/3/2024  9:07 ')).toBe(time);
});

// `Date` would roll 31/02/2024 over to 2 March; the parser must notice that.
test.each([
  '',
  '5/03/2024',
  '31/02/2024 10:00',
  '5/13/2024 10:00',
  '5/03/2024 24:00',
  '5/03/2024 10:60',
  'amanhã',
])('"%s" names no moment', (text) => expect(stringToMilis(text)).toBeNaN());

test('a day begins at its midnight', () => {
  expect(readDay('30/04/2022')).toBe(new Date(2022, 3, 30).getTime());
  expect(readDay('30/04')).toBeNaN();
});
