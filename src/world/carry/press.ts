import { doGrab, type Grip } from '../actions/grab';
import { isGrabbed } from '../actions/trigger';
import type { Client } from '../client/client';
import type { Gesture, Hold } from '../client/pointer';
import type { ItemEntity } from '../items/item-entity';
import { isInReach } from './surface';

/** A press that moves less than this, in pixels, is a click. */
const STILL = 6;

/** Takes hold of a thing that is pulled. A press alone does nothing yet: it may become a click. */
export function pressThing(client: Client, thing: ItemEntity, gesture: Gesture): Hold | undefined {
  const { onGrab } = thing.triggers;
  if (thing.isLifted) return undefined;
  if ((thing.dbObject.static && !onGrab?.length) || thing.dbObject.kind === 'npc') return undefined;
  if (!isInReach(client, thing)) return undefined;
  let grip: Grip | undefined;
  let isTried = false;
  let way = 0;
  const grab = (by: Gesture) => {
    isTried = true;
    if (!isTaken(client, thing)) grip = doGrab(client, thing, by);
  };
  // A hand that presses a thing has it.
  if (gesture.by === 'hand') grab(gesture);
  return {
    move(by, x, y) {
      way += Math.abs(x) + Math.abs(y);
      if (!isTried && way >= STILL) grab(by);
      grip?.move?.(by, x, y);
    },
    release: (by) => grip?.release?.(by),
  };
}

/** A click on what is there to be grabbed: it goes into the hand, onto the body, or does by itself what one pulls it for. */
export function tapThing(client: Client, thing: ItemEntity, gesture: Gesture): boolean {
  if (!isGrabbed(client, thing)) return false;
  if (isTaken(client, thing)) return true;
  const grip = doGrab(client, thing, gesture);
  grip?.tap?.();
  grip?.release?.(gesture);
  return true;
}

/** Whether somebody else has it, of which the user who reaches for it hears. */
export function isTaken({ hands, notices }: Client, { objectId }: ItemEntity): boolean {
  const isOthers = hands.others?.keep(objectId) ?? false;
  if (isOthers) notices.toast('othersHands');
  return isOthers;
}
