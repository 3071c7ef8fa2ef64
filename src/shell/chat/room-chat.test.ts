/*
 * Pins down which lines RoomChat lets the user read, when it listens and where it sends. Some
 * tests hand lines straight to take() and look at the messages and at what goes to the world.
 * Others give it a mock feed and go through start() and say(), where admission and the call's name
 * change along the way.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { RoomLine } from '../../model/chat';
import type { Host } from '../host/core/host';
import { isNear, RoomChat } from './room-chat';

/**
 * By default a line is fresh and comes from ben, one step away on two axes and so within the reach
 * of 2 that holds here.
 */
const line = (_id: number, more: Partial<RoomLine> = {}): RoomLine => ({
  _id,
  createdAt: Date.now(),
  text: 'Oi',
  channel: { x: 1, y: 1, z: 0 },
  user: { _id: 'ben', avatar: '', name: 'Ben' },
  ...more,
});

/**
 * Ana stands at the origin. With a localConference she is in a conversation apart, where distance
 * does not count. There is no backend, so start() and say() cannot be used with this one.
 */
function chat(localConference?: string) {
  const send = vi.fn();
  const state = {
    room: { id: '1' },
    instagramUser: { uid: 'ana', position: { x: 0, y: 0, z: 0 } },
    localConference,
  };
  return {
    send,
    chat: new RoomChat({ state, talk: { callName: () => '' }, world: { send } } as unknown as Host),
  };
}

// Each axis is measured on its own: 2 and -2 are near, although the straight line is about 2.83.
// The floor above is 3 away, over the reach of 2. A channel that is a string is never near.
test.each([
  ['as far as people hear', { x: 6, y: 0 }, { talkDistance: 6 }, true],
  ['farther', { x: 6.1, y: 0 }, { talkDistance: 6 }, false],
  ['near, where the room says nothing', { x: 2, y: -2 }, {}, true],
  ['on the floor above', { x: 0, y: 0, z: 3 }, {}, false],
  ['a report of a fault', '1', {}, false],
])('a line from %s', (_case, channel, room, near) => {
  expect(isNear(channel, { x: 0, y: 0, z: 0 }, room)).toBe(near);
});

test('a line from afar is shown over its writer only, and one told twice is read once', () => {
  const { chat: room, send } = chat();
  for (const told of [line(1), line(1), line(2, { channel: { x: 9 } })]) room.take(told);
  expect(room.messages().map(({ _id }) => _id)).toEqual([1]);
  // The repeated line goes to the world as well; only the list of messages leaves it out.
  expect(send).toHaveBeenCalledTimes(3);

  // An hour is far beyond the 60 seconds in which a line counts as just said, so nothing more is
  // sent.
  room.take(line(3, { createdAt: Date.now() - 3_600_000 }));
  expect(send).toHaveBeenCalledTimes(3);
});

test('one reads what one has written while walking on, and two who write at once both', () => {
  const { chat: room } = chat();
  const ana = { _id: 'ana', avatar: '', name: 'Ana' };
  // Both lines have the id 1, so only the writer tells them apart. Ana's own is kept although its
  // place is 9 away from her.
  for (const told of [line(1, { user: ana, channel: { x: 9 } }), line(1)]) room.take(told);
  expect(room.messages().map(({ user }) => user._id)).toEqual(['ana', 'ben']);
});

// Five minutes is too old to count as just said, and the user's own line does not count however
// new it is.
test.each([
  ['others', {}, true],
  ['others, who were here earlier', { createdAt: Date.now() - 300_000 }, false],
  ['the user, who has just ended it', { user: { _id: 'ana', avatar: '', name: 'Ana' } }, false],
])('what was said is written down for %s', (_case, more, isTranscribed) => {
  const { chat: room } = chat();
  room.take(line(1, { recording: true, ...more }));
  expect(room.isTranscribed()).toBe(isTranscribed);
});

test('in a conversation apart everybody reads everything', () => {
  const { chat: room } = chat('table');
  room.take(line(1, { channel: { x: 90 } }));
  expect(room.messages()).toHaveLength(1);
});

test('whoever comes through a door into a locked room reads and writes there once they are let in, however late', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // From the last room, until this one stands.
  let admitted = true;
  // The feed refuses its first call even if the user is admitted, and any later one while they are
  // not. The refusal comes by a timer, so it arrives only when the clock is moved.
  const hear = vi.fn((_lines: unknown, _told: unknown, refused: (error: Error) => void) => {
    if (!admitted || hear.mock.calls.length === 1) setTimeout(() => refused(new Error('No.')));
    return () => undefined;
  });
  const state = { room: { id: '1', locked: true }, instagramUser: { uid: 'ana', position: { x: 0, y: 0 } } };
  const backend = { feeds: { hear, add: async () => '' } };
  const room = new RoomChat({
    state,
    backend,
    talk: { admitted: () => admitted, callName: () => '' },
  } as unknown as Host);
  room.start();
  admitted = false;
  // The refusal finds the user no longer admitted, so the chat shuts instead of trying again. A
  // minute is far more than five tries, two seconds apart, would need.
  vi.advanceTimersByTime(60_000);
  expect(room.say('Oi')).toBe(false);
  // Forgets the first call, so that the count below is that of admit() alone.
  hear.mockClear();
  admitted = true;
  room.admit();
  expect(hear).toHaveBeenCalledOnce();
  expect(room.say('Oi')).toBe(true);
});

test('what is written in a call is for those in it, from the first moment to the last', () => {
  let call = '';
  const written: string[] = [];
  const backend = {
    feeds: {
      hear: () => () => undefined,
      add: async ({ path }: { path: string }) => void written.push(path),
    },
  };
  const state = { room: { id: '1' }, instagramUser: { uid: 'ana', position: { x: 0, y: 0 } } };
  const room = new RoomChat({ state, backend, talk: { callName: () => call } } as unknown as Host);
  room.start();
  // Nobody calls follow() here: say() does it before it writes, so each line already goes to the
  // place of that moment. The first round changes nothing, the second moves to the call and the
  // third back to the room.
  for (const name of ['', 'ana_ben', '']) {
    call = name;
    room.say('Oi');
  }
  expect(written).toEqual(['talk/room/1', 'talk/room/ana_ben', 'talk/room/1']);
});
