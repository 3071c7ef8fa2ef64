/*
 * Exercises how a room greets its visitors, at two levels. The first test calls `welcome` three
 * times on one shared state, with a real `Openers` whose other providers are bare objects. The
 * second starts the registered room part through `startParts` under fake timers, and its two rows
 * differ only in whether the user leaves while the server is still answering.
 */
import '@angular/compiler';
import { ApplicationRef, Injector, NgZone } from '@angular/core';
import { afterEach, expect, test, vi } from 'vitest';
import { call } from '../../../backend/call';
import type { DeliveredRoom, EntryTrigger } from '../../../model/room';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { Toasts } from '../../kit/toasts/toasts.service';
import { LAZY_PARTS } from '../../kit/openers/lazy-part';
import { Openers } from '../../kit/openers/openers.service';
import { SHARED_STATE } from '../../kit/openers/shared-state';
import { TranslationService } from '../../texts/translation.service';
import type { AppDataService } from '../../services/app-data.service';
import type { Page } from '../../services/page';
import type { Host } from '../core/host';
import { startParts, type Visit } from '../core/visit';
import { welcome } from './entry';

vi.mock('../../../backend/call', () => ({ call: vi.fn() }));

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('a room says some things once to each user, as soon as they can be shown, and others at every visit', async () => {
  vi.stubGlobal('document', { getElementById: () => ({}) });
  const state = { instagramUser: { uid: 'ana' } } as AppDataService;
  const injector = Injector.create({
    providers: [
      { provide: SHARED_STATE, useValue: state },
      { provide: NgZone, useValue: { run: (task: () => unknown) => task() } },
      { provide: ApplicationRef, useValue: { tick: () => undefined } },
      { provide: Dialogs, useValue: {} },
      { provide: Toasts, useValue: {} },
      { provide: TranslationService, useValue: {} },
      { provide: LAZY_PARTS, useValue: [] },
      { provide: Openers, deps: [] },
    ],
  });
  const open = injector.get(Openers);
  const ask = vi.fn();
  // `change` writes into the same user object that `welcome` reads, so an id noted on one visit is
  // seen on the next.
  const page = {
    state,
    open,
    dialogs: { ask },
    accounts: { change: async (fields: object) => void Object.assign(state.instagramUser!, fields) },
  } as unknown as Page;
  const triggers: EntryTrigger[] = [
    { kind: 'onetime', id: 'a', type: 'npc', param: 'cida' },
    { kind: 'everytime', id: 'b', title: 'Hoje', text: 'Chuva' },
  ];
  await welcome(triggers, page);
  // `npcReload` is not registered yet, so `show` returns false and the trigger is not marked as
  // told.
  expect(state.instagramUser!.oneTimeTriggers).toBeUndefined();
  const talk = vi.fn(() => state.npc);
  open.register('npcReload', talk);
  await welcome(triggers, page);
  await welcome(triggers, page);
  // One result for two more visits: the second of them finds `a` in `oneTimeTriggers` and skips
  // it.
  expect(talk.mock.results).toEqual([{ type: 'return', value: { npcId: 'cida' } }]);
  expect(ask).toHaveBeenCalledTimes(3);
  expect(state.instagramUser!.oneTimeTriggers).toEqual(['a']);
});

test.each([
  ['stays', false, 1],
  ['is in another room by the time the server has answered', true, 0],
])('a room greets whoever %s', async (_who, leaves, greetings) => {
  vi.useFakeTimers();
  vi.stubGlobal('window', globalThis);
  // The five seconds run from this line, not from the call. The part asks at 1500 ms and hears at
  // 5000 ms, so leaving at 3000 ms falls in between.
  vi.mocked(call).mockReturnValue(new Promise((answer) => setTimeout(() => answer([]), 5000)));
  const ask = vi.fn();
  const room = { id: '1', triggers: [{ kind: 'everytime', id: 'b', title: 'Hoje', text: 'Chuva' }] };
  // `quietly` has to hand back the task's result, because the part keeps it as the interval's id.
  const host = { state: {}, view: {}, dialogs: { ask }, quietly: (task: () => unknown) => task() };
  const leave = startParts({ room: room as DeliveredRoom } as Visit, host as unknown as Host);
  await vi.advanceTimersByTimeAsync(3000);
  if (leaves) leave();
  await vi.advanceTimersByTimeAsync(60_000);
  leave();
  expect(ask).toHaveBeenCalledTimes(greetings);
});
