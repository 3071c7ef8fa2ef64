/*
 * Tests handlers of the conference and game flow, and the talk state behind them, without a real
 * page. One fake dialog service serves the tests that ask: it records each question in `asked` and
 * answers with whatever `by` holds. Both are reset before each test, along with the world's
 * recorded messages.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { DialogAnswer, DialogOptions } from '../../kit/dialogs/dialog-options';
import type { AppDataService } from '../../services/app-data.service';
import type { Host } from '../core/host';
import { Talk } from '../talk/talk';
import { closeSpeech } from './conference';
import { askToPay, endGame } from './game-flow';

let asked: DialogOptions[];
let by: DialogAnswer['by'];
const dialogs = {
  ask: async (options: DialogOptions) => {
    asked.push(options);
    return { by, confirmed: by === 'confirm', values: {} };
  },
} as unknown as Host['dialogs'];
const world = { send: vi.fn() };

beforeEach(() => {
  asked = [];
  by = 'confirm';
  world.send.mockClear();
  // Reads find nothing stored and writes are dropped, so no test sees what another left behind.
  vi.stubGlobal('sessionStorage', { getItem: () => null, setItem: () => undefined });
});

test('after a race the player goes on however the dialog is closed', async () => {
  const room = vi.fn();
  // Anything but 'confirm' makes `confirmed` false, which `endGame` must not depend on.
  by = 'close';
  await endGame(
    { param: { title: 'Fim', text: '', goto: '7' } },
    { dialogs, go: { room } as unknown as Host['go'] },
  );
  expect(room).toHaveBeenCalledWith('7');
});

const offer = { kind: 'addToEvent', participants: 3, zintels: 5, cost: 5 } as const;

test('only the price of an event is paid by confirming', async () => {
  const host = { dialogs, world, text: () => 'Sim' };
  // Code 2 is a full event: the dialog is confirmed, yet no payment may follow.
  await askToPay({ ...offer, resultCode: 2 }, host);
  expect(world.send).not.toHaveBeenCalled();
  await askToPay({ ...offer, resultCode: 1 }, host);
  // The second dialog, since the full event asked first. Price and balance are both 5, the lowest
  // balance that suffices.
  expect(asked[1]!.text).toContain('usar 5 dos seus 5 Zintels');
  expect(world.send).toHaveBeenCalledWith('payForEvent', expect.objectContaining({ cost: 5 }));
});

test('a talk zone and the people talked to don’t overwrite each other', () => {
  const state = { activeItens: {} } as unknown as AppDataService;
  const talk = new Talk(world, state);
  const patch = vi.fn();
  const host = { talk, state, open: { open: vi.fn() }, presence: { patch } } as unknown as Host;
  talk.join({ uid: 'ana', jid: 'a' });
  talk.join({ uid: 'ben', jid: 'b' });
  closeSpeech({ code: 'sofa', objectId: '9' }, host);
  // The same field holds the zone's id while the user is in one, and the list of people otherwise.
  // Ana leaves in the meantime, so only Ben is there once the zone is left.
  expect(state.localConference).toBe('9');
  talk.leave('a');
  closeSpeech({ code: '', objectId: '9' }, host);
  expect(state.localConference).toEqual([{ uid: 'ben', jid: 'b' }]);
  // `closeSpeech` hands over a copy of the active things, so the first patch still shows thing 9
  // after it was left.
  expect(patch.mock.calls).toEqual([[{ s: 'sofa', it: { 9: true } }], [{ s: '', it: {} }]]);
});

test('only the user’s own choice answers whether they want to talk', () => {
  const talk = new Talk(world, {} as AppDataService);
  // News of the microphone alone decides nothing; the toggle below does.
  talk.heardAudio(true);
  expect(talk.decided()).toBe(false);
  talk.toggleMicrophone();
  talk.heardAudio(false);
  expect(talk.decided()).toBe(true);
});
