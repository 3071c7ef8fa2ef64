import { sameSpace } from '../../model/same-space';
import { pointOf } from '../../model/spacial';
import { EYES, PICTURE_EYES } from '../control/look-around';
import type { Thing } from './kinds';

/** A thing that nobody has placed yet stands so far away in a 360-degree picture, so many times its size. */
const FAR = 80;
const SIZE = 16;
/** The next ones stand beside it: radians around the user. */
const BESIDE = 0.35;
/** A character's place at its own size, and its distance to the next. */
const NEAR = FAR / SIZE;
const ELBOWS = 1.2;

/** Puts a thing into the picture around the user, beside the others that nobody has placed. */
export function placeInPicture(thing: Thing, others: Iterable<Thing>): void {
  const isCharacter = ({ dbObject }: Thing) => dbObject.kind === 'npc';
  if (isPlaced(thing)) {
    const { x, y, z } = thing.place;
    const far = Math.hypot(x, y, z) / FAR;
    // Somebody has only moved it: it is as large as before.
    if (far > 0.5 && !pointOf(thing.dbObject.scale).x && !isCharacter(thing))
      thing.scaleTo(SIZE * far, SIZE * far, SIZE * far);
    return;
  }
  let nth = 0;
  for (const other of others) {
    if (other === thing) break;
    if (!isPlaced(other) && isCharacter(other) === isCharacter(thing) && sameSpace(other.space, thing.space))
      nth += 1;
  }
  // Characters look along −y: here that is at the user.
  if (isCharacter(thing)) thing.translateTo(nth * ELBOWS, NEAR, PICTURE_EYES - EYES);
  else
    thing
      .translateTo(FAR * Math.cos(nth * BESIDE), FAR * Math.sin(nth * BESIDE), 0)
      .scaleTo(SIZE, SIZE, SIZE);
}

function isPlaced({ dbObject }: Thing): boolean {
  const { x, y, z } = pointOf(dbObject.position);
  return Boolean(x || y || z);
}
