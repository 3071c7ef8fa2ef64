/*
 * Drives the desk against a store whose saves wait until the test lets them arrive, to check what
 * happens between a change and its storing. The desk is built through an injector with a small
 * host and page, and opens one thing. Each test then changes it, closes it or leaves the room, and
 * looks at the desk or at the call of `save`. Angular's compiler is loaded first, for classes that
 * are compiled only at run time.
 */
import '@angular/compiler';
import { Injector, runInInjectionContext } from '@angular/core';
import { expect, onTestFinished, test, vi } from 'vitest';
import { documents } from '../../../catalogue';
import type { ItemDocument } from '../../../model/item';
import { copyOf } from '../../../model/merge';
import { adopt } from '../../../model/origin';
import { CurrentWorld } from '../../host/core/current-world';
import { atLeaving } from '../../host/core/visit';
import { Page } from '../../services/page';
import { ItemDesk } from './item-desk';

/** A store that takes its time, and tells everybody once it has the thing. */
function slowStore(first: ItemDocument) {
  let stored = copyOf(first);
  // Does nothing until a save has begun; each save puts its own resolver here.
  let arrive = () => {};
  const listeners = new Set<(fresh: ItemDocument) => void>();
  const items = {
    present: () => [copyOf(stored)],
    adopt: (_: unknown, item: ItemDocument) => adopt(item, 'thing', copyOf(item)),
    async save(_: unknown, item: ItemDocument) {
      // Copied before the wait, so changes made meanwhile don't slip into this save.
      const saved = copyOf(item);
      await new Promise<void>((done) => (arrive = done));
      stored = saved;
      // Listeners hear of it before `save` returns, while the desk still counts itself busy: it
      // notes that it missed something and reads the store afterwards.
      for (const tell of listeners) tell(copyOf(stored));
      return true;
    },
  };
  const records = {
    renew: async () => {},
    read: async () => copyOf(stored),
    watch(_: unknown, tell: (fresh: ItemDocument) => void) {
      listeners.add(tell);
      // Tells the stored form at once, so a thing reopened during a save is first told its old
      // form, which must not replace the user's.
      tell(copyOf(stored));
      return () => listeners.delete(tell);
    },
  };
  return { backend: { items, records }, arrive: () => arrive() };
}

const thing = { objectId: '1', owner: 'ana', name: 'Caixa', animation: '', triggers: {} } as ItemDocument;

function openDesk() {
  const { backend, arrive } = slowStore(thing);
  const user = { uid: 'ana', space: 0 };
  const state = { room: { id: '7', user: 'ana' }, instagramUser: user, admin: true, grounds: {} };
  const host = { backend, state, world: { send: () => {} } };
  const injector = Injector.create({
    providers: [
      { provide: CurrentWorld, useValue: { host } },
      { provide: Page, useValue: { state, text: String, toasts: { show: () => {} } } },
    ],
  });
  // The desk injects its services in field initialisers, which works only inside an injection
  // context.
  const desk = runInInjectionContext(injector, () => new ItemDesk());
  // The desk enters itself in sets shared by the whole module; destroying it takes it out before
  // the next test.
  onTestFinished(() => desk.ngOnDestroy());
  desk.open(thing);
  return { desk, backend, state, arrive };
}

test('whoever opens a thing again at once finds it as they left it, and so it stays once it is stored', async () => {
  const { desk, arrive } = openDesk();
  desk.change({ animation: 'rotateZ' });
  desk.close();
  desk.open(thing);
  expect(desk.item()).toMatchObject({ animation: 'rotateZ' });
  // Lets the queued save begin, so that `arrive` has something to resolve.
  await Promise.resolve();
  arrive();
  // A timer runs after the waiting promises, so the save and the reading after it are done by
  // then.
  await new Promise((done) => setTimeout(done));
  expect(desk.item()).toMatchObject({ animation: 'rotateZ' });
});

test('what was changed in a thing is stored in its own room, also when its user goes on to another one at once', async () => {
  const { desk, backend, state } = openDesk();
  const save = vi.spyOn(backend.items, 'save');
  desk.change({ name: 'Baú' });
  for (const leave of atLeaving) leave();
  // Leaving has already fixed the place to store in, so the new room must not change it.
  state.room = { id: '8', user: 'ana' };
  expect(desk.item()).toBeUndefined();
  // The save is chained to a promise and reaches the store only in a later microtask.
  await Promise.resolve();
  const [place, stored] = save.mock.calls[0]!;
  expect([place, stored]).toMatchObject([{ path: documents.roomItems('7').path }, { name: 'Baú' }]);
});
