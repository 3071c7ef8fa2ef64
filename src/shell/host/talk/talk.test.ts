import { beforeEach, expect, test, vi } from 'vitest';
import { Talk } from './talk';

beforeEach(() => void vi.stubGlobal('sessionStorage', { getItem: () => null, setItem: () => undefined }));

function arrive(locked: boolean) {
  const send = vi.fn();
  const room = { id: '1', locked };
  const talk = new Talk({ send } as never, { room } as never);
  talk.arrive();
  return { talk, room, send };
}

test('a locked room’s conversation is joined once one is let in', () => {
  const { talk, send } = arrive(true);
  expect(talk.admitted()).toBe(false);
  talk.admit();
  talk.admit();
  expect(send.mock.calls).toEqual([['executeJitsiCommand', { params: 'join' }]]);
});

test('who is inside when the room is locked stays inside', () => {
  const { talk, room } = arrive(false);
  room.locked = true;
  expect(talk.admitted()).toBe(true);
});

test('who goes on to a locked room stands outside there', () => {
  const { talk, room } = arrive(false);
  Object.assign(room, { id: '2', locked: true });
  talk.arrive();
  expect(talk.admitted()).toBe(false);
  talk.admit();
  talk.arrive();
  expect(talk.admitted()).toBe(true);
});
