/*
 * Presses keys on a Keypad and checks its input, its rows and its fault.
 */
import { expect, it } from 'vitest';
import { Keypad, type Key } from './keypad';

/**
 * A single character means its letter key, a longer string a command such as 'erase'.
 */
const type = (keypad: Keypad, ...keys: (Key | string)[]) => {
  for (const key of keys)
    keypad.press(typeof key === 'string' && key.length === 1 ? { letter: key } : (key as Key));
  return keypad.input;
};

// A longest of 0 falls back to twelve, and an erase on empty input changes nothing.
it.each<[string, number | undefined, (Key | string)[], string]>([
  ['no more than the door says', 4, [...'senha'], 'senh'],
  ['twelve where it says nothing', 0, [...'abcdefghijklmno'], 'abcdefghijkl'],
  ['and takes back what there is', undefined, ['erase', 'a', 'ç', 'erase', 'blank', 'b'], 'a b'],
])('takes %s', (_what, longest, keys, input) => expect(type(new Keypad(longest), ...keys)).toBe(input));

it('has capitals and signs, and forgets the fault with the next key', () => {
  const keypad = new Keypad();
  keypad.fault = 'wrong';
  type(keypad, 'capitals');
  expect(keypad.rows[1]![0]).toEqual({ letter: 'Q' });
  type(keypad, 'signs');
  expect(keypad.rows[1]![0]).toEqual({ letter: '!' });
  expect(keypad.fault).toBe('');
});
