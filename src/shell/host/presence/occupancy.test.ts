/*
 * Checks that peopleIn asks for both the right space and an open page.
 */
import { expect, test } from 'vitest';
import { peopleIn } from './occupancy';

test('a space holds only those who still have a page open in the room', () => {
  const places = [
    { uid: 'ana', sp: 2 },
    { uid: 'ben', sp: '2' },
    { uid: 'eva', sp: 2 },
    { uid: 'leo', sp: 2 },
    { uid: 'rui', sp: 3 },
  ];
  const attendees = {
    ana: { tab: true },
    ben: { old: false, tab: true },
    eva: { tab: false },
    rui: { tab: true },
  };
  // Ana and ben count, since '2' matches 2 and one open page is enough. Eva's page is closed, leo
  // has none, rui is in space 3.
  expect(peopleIn(2, places, attendees)).toBe(2);
});
