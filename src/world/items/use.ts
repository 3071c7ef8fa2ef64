import type { Vector } from '../../engine/core';
import { doTrigger } from '../actions';
import { distanceTo } from '../actions/form';
import { isGrabbed } from '../actions/trigger';
import { tapThing } from '../carry/press';
import type { Client } from '../client/client';
import { walkAnd } from '../client/legs';
import type { Gesture } from '../client/pointer';
import { isForLooking } from '../control/look-around';
import type { Thing } from './kinds';
import { timeNow } from '../../model/time-now';

/** For what is done with the hands one has to stand near: in metres. */
const REACH = 2.2;
const ARM = 0.9;
const HANDS = new Set(['container', 'sittable']);
/** On tiles the shell's dialogs are for those who stand with a character. */
const TALKS = new Set(['npcTalk', 'vendorTalk']);
const EARSHOT = 3;
/** Characters walk about: whoever has moved on meanwhile is followed so often. */
const FOLLOWS = 3;

const BY_KEY: Gesture = { id: 0, by: 'mouse', x: 0, y: 0, shiftKey: false, altKey: false, ctrlKey: false };

/** How near one has to stand to use it; undefined for what is used from anywhere. */
function reachOf(client: Client, thing: Thing): number | undefined {
  const { onClick = [] } = thing.triggers;
  if (client.flat && onClick.some(({ kind }) => TALKS.has(kind))) return EARSHOT;
  const withHands =
    !onClick.length || isGrabbed(client, thing) || onClick.some(({ kind }) => HANDS.has(kind));
  return withHands ? REACH : undefined;
}

/**
 * Uses a thing: loose ones are picked up, others do what their click list says. From afar one walks there first, and
 * whoever walks about is spoken to when one has caught up.
 */
export function use(client: Client, thing: Thing, gesture = BY_KEY, follows = FOLLOWS): void {
  const { triggers, place, dbObject } = thing;
  const { pose, walk } = client;
  const reach = reachOf(client, thing);
  // Where nobody walks everything is at hand.
  if (reach && walk && place && !isForLooking(client.room) && !isNear(client, thing, reach)) {
    const spot = beside(place, pose.at);
    // Things on tiles may have others around them.
    walkAnd(client, client.ground.beside?.(spot, [], false) ?? spot, () => {
      if (thing.destroyed) return;
      if (isNear(client, thing, reach)) use(client, thing, gesture);
      else if (reach === EARSHOT && follows > 0) use(client, thing, gesture, follows - 1);
    });
    return;
  }
  const { objectId = '', name = '' } = thing;
  client.visit.activeObject = { objectId, start: timeNow(), name };
  if (tapThing(client, thing, gesture)) return;
  if (triggers.onClick?.length) doTrigger(client, thing, 'onClick', { gesture });
  // A hand in a headset has taken it by pressing. People aren't taken: before an opponent the swords speak.
  else if (gesture.by !== 'hand' && dbObject.kind !== 'npc')
    client.postMessage('collect', {
      param: { obj: dbObject, distance: distanceTo({ client, target: thing }) },
    });
}

/** So far before a thing, on the side from which one comes. */
export function beside(place: Readonly<Vector>, from: Vector, metres = ARM): Vector {
  const far = Math.hypot(from.x - place.x, from.y - place.y);
  const part = metres / far;
  return { x: place.x + (from.x - place.x) * part, y: place.y + (from.y - place.y) * part, z: place.z };
}

function isNear({ pose: { at } }: Client, { place }: Thing, reach: number): boolean {
  return !place || Math.hypot(place.x - at.x, place.y - at.y) < reach;
}
