/*
 * Checks who may change an event's banned list through banFromEvent. Each call yields its status
 * together with the list stored afterwards, so a refusal also has to leave the list alone.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Fields } from '../contracts';
import { openTown, type Town } from './testing';

let town: Town;
beforeAll(async () => {
  const events = new Map<string, Fields>([['events/5', { admins: ['eva', 'rui'], banned: ['old'] }]]);
  town = await openTown(['eva', 'ben'], events);
});
afterAll(() => town.close());

test('who runs the event sends people away from it and calls them back', async () => {
  const set = async (as: string, uid: string, banned: boolean) => {
    const { status } = await town.ask('/functions/main/banFromEvent', {
      as,
      body: { event: '5', uid, banned },
    });
    return [status, (await town.documents.get('events/5'))?.banned];
  };
  expect(await set('ben', 'eva', true)).toEqual([403, ['old']]);
  // Even an admin cannot ban a fellow admin.
  expect(await set('eva', 'rui', true)).toEqual([409, ['old']]);
  // The second time succeeds as well, but ben stands in the list once.
  for (const _ of [1, 2]) expect(await set('eva', 'ben', true)).toEqual([200, ['old', 'ben']]);
  expect(await set('eva', 'ben', false)).toEqual([200, ['old']]);
});
