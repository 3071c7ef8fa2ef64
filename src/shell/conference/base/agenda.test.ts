/*
 * Pins down how activities are placed in time: which are on, coming or over, which one a visitor
 * is led to, and which one is still remembered afterwards. Small plain numbers stand in for times
 * wherever only their order matters, and whole days are used for the week-long memory. The moment
 * is passed in as an argument, so no clock has to be faked.
 */
import { expect, it } from 'vitest';
import type { EventOnAppBean } from '../../../model/agenda';
import { lastOf, nextOf } from '../../services/programme';
import { activitiesAt } from './agenda';
import { longToDate } from '../../services/date-text';

/**
 * The id serves as the name too, so that expectations can be read as lists of ids.
 */
const activity = (id: string, start: number, end: number): EventOnAppBean => ({ id, name: id, start, end });

it('knows what is on, what comes and what has been', () => {
  // Around the moment 10 these cover both edges: one starts exactly then, one ends exactly then,
  // and the last has no times at all.
  const all = [
    activity('on', 5, 15),
    activity('begins now', 10, 20),
    activity('ends now', 5, 10),
    activity('later', 11, 20),
    { id: 'whenever', name: '' } as EventOnAppBean,
  ];
  const { current, next, old } = activitiesAt(10, all);
  const ids = [current, next, old].map((list) => list.map(({ id }) => id));
  // Both comparisons are strict, so a start of 10 is neither before nor after 10 and falls through
  // to old, as does an end of 10. Comparisons with undefined are false, which takes the one
  // without times there too. Within a list the given order is kept.
  expect(ids).toEqual([['on'], ['later'], ['begins now', 'ends now', 'whenever']]);
});

it('writes a moment down as agendas do', () => {
  // Months count from 0 in this constructor, so 2 is March. The day stays without a leading zero,
  // while month, hour and minute get one.
  expect(longToDate(new Date(2024, 2, 5, 9, 7).getTime())).toBe('5/03/2024 09:07');
});

it('leads to what is on, then to what comes next', () => {
  const [over, long, short, later] = [
    activity('over', 0, 9),
    activity('long', 1, 90),
    activity('short', 8, 12),
    activity('later', 20, 30),
  ];
  // On at 10 as well, with a later start and an earlier end than short, but it belongs to another
  // activity through father.
  const talk = { ...activity('talk', 9, 11), father: 'short' };
  // At 10, long (1 to 90), short (8 to 12) and talk (9 to 11) are all on; short is expected,
  // neither the longer one nor the one with a father.
  expect(nextOf([over, later, long, short, talk], 10)?.id).toBe('short');
  // Nothing is on at 10 here, as over ended at 9, so the one that starts at 20 is the answer.
  expect(nextOf([over, later], 10)?.id).toBe('later');
  expect(nextOf([over], 10)).toBeUndefined();
});

it('remembers for a week who came', () => {
  const day = 24 * 60 * 60_000;
  // There is a gap between the end of second at day 2 and the start of later at day 5, so that
  // remembering can be told apart from being on.
  const [first, second, later] = [
    activity('first', 0, day),
    activity('second', day, 2 * day),
    activity('later', 5 * day, 6 * day),
  ];
  const at = (days: number) => lastOf([first, second, later], days * day)?.id;
  // At day 3 both first and second have ended within the week, and the more recent one wins. At
  // day 12 later has been over for 6 days and is still found; at day 14 it has been over for 8 and
  // is not.
  expect([0.5, 1.5, 3, 5.5, 12, 14].map(at)).toEqual([
    'first',
    'second',
    'second',
    'later',
    'later',
    undefined,
  ]);
});
