import type { TriggerMap } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import { objectIds } from '../../model/actions/fields/read';
import type { Client } from '../client/client';
import { complainOf } from './complain';
import { defineAction, type ActionRun } from './registry';

defineAction('addItens', ({ itens }, run) => {
  const found = itens.filter((id) => setAway(run.client, id, false));
  if (found.length < itens.length)
    complainOf('addItens', run.target, 'some of its things are not in the room.');
  if (found.length) run.report('onSuccess');
});

defineAction('removeItens', ({ itens }, run) => {
  if (run.trigger === 'onHandClick') return shootDown(itens, run);
  const found = itens.filter((id) => setAway(run.client, id, true));
  if (found.length < itens.length)
    complainOf('removeItens', run.target, 'some of its things are not in the room.');
  if (found.length) run.report('onSuccess');
});

/** Nearer than this, in metres from the eye, nobody needs a tool. */
const AT_HAND = 5;

/** With a tool in the hand one takes away what one points at, if it is on the list. Others still see it. */
function shootDown(itens: readonly string[], { client, aimedAt, report }: ActionRun): void {
  const { objectId } = aimedAt ?? {};
  const far = client.display.picker.pick?.hit.distance ?? 0;
  if (!objectId || !itens.includes(objectId) || far <= AT_HAND) return;
  setAway(client, objectId, true);
  if (itens.every((id) => client.things.find(id))) report('onSuccess');
}

/** Away, a thing is neither seen nor in the way, and does nothing. False when the room has no such thing. */
export function setAway({ things, flat }: Client, objectId: string, isAway: boolean): boolean {
  const thing = things.find(objectId);
  if (!thing) return false;
  if (thing.forceInvisible === isAway) return true;
  thing.forceInvisible = isAway;
  if (isAway) {
    thing.hide();
    flat?.walls.remove(thing);
  } else {
    thing.show();
    // Whether it is seen from here is for the room to say.
    things.put(thing.dbObject);
  }
  return true;
}

/** Things that only ever come: they aren't there yet when one enters. */
export function awaitThings(client: Client): void {
  const { background3d = [], backgroundPhoto = [] } = client.room;
  const lists = [...client.things.records, ...background3d, ...backgroundPhoto].map(
    ({ triggers }) => triggers,
  );
  const listed = (kind: string) => new Set(lists.flatMap((triggers) => idsIn(triggers as TriggerMap, kind)));
  const leaves = listed('removeItens');
  for (const id of listed('addItens')) if (!leaves.has(id)) setAway(client, id, true);
}

/** The things that a kind of action names, wherever it stands in the lists. */
function idsIn(triggers: ItemDocument['triggers'] | TriggerMap, kind: string): string[] {
  return Object.values(triggers ?? {}).flatMap((list) =>
    (Array.isArray(list) ? list : []).flatMap((action) => [
      ...(action?.kind?.startsWith(kind) ? objectIds(action.param?.itens) : []),
      ...idsIn(action?.triggers, kind),
    ]),
  );
}
