import { expectTypeOf, test } from 'vitest';
import type { FieldsOf } from './messages';
import type { sendToWorld } from './shell-side';
import type { ToWorldKinds } from './to-world';
import type { sendToShell } from './world-side';

// Held by the type check: each line marked as a fault has to be one.
test('only messages of the catalogue can be sent', () => {
  const send = (() => undefined) as typeof sendToShell;
  const tell = (() => undefined) as typeof sendToWorld;
  send('roomReady');
  send('position', { x: 1, y: 2, force: true });
  tell('updateUserStatus', { params: { state: 'stop' } });
  // @ts-expect-error: no such kind
  send('roomRedy');
  // @ts-expect-error: a kind without fields
  send('roomReady', { room: '1' });
  // @ts-expect-error: a field that it lacks
  send('position', { x: 1, y: 2, height: 3 });
  // @ts-expect-error: a field of another type
  send('saveGrid', { data: [{ x: '1' }], type: 'collisions' });
  // @ts-expect-error: a field missing
  tell('setRoom');
  // @ts-expect-error: a kind of the other direction
  tell('roomReady');
  expectTypeOf<FieldsOf<ToWorldKinds['zoomin']>>().toEqualTypeOf<[fields?: undefined]>();
});
