/*
 * Checks which actions run, and in what order, when a thing is clicked or grabbed or a film
 * reaches a moment. A bare object stands for the client: its `postMessage` writes into `sent`, and
 * most tests compare what has gathered there. Before each test `sent` is emptied and the clock
 * replaced, so delays pass only when a test advances the time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Engine, Entity } from '../../engine/core';
import type { TriggerMap } from '../../model/actions';
import type { Client } from '../client/client';
import { People } from '../client/people';
import { doTrigger } from '.';
import { doGrab } from './grab';
import { defineAction } from './registry';
import { doTimeTrigger } from './trigger';

const sent: [string, unknown][] = [];
/**
 * Without `flat` and with `isPresenting` false this is a deep view on an ordinary screen, the one
 * case in which `isGrabbed` can hold a click back.
 */
const client = {
  room: { id: '1' },
  page: { lg: 'en' },
  pose: { at: { x: 0, y: 0, z: 0 } },
  display: { renderer: { xr: { isPresenting: false } } },
  postMessage: (kind: string, fields: unknown) => sent.push([kind, fields]),
} as unknown as Client;
/**
 * The lamp lies 5 units from the pose at the origin (3, 4, 0), so the 640 expected below comes to
 * 128 for each unit.
 */
const click = (triggers: TriggerMap) =>
  doTrigger(client, { objectId: 'lamp', name: 'Lamp', place: { x: 3, y: 4, z: 0 }, triggers }, 'onClick');

beforeEach(() => {
  vi.useFakeTimers();
  // `runList` calls `window.setTimeout`; with `window` being the global object, that is the faked
  // timer.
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
  // `registerClick` comes from `doTrigger` itself, before the list runs. `toEqual` passes over
  // keys that are undefined, so the missing `delay` needs no mention.
  expect(sent).toEqual([
    ['registerClick', { param: {}, distance: 0, id: 'lamp' }],
    [
      'openLink',
      { param: { link: '/now' }, distance: 640, id: 'lamp', name: 'Lamp', position: { x: 3, y: 4, z: 0 } },
    ],
  ]);
  // 1.5 seconds are 1500 milliseconds: nothing more is sent after 1499, and the late link goes out
  // with the next one.
  vi.advanceTimersByTime(1499);
  expect(sent).toHaveLength(2);
  vi.advanceTimersByTime(1);
  expect(sent[2]).toMatchObject(['openLink', { param: { link: '/late' } }]);
});

// A movable thing counts as held, so `doTrigger` returns before its list. With a click list beside
// it, `containable` doesn't count as held, and the link opens.
test.each([
  ['goes into the hand', 'movable', []],
  ['opens, and is dragged into a container', 'containable', ['/card']],
])('what can be grabbed and clicked: one that %s', (_what, kind, opened) => {
  click({ onClick: [link('/card')], onGrab: [{ kind, param: {} }] });
  expect(links()).toEqual(opened);
});

test('the shell learns how large a thing is and how it is turned', () => {
  const dbObject = { orientation: 2, dimension: { x: 1, y: 3, z: 2 } };
  const triggers: TriggerMap = { onClick: [{ kind: 'embed', param: { link: '/' } }] };
  doTrigger(client, { objectId: 'screen', triggers, dbObject }, 'onClick');
  // The last message is the one to look at, since `registerClick` goes out first.
  expect(sent.at(-1)).toEqual(['embed', expect.objectContaining(dbObject)]);
});

/**
 * Declared below tests that use it, which works because their bodies run only after the whole
 * module has been evaluated.
 */
const links = () => sent.filter(([kind]) => kind === 'openLink').map(([, form]) => (form as Form).param.link);
interface Form {
  param: { link: string };
}
const link = (address: string, more = {}) => ({ kind: 'openLink', param: { link: address, ...more } });

test('what follows on an outcome happens to the same thing', () => {
  // Reports its outcome at once. `report` then runs the action's own `onSuccess` list with the
  // same target, hence the lamp's id in the message.
  defineAction('static', (_param, run) => run.report('onSuccess'));
  click({ onClick: [{ kind: 'static', param: {}, triggers: { onSuccess: [link('/done')] } }] });
  expect(sent.at(-1)).toEqual([
    'openLink',
    expect.objectContaining({ id: 'lamp', param: { link: '/done' } }),
  ]);
});

test('rubbish in a list is said once and spares the rest of it', () => {
  const warned = vi.spyOn(console, 'warn').mockReturnValue();
  // Nothing, a number, an action without a kind and one whose parameters are a string, followed by
  // a good one that must still run.
  const rubbish = [null, 7, { param: {} }, { kind: 'openLink', param: 'x' }, link('/fine')] as never;
  click({ onClick: rubbish });
  click({ onClick: rubbish });
  click({ onClick: 'what?' as never });
  expect(links()).toEqual(['/fine', '/fine']);
  // Three clicks on rubbish, the last with a string in place of a list, give one warning in all.
  expect(warned).toHaveBeenCalledOnce();
  warned.mockRestore();
});

test('at a moment of a film the actions meant for it run, and those for any moment', () => {
  const at = (startParam?: number) => link(`/${startParam}`, { startParam });
  const onClick = [at(9699), at(9700), at(10300), at(10301), at()];
  // 10 seconds are 10000 milliseconds, and 300 either way still count: 9700 and 10300 run, 9699
  // and 10301 don't. Without a `startParam` the start is 0, which fits any moment.
  doTimeTrigger(client, { triggers: { onClick } }, 'onClick', 10);
  expect(links()).toEqual(['/9700', '/10300', '/undefined']);
});

test('things that a quest wants in an order are taken in it', () => {
  const items = [{ objectId: 'a', completed: true }, { objectId: 'b' }, { objectId: 'c' }];
  const hands = { order: { items, triggers: { onFailed: [link('/wrong')] } } };
  // Inherits from the shared client, so `postMessage` still fills `sent`, while `hands` and
  // `engine` belong to this test alone.
  const room = Object.assign(Object.create(client) as Client, {
    hands,
    engine: { on: () => ({}), off: () => ({}) },
  });
  const grab = (objectId: string) => {
    sent.length = 0;
    doGrab(
      room,
      { objectId, dbObject: {}, triggers: { onGrab: [link(`/${objectId}`)] } } as never,
      {} as never,
    );
    return links();
  };
  // `a` is completed, so `b` is next. Taking `c` runs the order's `onFailed` list instead of its
  // own, and doesn't use up the turn of `b`.
  expect([grab('c'), grab('b')]).toEqual([['/wrong'], ['/b']]);
});

test('a text hangs over the thing that was clicked, where its action says, until the next click, and is read aloud once', () => {
  const param = { text: 'Oi', backgroundColor: '#cc2255', offset: { x: 0, y: 0, z: 1.5 } };
  // A real entity, because the panel is looked for among its children.
  const sign = Object.assign(new Entity(), { triggers: { onClick: [{ kind: 'text', param }] } });
  const read = vi.fn();
  const within = { ...client, engine: new Engine(), notices: { read } } as unknown as Client;
  doTrigger(within, sign, 'onClick');
  // The action's offset of 1.5 takes the place of the usual height of 2.
  expect(sign.children.map(({ translation }) => translation.z)).toEqual([1.5]);
  doTrigger(within, sign, 'onClick');
  expect(sign.children).toEqual([]);
  expect(read.mock.calls).toEqual([['Oi']]);
});

test('a thing lends whoever clicks another body, which says its words, and takes it back', () => {
  const people = new People();
  people.uid = 'ana';
  people.meet({ uid: 'ana', avatarUrl: '/ana.glb' });
  const param = (name: string) => ({ kind: 'model', model: `/${name}.glb`, text: `Sou ${name}` });
  const wear = (name: string) => {
    const triggers = { onClick: [{ kind: 'avatarChange', param: param(name) }] };
    // All three clicks share one `people`, so the body worn after one click is what the next one
    // finds.
    doTrigger({ ...client, people } as Client, { objectId: name, triggers }, 'onClick');
    return people.self?.record.avatarUrl;
  };
  // The second click on the cat gives back the body that `ana` came with, not the duck worn in
  // between.
  expect(['duck', 'cat', 'cat'].map(wear)).toEqual(['/duck.glb', '/cat.glb', '/ana.glb']);
  expect(people.self?.line).toBe('Sou cat');
});
