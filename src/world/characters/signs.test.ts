/*
 * Checks that a camera sign hides neither the presence status nor the emoji and clip that belong
 * to it.
 */
import { expect, test } from 'vitest';
import { PRESENCE } from '../../model/position';
import type { Person } from '../client/people';
import { clipOf, emojiOf, stateOf } from './signs';

const DANCES = 27;

test('a camera that is on hides neither that somebody is muted or away nor what they feel', () => {
  const films = (a: number) =>
    ({ signs: { action: 'video', speech: '', volume: -1 }, position: { a } }) as unknown as Person;
  const { present, muted, away } = PRESENCE;
  expect([present, muted, away].map((a) => stateOf(films(a)))).toEqual([
    'video',
    String(muted),
    String(away),
  ]);
  // 'video' is a state and has no clip, so both fall back to presence number 27.
  expect([emojiOf(films(DANCES)), clipOf(films(DANCES))]).toEqual(['27', 'dance']);
});
