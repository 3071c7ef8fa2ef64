import { actionKind, readParam, type TriggerName } from '../../model/actions';
import type { Client } from '../client/client';
import { passOn } from './older';
import { definedAction, type ActionRun, type Triggerable } from './registry';

/** Runs one of the lists of an item, an NPC, a space or an action, in its order. */
export function doTrigger(client: Client, target: Triggerable, trigger: TriggerName): void {
  if (target.forceInvisible) return;
  // On a flat screen one grabs what can be grabbed; a click would do two things at once.
  const isGrabbed =
    trigger === 'onClick' && target.triggers.onGrab?.length && !client.display.renderer.xr.isPresenting;
  if (isGrabbed) return;
  client.postMessage('registerClick', { param: {}, distance: 0, id: target.objectId ?? '' });
  for (const action of target.triggers[trigger] ?? []) {
    const run = () => doAction({ client, target, action, trigger });
    const delay = Number(action.param?.delay) || 0;
    if (delay > 0) window.setTimeout(run, delay * 1000);
    else run();
  }
}

/** One action's fault spares the rest of its list. */
function doAction(run: ActionRun): void {
  const kind = actionKind(run.action.kind);
  if (!kind) return passOn(run);
  try {
    definedAction(kind)?.(readParam(kind, run.action.param), run);
  } catch (error) {
    console.error(`The action "${run.action.kind}" failed.`, error);
  }
}
