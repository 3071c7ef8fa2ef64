import { expect, test } from 'vitest';
import { keepsList, nameIn, participantsOf } from './participants';

test('one of those present keeps the list, and a name may hold an "@"', () => {
  const list = participantsOf([
    { uid: 'b2', full_name: 'Bia @ home' },
    { uid: 'a1', full_name: 'Ana' },
  ]);
  expect(['a1', 'b2'].filter((uid) => keepsList(uid, list))).toEqual(['b2']);
  expect(nameIn(list['b2']!.name)).toBe('Bia @ home');
});
