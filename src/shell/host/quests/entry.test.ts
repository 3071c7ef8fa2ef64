import '@angular/compiler';
import { Injector, NgZone } from '@angular/core';
import { expect, test, vi } from 'vitest';
import type { EntryTrigger } from '../../../model/room';
import { Dialogs } from '../../kit/dialogs/dialogs.service';
import { LAZY_PARTS } from '../../kit/openers/lazy-part';
import { Openers } from '../../kit/openers/openers.service';
import { SHARED_STATE } from '../../kit/openers/shared-state';
import { TranslationService } from '../../texts/translation.service';
import type { AppDataService } from '../../services/app-data.service';
import type { Page } from '../../services/page';
import { welcome } from './entry';

test('a room says some things once to each user, as soon as they can be shown, and others at every visit', async () => {
  vi.stubGlobal('document', { getElementById: () => ({}) });
  const state = { instagramUser: { uid: 'ana' } } as AppDataService;
  const injector = Injector.create({
    providers: [
      { provide: SHARED_STATE, useValue: state },
      { provide: NgZone, useValue: { run: (task: () => unknown) => task() } },
      { provide: Dialogs, useValue: {} },
      { provide: TranslationService, useValue: {} },
      { provide: LAZY_PARTS, useValue: [] },
      { provide: Openers, deps: [] },
    ],
  });
  const open = injector.get(Openers);
  const ask = vi.fn();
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
  expect(state.instagramUser!.oneTimeTriggers).toBeUndefined();
  const talk = vi.fn(() => state.npc);
  open.register('npcReload', talk);
  await welcome(triggers, page);
  await welcome(triggers, page);
  expect(talk.mock.results).toEqual([{ type: 'return', value: { npcId: 'cida' } }]);
  expect(ask).toHaveBeenCalledTimes(3);
  expect(state.instagramUser!.oneTimeTriggers).toEqual(['a']);
});
