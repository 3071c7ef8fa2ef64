/*
 * Channels are driven directly here, with hand-made streams and no network. One test hands in
 * numbered messages out of order and repeated; the other wakes many streams at once and looks at
 * how far they get in one turn.
 */
import { setImmediate } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { Share } from '../fairness/budget';
import { Channel, type Stream, type Wake } from './channel';
import type { Answering } from './requests';

test.each([
  ['in order', [0, 1, 2]],
  ['one overtakes another', [0, 2, 1]],
  ['backwards, and some twice', [2, 1, 2, 0, 1]],
])('a client’s messages are taken once each and as it sent them: %s', (_, arrivals) => {
  const taken: object[] = [];
  const stream: Stream = {
    share: new Share('here'),
    receive: (message) => taken.push(message),
    take: () => [],
    end() {},
    due: false,
    busy: false,
    tellsOnce: false,
  };
  const channel = new Channel('a', () => stream, expect.unreachable);
  // In the last case 2 and 1 must wait until 0 has come; the second 2 and the final 1 are repeats
  // and must not be taken again.
  for (const n of arrivals) channel.receive(n, [{ n }]);
  expect(taken).toEqual([{ n: 0 }, { n: 1 }, { n: 2 }]);
});

test('whoever follows much hears of it piece by piece, and others have their turn meanwhile', async () => {
  const answer = { once() {}, write() {}, end() {} } as unknown as Answering;
  let told = 0;
  const wakes = Array.from({ length: 20 }, () => {
    let due = false;
    let wake!: Wake;
    const stream: Stream = {
      share: new Share('here', 'ana'),
      receive() {},
      take() {
        // Blocks for two milliseconds without yielding, so that all twenty need at least forty.
        for (const end = performance.now() + 2; performance.now() < end;);
        due = false;
        told++;
        return ['1'];
      },
      end() {},
      get due() {
        return due;
      },
      busy: false,
      tellsOnce: false,
    };
    const open = (given: Wake) => ((wake = given), stream);
    new Channel('a', open, expect.unreachable).fetch(answer, 0, true);
    return () => {
      due = true;
      wake(false);
    };
  });
  for (const wake of wakes) wake();
  await setImmediate();
  // After a single turn of the event loop some must still be waiting; the next line makes sure
  // that none is forgotten.
  expect(told).toBeLessThan(wakes.length);
  await vi.waitFor(() => expect(told).toBe(wakes.length));
});
