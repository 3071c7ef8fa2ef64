/*
 * Tables and small samples pin down what counts as an address to open, as the same space and as a
 * guest's id.
 */
import { describe, expect, it } from 'vitest';
import { isGuest, newId } from './ids';
import { safeUrl } from './safe-url';
import { findSpace, sameSpace } from './same-space';

describe('addresses that may be opened', () => {
  it.each([
    ['https://example.com/a?b=c', 'https://example.com/a?b=c'],
    [' HTTP://example.com ', 'HTTP://example.com'],
    ['/gameevent/1?room=2', '/gameevent/1?room=2'],
    ['//example.com/x', 'https://example.com/x'],
    ['praca.com.br', 'https://praca.com.br'],
    ['praca.com.br:8080/film.mp4', 'https://praca.com.br:8080/film.mp4'],
    ['film.mp4?alt=media', 'film.mp4?alt=media'],
    ['assets/sky.v2/day.png', 'assets/sky.v2/day.png'],
    ['javascript:alert(1)', undefined],
    ['java\nscript:alert(1)//https://', undefined],
    ['\u0001javascript:alert(1)', undefined],
    ['data:text/html,x', undefined],
    ['/\\example.com', undefined],
    ['', undefined],
    [['https://example.com'], undefined],
  ])('%s', (address, expected) => {
    // A refused address comes back as undefined, neither as an empty text nor as an error. The
    // last row wraps a good address in an array, so being a text is part of the rule.
    expect(safeUrl(address)).toBe(expected);
  });
});

it('names a space by number, text or not at all', () => {
  expect(sameSpace(2, '2')).toBe(true);
  expect(sameSpace(undefined, 0)).toBe(true);
  expect(sameSpace('', '1')).toBe(false);
  expect(findSpace([{ id: 5 }, { id: 1 }], '1')).toEqual({ id: 1 });
  // Spaces without ids are found by their position, counted from 0.
  expect(findSpace([{}, { name: 'second' }] as { id?: number }[], 1)).toEqual({ name: 'second' });
  // Position 1 is filled here, but its entry has an id of its own, so the position doesn't count.
  expect(findSpace([{ id: 5 }, { id: 6 }], 1)).toBeUndefined();
});

it('never gives an id twice, and tells guests from people with an account', () => {
  const ids = Array.from({ length: 50 }, newId);
  expect(new Set(ids).size).toBe(50);
  expect(['-1700000000000', 'helena', '', '0x1'].map(isGuest)).toEqual([true, false, false, true]);
});
