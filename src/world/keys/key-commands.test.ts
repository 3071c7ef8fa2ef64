/*
 * Drives the key commands with a clock set by hand, so that the pause between presses is tested
 * without waiting.
 */
import { expect, test } from 'vitest';
import { KeyCommands } from './key-commands';

test('a key acts once a second; with Alt it keeps nobody waiting', () => {
  let now = 0;
  const keys = new KeyCommands(() => now);
  const done: string[] = [];
  keys.define(109, () => done.push('smaller'));
  keys.define(84, () => done.push('move'));
  keys.define(84, () => done.push('record'), true);
  const press = (at: number, key: number | string, alt = false) => {
    now = at;
    return keys.doKeyCommand(key, alt);
  };
  press(0, 84, true);
  // The Alt press at 0 started no pause, so this runs and blocks until 1200: 900 is swallowed,
  // 1300 runs.
  press(200, '109');
  press(900, 109);
  press(1300, 109);
  expect(done).toEqual(['record', 'smaller', 'smaller']);
  // Whoever walks can still use the commands.
  expect(press(3000, 87)).toBe(false);
  expect(press(3001, 84)).toBe(true);
  expect(done.at(-1)).toBe('move');
});
