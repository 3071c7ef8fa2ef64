import { expect, test, vi } from 'vitest';
import type { EntryTrigger } from '../../../model/room';
import type { AppDataService } from '../../services/app-data.service';
import type { Host } from '../core/host';
import { welcome } from './entry';

test('a room says some things once to each user, and others at every visit', async () => {
  const state = { instagramUser: { uid: 'ana' } } as AppDataService;
  const open = { knows: () => true, open: vi.fn(async () => undefined), close: vi.fn() };
  const ask = vi.fn();
  const host = {
    state,
    open,
    dialogs: { ask },
    accounts: { change: async (fields: object) => void Object.assign(state.instagramUser!, fields) },
  } as unknown as Host;
  const triggers: EntryTrigger[] = [
    { kind: 'onetime', id: 'a', type: 'npc', param: 'cida' },
    { kind: 'everytime', id: 'b', title: 'Hoje', text: 'Chuva' },
    { kind: 'onetime', id: 'c' },
  ];
  await welcome(triggers, host);
  await welcome(triggers, host);
  expect(open.open.mock.calls).toEqual([['npcReload', { npc: { npcId: 'cida' } }]]);
  expect(ask).toHaveBeenCalledTimes(2);
  expect(state.instagramUser!.oneTimeTriggers).toEqual(['a', 'c']);
});
