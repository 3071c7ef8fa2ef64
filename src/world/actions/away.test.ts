/*
 * Plays changes to a room on one page that stays, and after each step opens a second page from the
 * same records and deeds. Both must have the same things away, which holds reviseAway, working on
 * a live ledger, to the result of awaitThings followed by replayed deeds.
 */
import { expect, test, vi } from 'vitest';
import type { ItemAction } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import type { Client } from '../client/client';
import { Things } from '../client/things';
import { PresentRoom } from '../client/visit';
import { ItemEntity } from '../items/item-entity';
import { awaitThings, reviseAway } from './away';
import './coming-and-going';
import { Deeds } from './deeds';
import { doTrigger } from './trigger';

class Shown extends ItemEntity {}

type Told = { objectId: string; way: string };

/** A page in the room, which has its things from the store and what was done there from the others. */
function pageIn(stored: ReadonlyMap<string, ItemDocument>, done: Told[]) {
  const visit = new PresentRoom();
  const room = (visit.room = { id: '7' });
  const things = new Things(visit);
  const client = {
    ...{ room, things, page: { lg: 'en' }, pose: { at: { x: 0, y: 0, z: 0 } } },
    display: { renderer: { xr: { isPresenting: false } } },
    // What a page does lands in the list it was given, from which later pages replay it.
    postMessage: (kind: string, told: Told) => kind === 'thingActed' && done.push(told),
  } as unknown as Client;
  for (const event of ['added', 'changed', 'removed'] as const)
    things.on(event, (record) => reviseAway(client, record));
  // The records must be there before show makes things of them, and both before awaitThings, which
  // reads the records and hides the things.
  things.compare([...stored.values()]);
  things.show({
    make(record) {
      const thing = new Shown();
      thing.updateItemFromDb(record);
      return thing;
    },
  });
  const deeds = new Deeds(client);
  awaitThings(client);
  deeds.catchUp();
  // Deeds are replayed in the order they were done, because a later one can undo an earlier one.
  for (const one of done) deeds.hear({ room: '7', ...one, times: 1, past: true });
  const away = () => [...things.all].filter((thing) => thing.hidden).map(({ objectId }) => objectId);
  return { client, things, away };
}

const act = (kind: string, ...itens: string[]): ItemAction => ({ kind, param: { itens } });

test('whoever is there while a room is set up has it as those who enter later', () => {
  vi.stubGlobal('window', globalThis);
  const stored = new Map<string, ItemDocument>();
  const done: Told[] = [];
  const put = (objectId: string, ...onClick: ItemAction[]) =>
    stored.set(objectId, { objectId, position: { x: 0, y: 0, z: 0 }, triggers: { onClick } });
  for (const name of ['sofa', 'lamp', 'bell']) put(name);
  const here = pageIn(stored, done);
  const click = (id: string) => doTrigger(here.client, here.things.find(id)!, 'onClick');
  // In the third step the earlier deed of the bell now points to the lamp's removal, so the lamp
  // is away and the sofa waits again. Ringing then brings the sofa. Without the bell neither its
  // lists nor its deeds count, and the lamp returns.
  const steps: [what: string, step: () => void, away: string[]][] = [
    ['the bell lets a sofa come', () => put('bell', act('addItens', 'sofa')), ['sofa']],
    ['it comes', () => click('bell'), []],
    [
      'the bell takes a lamp away first',
      () => put('bell', act('removeItens', 'lamp'), act('addItens', 'sofa')),
      ['sofa', 'lamp'],
    ],
    ['it is rung', () => click('bell'), ['lamp']],
    ['the lamp is another one', () => put('lamp', act('openLink')), ['lamp']],
    ['the bell is gone', () => stored.delete('bell'), []],
  ];
  for (const [what, step, away] of steps) {
    step();
    here.things.compare([...stored.values()]);
    // The later page gets a copy, so nothing it posts reaches the deeds of the first.
    const later = pageIn(stored, [...done]);
    expect([what, here.away(), later.away()]).toEqual([what, away, away]);
  }
});
