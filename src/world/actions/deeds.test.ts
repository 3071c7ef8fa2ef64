/*
 * Sends one click on a box through doTrigger as the user's own, then plays deeds of others back
 * through Deeds on the same client. Two registered actions write what they do into one shared
 * list, which is emptied between the halves, so the order of the steps matters.
 */
import { expect, test, vi } from 'vitest';
import type { ItemAction } from '../../model/actions';
import type { Client } from '../client/client';
import { Deeds } from './deeds';
import { defineAction } from './registry';
import { doTrigger } from './trigger';

const shown: string[] = [];
defineAction('removeItens', ({ itens }, run) => {
  shown.push(`${itens.join()} ${run.told ?? 'own'}`);
  run.report('onSuccess');
});
defineAction('openLink', ({ link }) => void shown.push(link));

const remove = (itens: string[], triggers = {}): ItemAction => ({
  kind: 'removeItens',
  param: { itens },
  triggers,
});
const link: ItemAction = { kind: 'openLink', param: { link: '/prize' } };

test('what somebody does to the room is shown to others, but for what was meant for them alone', () => {
  vi.stubGlobal('window', globalThis);
  const triggers = { onClick: [link, remove(['wall'], { onSuccess: [remove(['dust']), link] })] };
  const box = { objectId: 'box', name: 'Box', triggers };
  const sent: object[] = [];
  const client = {
    room: { id: '7' },
    page: { lg: 'en' },
    pose: { at: { x: 0, y: 0, z: 0 } },
    display: { renderer: { xr: { isPresenting: false } } },
    things: { find: (id: string) => (id === 'box' ? box : undefined) },
    postMessage: (kind: string, fields: object) => kind === 'thingActed' && sent.push(fields),
  } as unknown as Client;

  doTrigger(client, box, 'onClick');
  expect(shown.splice(0)).toEqual(['/prize', 'wall own', 'dust own', '/prize']);
  // A way names a trigger and a place in its list by turns: 'onClick-1-onSuccess-0' is the first
  // action under onSuccess of the second one under onClick. The inner one is expected first.
  const ways = ['onClick-1-onSuccess-0', 'onClick-1'];
  expect(sent).toEqual(ways.map((way) => ({ objectId: 'box', way })));

  const deeds = new Deeds(client);
  const deed = { room: '7', objectId: 'box', times: 1, past: false };
  // What comes before the room stands waits for it.
  deeds.hear({ ...deed, way: 'onClick-1' });
  expect(shown).toEqual([]);
  deeds.catchUp();
  deeds.hear({ ...deed, way: ways[0]! });
  // This is the link, which is not shared, so nothing is shown. The deed after it belongs to
  // another room than the one that stands, and waits.
  deeds.hear({ ...deed, way: 'onClick-0' });
  deeds.hear({ ...deed, way: 'onClick-1', room: '8' });
  expect(shown).toEqual(['wall past', 'dust now']);
});
