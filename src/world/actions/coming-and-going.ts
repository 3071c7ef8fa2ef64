import { comeOrGo, setAway } from './away';
import { complainOf } from './complain';
import { defineAction, type ActionRun } from './registry';

defineAction('addItens', ({ itens }, run) => {
  const found = comeOrGo(run, itens, false);
  if (found.length < itens.length)
    complainOf('addItens', run.target, 'some of its things are not in the room.');
  if (found.length) run.report('onSuccess');
});

defineAction('removeItens', ({ itens }, run) => {
  if (run.trigger === 'onHandClick') return shootDown(itens, run);
  const found = comeOrGo(run, itens, true);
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
