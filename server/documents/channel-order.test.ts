import { expect, test } from 'vitest';
import { Share } from '../fairness/budget';
import { Channel, type Stream } from './channel';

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
  for (const n of arrivals) channel.receive(n, [{ n }]);
  expect(taken).toEqual([{ n: 0 }, { n: 1 }, { n: 2 }]);
});
