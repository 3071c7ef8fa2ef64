/*
 * Checks how `WhileAway` treats notices from before the user came: `holds` gathers some kinds into
 * one toast, while `queues` has others asked one at a time. Timers are faked, so the pause before
 * the toast passes at once, and a stubbed `document` says whether anybody is looking.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Notice } from './reactions';
import { WhileAway } from './while-away';

/**
 * Open trades by person: whatever ben offered is settled by now, while ana still has two waiting.
 */
const offers: Record<string, number> = { ana: 2, ben: 0 };
vi.mock('../../../backend/call', () => ({
  call: async (_name: string, { uid }: { uid: string }) =>
    Array.from({ length: offers[uid]! }, () => ({ from: uid })),
}));
beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('document', { hidden: false });
});
afterEach(() => void vi.useRealTimers());

/**
 * Hands over notices that are five seconds old unless they bring their own `time`, lets all timers
 * run, and returns what was held, which toasts appeared and how many notices were taken singly.
 */
async function comeBackTo(...notices: Partial<Notice>[]) {
  const show = vi.fn();
  const take = vi.fn();
  const host = {
    backend: { items: { list: async () => [] } },
    state: { event: { id: '1' }, instagramUser: { uid: 'eva' } },
    toasts: { show },
    text: (key: string) => key,
  };
  const away = new WhileAway(host as never, take);
  const held = notices.map((notice) => away.holds({ time: Date.now() - 5000, ...notice } as Notice));
  await vi.runAllTimersAsync();
  return { held, told: show.mock.calls.map(([text]) => text as string), taken: take.mock.calls.length };
}
const offer = (senderUid: string) => ({ kind: 'trade', link: 'offered', senderUid, senderName: senderUid });

test('what waited is told in one line, without what is settled', async () => {
  const gift = { kind: 'gift', senderUid: 'ben', senderName: 'ben' };
  // Ana is asked about once although she offers twice, and has 2 open trades; ben adds 0. The gift
  // counts 1 and so gets the singular, and two names still fit into the line.
  const { told, taken } = await comeBackTo(offer('ana'), offer('ana'), offer('ben'), gift);
  expect([told, taken]).toEqual([['AWAY: 2 AWAY_OFFERS, 1 AWAY_GIFT (ana, ben)'], 0]);
  // Both offers are settled, so the count is 0 and neither a toast nor a question follows.
  expect(await comeBackTo(offer('ben'), offer('ben'))).toMatchObject({ told: [], taken: 0 });
});

test('questions that waited, or came while nobody looked, are asked one after the other until one leaves', async () => {
  const asked: string[] = [];
  const answers: (() => void)[] = [];
  const away = new WhileAway({} as never, ({ key }) => {
    asked.push(key);
    return new Promise((answer) => answers.push(answer));
  });
  const before = { kind: 'askContact', subject: '', time: Date.now() - 5000 };
  for (const key of ['first', 'second']) away.queues({ ...before, key });
  // Later than the start, so from here only `document.hidden` decides whether a notice waits.
  const now = { ...before, time: Date.now() + 9 };
  expect(away.queues({ ...now, key: 'now' })).toBe(false);
  vi.stubGlobal('document', { hidden: true });
  expect(away.queues({ ...now, key: 'third' })).toBe(true);
  // Old and hidden would both make it wait, but a call is among the kinds told at once.
  expect(away.queues({ ...before, key: 'call', kind: 'newCellJitsi' })).toBe(false);
  await vi.runAllTimersAsync();
  // The first promise is still open, and the next turn starts only when it resolves.
  expect(asked).toEqual(['first']);
  answers[0]!();
  await vi.runAllTimersAsync();
  expect(asked).toEqual(['first', 'second']);
  answers[1]!();
  await vi.runAllTimersAsync();
  expect(asked).toEqual(['first', 'second', 'third']);
  away.queues({ ...before, key: 'fourth' });
  // The fourth is already queued, but its turn comes after the end, so it is skipped.
  away.end();
  answers[2]!();
  await vi.runAllTimersAsync();
  expect(asked).toEqual(['first', 'second', 'third']);
});

test('a notice that can’t be told keeps none of the others from their turn', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const told: string[] = [];
  const away = new WhileAway({} as never, async ({ key }) => {
    // The rejection is caught within the queue, so the chain goes on to the next notice.
    if (key === 'broken') throw new Error(key);
    told.push(key);
  });
  for (const key of ['broken', 'whole']) away.queues({ kind: 'text', subject: '', time: 1, key });
  await vi.runAllTimersAsync();
  expect(told).toEqual(['whole']);
});

test('a single one is shown as if it had just come, and a phone that rings is never kept waiting', async () => {
  // Ana has two open trades, yet only one notice waited: the number of notices decides, so it is
  // taken singly instead of summed up.
  expect(await comeBackTo(offer('ana'))).toMatchObject({ told: [], taken: 1 });
  // The call is of no kind that `holds` gathers, and the offer is newer than the start.
  expect(
    (await comeBackTo({ kind: 'newCellJitsi' }, { ...offer('ana'), time: Date.now() + 9 })).held,
  ).toEqual([false, false]);
});
