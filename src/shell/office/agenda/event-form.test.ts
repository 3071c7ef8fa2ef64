/*
 * Checks how the form of an event is judged, turned into record fields and filled in for something
 * new. A single valid form serves as the base, and the cases lay typed values over it.
 */
import { expect, test } from 'vitest';
import { faultsOf, formOf, newForm, typedFields, USUAL } from './event-form';

/**
 * Months count from zero, so 3 is April, and the time is local: this is 1/04/2026 08:30 as the
 * form writes it.
 */
const start = new Date(2026, 3, 1, 8, 30).getTime();
const form = formOf({ id: 'feira', name: 'Feira', start, end: start + USUAL });

// An end equal to the start is already a fault. A start that can't be read leaves the end alone,
// since a comparison with NaN is false.
test.each([
  [{}, {}],
  [{ id: ' ' }, { id: 'EVENT_ID_WRONG' }],
  [{ id: 'a/b' }, { id: 'EVENT_ID_WRONG' }],
  [{ id: '..' }, { id: 'EVENT_ID_WRONG' }],
  [{ start: '1/04/2026' }, { start: 'DATE_TIME_WRONG' }],
  [{ end: '1/04/2026 08:30' }, { end: 'DATE_BEFORE' }],
  [
    { name: ' ', end: 'x' },
    { name: 'EVENT_NAME_MISSING', end: 'DATE_TIME_WRONG' },
  ],
])('what is wrong with %j', (typed, faults) => {
  expect(faultsOf({ ...form, ...typed })).toEqual(faults);
});

test('of an older event only what is typed is judged', () => {
  const older = { ...form, name: '', end: form.start };
  expect(faultsOf(older, { description: 'Na praça' })).toEqual({});
  expect(faultsOf({ ...older, start: '' }, { name: '', start: '' })).toEqual({
    name: 'EVENT_NAME_MISSING',
    start: 'DATE_TIME_WRONG',
  });
  // Typing the start, even unchanged, brings the end under judgement too.
  expect(faultsOf(older, { start: older.start })).toEqual({ end: 'DATE_BEFORE' });
});

test('only what was typed is stored', () => {
  expect(typedFields({ start: '1/04/2026 08:30', color: '#ffffff' })).toEqual({ start, color: '#ffffff' });
});

test('something new ends an hour after the start that is typed, until its end is', () => {
  // Nine hours from 08:30 give 17:30, which tells an end that was kept from one that was derived.
  const talk = { id: '1', name: 'Fala', start, end: start + 9 * USUAL };
  const endOf = (typed: object) => newForm(talk, typed).end;
  expect(endOf({ name: 'Roda' })).toBe('1/04/2026 17:30');
  expect(endOf({ start: '2/04/2026 19:00' })).toBe('2/04/2026 20:00');
  expect(endOf({ start: '2/04/2026 19:00', end: '2/04/2026 21:00' })).toBe('2/04/2026 21:00');
});
