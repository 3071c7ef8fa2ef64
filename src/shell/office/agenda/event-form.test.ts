import { expect, test } from 'vitest';
import { faultsOf, formOf, typedFields } from './event-form';

const start = new Date(2026, 3, 1, 8, 30).getTime();
const form = formOf({ id: 'feira', name: 'Feira', start, end: start });

test.each([
  [{}, {}],
  [{ id: ' ' }, { id: 'EVENT_ID_WRONG' }],
  [{ id: 'a/b' }, { id: 'EVENT_ID_WRONG' }],
  [{ id: '..' }, { id: 'EVENT_ID_WRONG' }],
  [{ start: '1/04/2026' }, { start: 'DATE_TIME_WRONG' }],
  [{ end: '1/04/2026 08:29' }, { end: 'DATE_BEFORE' }],
  [
    { name: ' ', end: 'x' },
    { name: 'EVENT_NAME_MISSING', end: 'DATE_TIME_WRONG' },
  ],
])('what is wrong with %j', (typed, faults) => {
  expect(faultsOf({ ...form, ...typed })).toEqual(faults);
});

test('only what was typed is stored', () => {
  expect(typedFields({ start: '1/04/2026 08:30', color: '#ffffff' })).toEqual({ start, color: '#ffffff' });
});
