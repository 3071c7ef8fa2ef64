/*
 * Checks which kinds are held back for want of something to choose, and that only an answer
 * without such kinds is remembered for the room.
 */
import { expect, test, vi } from 'vitest';
import type { Offers } from '../actions/offers/offers.service';
import { emptyKinds } from './offered-kinds';

test('a quest is offered as soon as somebody has written one, and lists that hold something are read once', async () => {
  const written: Record<string, string[]> = { npcs: ['Rosa'], quests: [] };
  const list = vi.fn(async (kind: string) => written[kind]);
  const offers = { state: { room: { id: 'patio' } }, list } as unknown as Offers;
  // Rosa is there, so `npcTalk` is not named; both kinds that need a quest are.
  expect(await emptyKinds(offers)).toEqual(['writAction', 'writSecondAction']);
  written['quests'] = ['The lost key'];
  expect(await emptyKinds(offers)).toEqual([]);
  // Counted after an empty answer, which is the one that is kept.
  const asked = list.mock.calls.length;
  expect(await emptyKinds(offers)).toEqual([]);
  expect(list).toHaveBeenCalledTimes(asked);
});
