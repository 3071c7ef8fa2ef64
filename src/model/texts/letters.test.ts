/*
 * Tables of inputs and expected results pin down how texts are compared, shortened and shown. The
 * `inOrder` cases compare whole strings, unseen direction marks included, so a missing mark fails
 * even where both look alike.
 */
import { expect, test } from 'vitest';
import { inOrder } from './in-order';
import { cut, initialOf, isBlank, plain } from './letters';

test.each([
  ['José', 'jose'],
  ['İstanbul', 'istanbul'],
  ['Łódź', 'lodz'],
  ['Große Straße', 'grosse strasse'],
])('%s is found by %s', (name, typed) => expect(plain(name)).toBe(plain(typed)));

test.each([
  ['👩‍🔬 Ana', '👩‍🔬'],
  ['e\u0301lodie', 'E\u0301'],
  [' 🇧🇷', '🇧🇷'],
  ['', ''],
])('%j is shown as %j where there is no picture', (name, initial) => expect(initialOf(name)).toBe(initial));

test('no letter is cut in two', () => {
  // The emoji fills UTF-16 units 3 to 7, so a limit of 7 falls inside it and the cut goes back to
  // 3, while 8 just holds it.
  expect(cut('Oi 👩‍🔬!', 7)).toBe('Oi ');
  expect(cut('Oi 👩‍🔬!', 8)).toBe('Oi 👩‍🔬');
});

test('a name has something to be seen', () => {
  expect(['', ' \u200b', '\u3164', '\u2800\u00ad'].filter((name) => !isBlank(name))).toEqual([]);
  expect(['李', 'O', '🦊', '1'].filter(isBlank)).toEqual([]);
});

// "0.1" and "21" keep their plural because a point or a digit stands right before the 1.
test.each([
  ['Você trancou Barro Ltda..', 'Você trancou Barro Ltda.'],
  ['Vuelve a las 3:00 p. m.. Hasta luego.', 'Vuelve a las 3:00 p. m. Hasta luego.'],
  ['You joined Where to?.', 'You joined Where to?'],
  ['Wait... Now.', 'Wait... Now.'],
  ['Esse evento custa 1 zintels', 'Esse evento custa 1 zintel'],
  ['It costs 0.1 Zintels, and 21 Zintels are left.', 'It costs 0.1 Zintels, and 21 Zintels are left.'],
])('%s ends once and counts rightly', (sentence, shown) => expect(inOrder(sentence)).toBe(shown));

test.each([
  ['بيت سامر · 85 Zintels', '\u2068بيت سامر\u2069 · 85 Zintels'],
  ['2 × סיר חרס.', '2 × \u2068סיר חרס\u2069.'],
  ['Praça 3 · 85 Zintels', 'Praça 3 · 85 Zintels'],
])('%s keeps its order', (sentence, marked) => expect(inOrder(sentence)).toBe(marked));
