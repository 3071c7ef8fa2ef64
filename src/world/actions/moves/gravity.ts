/*
 * Lets the loose, visible things in one space drop to the ground beneath them. For each it first
 * looks for a floor, then either puts the thing there at once or moves it down step by step. Both
 * ways end by settling the thing, which writes its new place into its record.
 */
import type { Client } from '../../client/client';
import { sameSpace } from '../../../model/same-space';
import type { ItemEntity } from '../../items/item-entity';
import { defineAction } from '../registry';
import { notHere } from '../not-here';
import { poseOf, settle } from './pose';

/** Metres a second, each second. */
const PULL = 9;
/** The floor is looked for by steps of this length, so many times. */
const STEP = 1.5;
const DEEPEST = 30;

// Whatever is loose and hangs in the air falls down.
defineAction('gravity', (_param, { client, target, told }) => {
  const fallen = told === 'past';
  if (client.flat) return notHere(client, 'gravity');
  for (const thing of client.things.all) {
    const { dbObject, space, hidden } = thing;
    if (dbObject.static || dbObject.kind || hidden || !sameSpace(space, target.space ?? client.visit.mySpace))
      continue;
    const floor = floorBelow(client, thing);
    // Without a floor the thing keeps hanging, and one within a centimetre of its floor is left
    // alone.
    if (floor !== undefined && thing.translation.z > floor + 0.01) fall(client, thing, floor, fallen);
  }
});

/**
 * Looks from the thing's own height downwards, at z, z - 1.5, z - 3 and so on to z - 43.5, and
 * takes the first footing that isn't above the thing.
 */
function floorBelow({ ground }: Client, { translation: { x, y, z } }: ItemEntity): number | undefined {
  for (let step = 0; step < DEEPEST; step += 1) {
    const footing = ground.under(x, y, z - step * STEP);
    if (footing && footing.z <= z + 0.01) return footing.z;
  }
  return undefined;
}

function fall(client: Client, thing: ItemEntity, floor: number, hasFallen: boolean): void {
  const { engine } = client;
  if (hasFallen) {
    const { x, y } = thing.translation;
    thing.translateTo(x, y, floor);
    return settle(thing, poseOf(client, thing));
  }
  let speed = 0;
  const stepped = engine.on('stepped', (delta) => {
    // A long pause between steps counts as 50 milliseconds at most, so the thing doesn't leap down
    // after a stall.
    const seconds = Math.min(0.05, delta / 1000);
    speed += PULL * seconds;
    const { x, y, z } = thing.translation;
    // Never goes below the floor, so the last step lands exactly on it and the check beneath ends
    // the fall.
    thing.translateTo(x, y, Math.max(floor, z - speed * seconds));
    if (thing.translation.z > floor) return;
    engine.off(stepped);
    settle(thing, poseOf(client, thing));
  });
  thing.keep(() => engine.off(stepped));
}
