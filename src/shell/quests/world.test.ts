/*
 * Sends quest messages through the real dispatcher to the handlers that `./world` registers on
 * import, with the backend call replaced, and looks at what would have reached the server.
 */
import { expect, test, vi } from 'vitest';
import { call } from '../../backend/call';
import type { FromWorldMessage } from '../../bridge/messages';
import { dispatch } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import './world';

// Vitest lifts this above the imports, so the handlers get the replacement too.
vi.mock('../../backend/call', () => ({ call: vi.fn(async () => ({ news: [] })) }));

test('a step of a quest is taken, whether or not a thing stands behind it', async () => {
  const host = { state: { room: { id: '1', company: 'oficina' } } } as unknown as Host;
  const param = { kind: 'give', writ: 'passeio', job: 0, equip: [] };
  const messages = [{ ...param, triggerKind: 'onClick', entity: { kind: 'item', id: '7' } }, param];
  const take = (one: object) =>
    dispatch({ kind: 'itemWrit', param: one } as unknown as FromWorldMessage, host);
  // Each is pressed twice.
  await Promise.all([...messages, ...messages].map(take));
  const step = { company: 'oficina', step: 'give', quest: 'passeio', job: 0 };
  // Four presses, two calls: the keys are "7,give,passeio,0" and ",give,passeio,0", so each
  // message's repeat is dropped, yet the two don't shut each other out.
  expect(vi.mocked(call).mock.calls).toEqual([
    ['questStep', { ...step, trigger: 'onClick', item: '7', room: '1' }],
    ['questStep', step],
  ]);
});
