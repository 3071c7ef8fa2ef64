/*
 * Checks two rules of the dispatcher: a press wrapped in `once` isn't asked again while its answer
 * is pending, and a failing handler leads to a toast only for some faults. Handlers are registered
 * in one module-wide map that outlives each case, so every case needs a kind of its own.
 */
import { expect, test, vi } from 'vitest';
import { CallRefused } from '../../../backend/call';
import type { FromWorldMessage } from '../../../bridge/messages';
import { dispatch, handle, once } from './dispatcher';
import type { Host } from './host';

test('a thing that is pressed twice asks once, while others may ask, and asks again after its answer', async () => {
  const answers: (() => void)[] = [];
  const ask = vi.fn((_message: { id?: string }) => new Promise<void>((resolve) => answers.push(resolve)));
  const press = once(ask);
  const host = {} as Host;
  const first = press({ id: 'door' }, host);
  // Returns at once because 'door' is still being asked; if it asked again, this await would hang,
  // as nothing has been answered yet.
  await press({ id: 'door' }, host);
  const other = press({ id: 'gate' }, host);
  answers.forEach((answer) => answer());
  // `once` forgets a thing only in its `finally`, so the first press must have ended before 'door'
  // can ask again.
  await Promise.all([first, other]);
  void press({ id: 'door' }, host);
  expect(ask.mock.calls.map(([{ id }]) => id)).toEqual(['door', 'gate', 'door']);
});

const denied = Object.assign(new Error('no'), { name: 'FirebaseError', code: 'permission-denied' });

test.each<[what: string, fault: Error, told: string[]]>([
  ['the store refuses', denied, ['REFUSED_notAllowed']],
  ['the server refuses', new CallRefused(409, 'no', 'gone'), ['REFUSED_gone']],
  ['the connection is lost', new TypeError('Failed to fetch'), ['REFUSED_unknown']],
  ['the page itself is wrong about', new TypeError('x is undefined'), []],
])('whoever does something in the world that %s hears of it', async (what, fault, told) => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  // The case's title serves as its kind, since `handle` throws on one that is taken.
  const kind = what as FromWorldMessage['kind'];
  handle(kind, () => Promise.reject(fault));
  const notes: string[] = [];
  const host = { text: (key: string) => key, toasts: { show: (text: string) => notes.push(text) } };
  // Two at once are told once.
  for (let i = 0; i < 2; i++) await dispatch({ kind } as FromWorldMessage, host as unknown as Host);
  expect(notes).toEqual(told);
  logged.mockRestore();
});
