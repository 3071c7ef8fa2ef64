/*
 * Puts things on the user and takes them off again, through the grab "equipable", the action
 * "unequip" and `wearing`, which both the grab and other callers can use. While a thing is worn, a
 * handler on every engine step keeps it on the body, or leaves it to the fitting. Everything that
 * ends the wearing is gathered in the callback given to `hands.wear`, so ending it should go
 * through `hands.takeOff`.
 */
import type { BodyPlace, Grasp } from '../../model/in-hand';
import { pointOf } from '../../model/spacial';
import { defineAction } from '../actions/registry';
import { defineGrab, type GrabRun, type Grip } from '../actions/grab';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { ItemEntity } from '../items/item-entity';
import { Carried } from './carried';
import { offerFitting } from './fitting';
import { graspOf } from './grasp';
import { beforeHand } from './in-hand';
import { ownBody, spotOn } from './on-body';
import { NOWHERE, putDown } from './put-down';
import { placeless } from './take-up';

/** Where each thing is worn. */
const places = new WeakMap<ItemEntity, BodyPlace>();
/**
 * Both names mean the same slot, so a thing at either one gives way to the next.
 */
const isHand = (at: BodyPlace | undefined) => at === 'hand' || at === 'grip';
const UNTURNED: Grasp = { x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, size: 0 };

defineGrab('equipable', ({ location = 'hand', grip }, run) => {
  const { client, target: thing } = run;
  // Grabbing what is already worn takes it off and begins nothing new.
  if (client.hands.takeOff(thing)) return undefined;
  return wearing(run, location, grip);
});

defineAction('unequip', ({ itens }, { client }) => {
  // Without a list it takes off everything.
  for (const thing of [...client.hands.worn])
    if (!itens.length || itens.includes(thing.objectId)) client.hands.takeOff(thing);
});

/** Puts a thing on. It stays on the user until they take it off, and then lies where it was: before them, if that was the bag. */
export function wearing(
  { client, target: thing }: GrabRun,
  at: BodyPlace,
  grasp = UNTURNED,
  takenOff?: End,
): Grip {
  const { engine, hands } = client;
  if (isHand(at)) {
    // There is room for one thing in it.
    hands.drop();
    // Loops over a copy, as taking things off changes what is worn. Things worn elsewhere stay on.
    for (const other of [...hands.worn]) if (isHand(places.get(other))) hands.takeOff(other);
  }
  places.set(thing, at);
  const assetId = thing.triggers.onGrab?.find(({ kind }) => kind === 'equipable')?.param?.assetId;
  const carried = new Carried(client, thing, () => hands.takeOff(thing));
  let isFitted = false;
  const tellService = (off: boolean) => {
    if (typeof assetId === 'string' && assetId) client.postMessage('equipReadyPlayer', { assetId, off });
  };
  // While the user fits it the thing's own place leads; otherwise the body does, with the latest
  // `grasp`.
  const stepped = engine.on('stepped', () => {
    if (carried.isOver) hands.takeOff(thing);
    else if (isFitted) carried.moveTo(thing.placeNow);
    else carried.wear({ at, ...grasp });
  });
  const endFitting = offerFitting(client, thing, {
    begun: () => (isFitted = true),
    kept() {
      isFitted = false;
      const body = ownBody(client);
      const place = { ...thing.placeNow, size: thing.scale.x };
      // Stores the place relative to the body, so the next step puts the thing back where the user
      // left it.
      grasp = graspOf(spotOn(body, at, { x: 0, y: 0, z: 0 }), body.yaw, place);
      client.postMessage('fitItem', { objectId: thing.objectId, grip: grasp });
    },
  });
  hands.wear(thing, () => {
    engine.off(stepped);
    endFitting();
    // `delete` is true only for what came out of the bag, and forgets it at once: the next time it
    // goes back to its place like anything else.
    if (placeless.delete(thing) && !carried.isOver) layDown(client, carried);
    else carried.giveBack();
    takenOff?.();
    tellService(true);
  });
  tellService(false);
  return {};
}

/**
 * With `NOWHERE` and no list there is no place to fall into, so `putDown` keeps it before the
 * user, in the turn its record has.
 */
function layDown(client: Client, carried: Carried): void {
  const { thing } = carried;
  const { x: rx, y: ry, z: rz } = pointOf(thing.dbObject.rotation);
  carried.moveTo({ ...beforeHand(client, thing), rx, ry, rz });
  putDown(client, carried, { end: NOWHERE, itens: [] });
}
