import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TriggerMap } from '../../model/actions';
import type { Client } from '../client/client';
import { doTrigger } from '.';

const sent: [string, unknown][] = [];
const client = {
  room: { id: '1' },
  pose: { at: { x: 0, y: 0, z: 0 } },
  display: { renderer: { xr: { isPresenting: false } } },
  postMessage: (kind: string, fields: unknown) => sent.push([kind, fields]),
} as unknown as Client;
const click = (triggers: TriggerMap) =>
  doTrigger(client, { objectId: 'lamp', name: 'Lamp', place: { x: 3, y: 4, z: 0 }, triggers }, 'onClick');

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('window', globalThis);
  sent.length = 0;
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('actions run in order, late ones without holding up the others, unknown ones not at all', () => {
  const link = (address: string, delay?: number) => ({ kind: 'openLink', param: { link: address, delay } });
  click({ onClick: [link('/late', 1.5), { kind: 'fly', param: {} }, link('/now')] });
  expect(sent).toEqual([
    ['registerClick', { param: {}, distance: 0, id: 'lamp' }],
    [
      'openLink',
      { param: { link: '/now' }, distance: 640, id: 'lamp', name: 'Lamp', position: { x: 3, y: 4, z: 0 } },
    ],
  ]);
  vi.advanceTimersByTime(1499);
  expect(sent).toHaveLength(2);
  vi.advanceTimersByTime(1);
  expect(sent[2]).toMatchObject(['openLink', { param: { link: '/late' } }]);
});

test('what can be grabbed is not clicked', () => {
  click({ onClick: [{ kind: 'openLink', param: { link: '/' } }], onGrab: [{ kind: 'movable', param: {} }] });
  expect(sent).toEqual([]);
});

test('the shell learns how large a thing is and how it is turned', () => {
  const dbObject = { orientation: 2, dimension: { x: 1, y: 3, z: 2 } };
  const triggers: TriggerMap = { onClick: [{ kind: 'embed', param: { link: '/' } }] };
  doTrigger(client, { objectId: 'screen', triggers, dbObject }, 'onClick');
  expect(sent.at(-1)).toEqual(['embed', expect.objectContaining(dbObject)]);
});
