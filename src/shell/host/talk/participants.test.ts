/*
 * Checks the pure functions behind the list of participants: who writes it, how a name is read
 * back from it, and who remains on it when the door is locked.
 */
import { expect, test } from 'vitest';
import { keepsList, nameIn, participantsOf, stillInside } from './participants';

test('one of those present keeps the list, and a name may hold an "@"', () => {
  const list = participantsOf([
    { uid: 'b2', full_name: 'Bia @ home' },
    { uid: 'a1', full_name: 'Ana' },
  ]);
  // 'b2' <= 'a1' is false, so a1 gives way to b2, the greatest id.
  expect(['a1', 'b2'].filter((uid) => keepsList(uid, list))).toEqual(['b2']);
  expect(nameIn(list['b2']!.name)).toBe('Bia @ home');
});

test('behind a locked door nobody is listed who only waits there', () => {
  const [ana, bia, caio] = ['ana', 'bia', 'caio'].map((uid) => ({ uid, full_name: uid }));
  const present = participantsOf([ana!, bia!, caio!]);
  // 'gone' is listed but not present, so it never appears.
  const listed = participantsOf([ana!, { uid: 'gone' }]);
  const seenBy = (uid: string, isIn: boolean) => Object.keys(stillInside(present, listed, { uid, isIn }));
  expect(seenBy('bia', false)).toEqual(['ana']);
  expect(seenBy('bia', true)).toEqual(['ana', 'bia']);
  // Whoever has loaded the page anew waits again.
  expect(seenBy('ana', false)).toEqual([]);
});
