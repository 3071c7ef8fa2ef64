/*
 * Runs the heartbeat under fake timers on two bare emitters, one that answers each ping at once
 * and one that never does.
 */
import { EventEmitter } from 'node:events';
import { expect, test, vi } from 'vitest';
import type { WebSocket } from 'ws';
import { keepAlive } from './heartbeat';

test('only a connection that answers stays', () => {
  vi.useFakeTimers();
  const socket = (answers: boolean) => {
    const emitter = new EventEmitter();
    return Object.assign(emitter, { ping: () => answers && emitter.emit('pong'), terminate: vi.fn() });
  };
  const [alive, dead] = [socket(true), socket(false)];
  const end = keepAlive([alive, dead] as unknown as WebSocket[]);
  vi.advanceTimersByTime(15_000);
  expect(dead.terminate).not.toHaveBeenCalled();
  // The beat at 30 seconds finds the first ping still unanswered and ends that connection.
  vi.advanceTimersByTime(30_000);
  expect(dead.terminate).toHaveBeenCalled();
  expect(alive.terminate).not.toHaveBeenCalled();
  end();
  vi.useRealTimers();
});
