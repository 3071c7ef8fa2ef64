import {
  actionKind,
  readParam,
  type ActionParam,
  type ItemAction,
  type TriggerName,
} from '../../model/actions';
import { changesRoom, wayTo } from '../../model/actions/shared';
import { viewOf } from '../../model/room';
import type { Client } from '../client/client';
import { fromElsewhere } from './from-elsewhere';
import { momentOf } from './media-time';
import {
  definedNear,
  definedAction,
  worksIn,
  type ActionRun,
  type Means,
  type Triggerable,
} from './registry';
import { passOn } from './older';
import { spokenIn } from './spoken';
import { complain } from './complain';
import { storedList } from './stored-list';

/** A day: timers can't count further than a few weeks. */
const LONGEST_DELAY = 86_400;

/** Runs one of the lists of an item, an NPC, a space or an action, in its order. */
export function doTrigger(client: Client, target: Triggerable, trigger: TriggerName, means?: Means): void {
  if (target.forceInvisible || (trigger === 'onClick' && isGrabbed(client, target))) return;
  client.postMessage('registerClick', { param: {}, distance: 0, id: target.objectId ?? '' });
  runList(client, target, trigger, means);
}

/**
 * On a flat screen one grabs what can be grabbed; a click would do two things at once. What is only there to be dragged
 * into a container keeps its click.
 */
export function isGrabbed({ flat, display }: Client, { triggers }: Triggerable): boolean {
  const isClicked = storedList(triggers, 'onClick').length > 0;
  const isHeld = storedList(triggers, 'onGrab').some(({ kind }) => !isClicked || kind !== 'containable');
  return isHeld && !flat && !display.renderer.xr.isPresenting;
}

/**
 * The list alone, without letting others know that the user has touched the thing. What follows on an action happens to
 * the same thing, by the lists that the action has for its outcomes.
 */
export function runList(
  client: Client,
  target: Triggerable,
  trigger: TriggerName,
  means: Means = {},
  triggers = target.triggers,
): void {
  const { room } = client;
  const list = storedList(triggers, trigger);
  for (const action of list) {
    if (momentOf(action, list, target)) continue;
    const run = runOf(client, target, trigger, action, means);
    const delay = Math.min(LONGEST_DELAY, Number(action.param?.delay) || 0);
    if (delay <= 0) doAction(run);
    // What was meant for a room stays in it.
    else window.setTimeout(() => client.room === room && doAction(run), delay * 1000);
  }
}

export const runOf = (
  client: Client,
  target: Triggerable,
  trigger: TriggerName,
  action: ItemAction,
  means: Means,
): ActionRun => ({
  ...means,
  client,
  target,
  action,
  trigger,
  // What followed for whoever did it, they tell themselves.
  report: (outcome) => {
    if (!means.told) runList(client, target, outcome, means, action.triggers ?? {});
  },
});

/** One action's fault spares the rest of its list. */
export function doAction(run: ActionRun): void {
  const { action, client } = run;
  const kind = actionKind(action.kind);
  if (passOn(run) || !kind) return;
  const act = definedAction(kind);
  if (!act && run.trigger === 'onHandClick' && definedNear(kind)) return;
  if (!act) return complain(`Nothing happens at "${run.trigger}" for the action "${kind}".`);
  if (!worksIn(kind, viewOf(client.room))) return client.notices.toast('notInThisRoom');
  const { room } = client;
  const perform = (param: ActionParam) => {
    try {
      act(readParam(kind, spokenIn(client.page.lg, param)), run);
      if (!run.told) tellOthers(run);
    } catch (error) {
      complain(`The action "${action.kind}" of "${run.target.name ?? ''}" failed.`, error);
    }
  };
  const coming = fromElsewhere(client, action);
  if (coming) void coming.then((param) => client.room === room && perform(param));
  else perform(action.param);
}

/** What changes the room is so for everybody. */
function tellOthers({ client, target: { objectId, triggers }, action }: ActionRun): void {
  if (!objectId || !changesRoom(action)) return;
  const way = wayTo(triggers, action);
  if (way) client.postMessage('thingActed', { objectId, way });
}

/** How far, in milliseconds, media time may be off the moment for which an action is meant. */
const AROUND = 300;

/** Runs what a list has for a moment of a film or sound, and what it has for any moment. */
export function doTimeTrigger(
  client: Client,
  target: Triggerable,
  trigger: TriggerName,
  seconds: number,
  /** The others have run when the film or sound began. */
  isTimedOnly = false,
): void {
  if (target.forceInvisible) return;
  client.postMessage('registerClick', { param: {}, distance: 0, id: target.objectId ?? '' });
  const isMeant = ({ param }: ActionRun['action']) => {
    const start = Number(param?.startParam) || 0;
    return (start === 0 && !isTimedOnly) || (start > 0 && Math.abs(start - seconds * 1000) <= AROUND);
  };
  for (const action of storedList(target.triggers, trigger).filter(isMeant))
    doAction(runOf(client, target, trigger, action, {}));
}
