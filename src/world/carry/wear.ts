import type { Vector } from '../../engine/core';
import type { ParamOf } from '../../model/actions';
import { defineAction } from '../actions/registry';
import { defineGrab, type GrabRun, type Grip } from '../actions/grab';
import type { Client } from '../client/client';
import { forward } from '../control/yaw';
import { Carried } from './carried';
import { offerFitting } from './fitting';
import { graspOf, heldAt, type Grasp } from './grasp';
import { handOf } from './in-hand';

type Location = NonNullable<ParamOf<'equipable'>['location']>;

/** Above the soles, and before the middle of the body. */
const PLACES: Record<Exclude<Location, 'hand' | 'grip'>, { up: number; ahead: number }> = {
  head: { up: 1.69, ahead: 0.02 },
  body: { up: 1.1, ahead: 0.14 },
  foot: { up: 0.02, ahead: 0.05 },
};
const UNTURNED: Grasp = { x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, size: 0 };

defineGrab('equipable', ({ location = 'hand', grip }, run) => {
  const { client, target: thing } = run;
  if (client.hands.takeOff(thing)) return undefined;
  return wearing(run, location, grip);
});

defineAction('unequip', ({ itens }, { client }) => {
  // Without a list it takes off everything.
  for (const thing of [...client.hands.worn])
    if (!itens.length || itens.includes(thing.objectId)) client.hands.takeOff(thing);
});

/** Puts a thing on. It stays on the user until they take it off, and then lies where it was. */
export function wearing({ client, target: thing }: GrabRun, location: Location, grasp = UNTURNED): Grip {
  const { engine, hands } = client;
  const asset = thing.triggers.onGrab?.find(({ kind }) => kind === 'equipable')?.param?.assetId;
  const carried = new Carried(client, thing, () => hands.takeOff(thing));
  let isFitted = false;
  const stepped = engine.on('stepped', () => {
    if (carried.isOver) hands.takeOff(thing);
    else carried.moveTo(isFitted ? thing.placeNow : heldAt(spotOn(client, location), client.pose.yaw, grasp));
  });
  const endFitting = offerFitting(client, thing, {
    begun: () => (isFitted = true),
    kept() {
      isFitted = false;
      const place = { ...thing.placeNow, size: thing.scale.x };
      grasp = graspOf(spotOn(client, location), client.pose.yaw, place);
      client.postMessage('fitItem', { objectId: thing.objectId, grip: grasp });
    },
  });
  hands.wear(thing, () => {
    engine.off(stepped);
    endFitting();
    carried.giveBack();
  });
  if (typeof asset === 'string' && asset) client.postMessage('equipReadyPlayer', { assetId: asset });
  return {};
}

const spot = { x: 0, y: 0, z: 0 };

function spotOn(client: Client, location: Location): Vector {
  if (location === 'hand' || location === 'grip') return handOf(client, spot);
  const { at, yaw, clip } = client.pose;
  const { up, ahead } = PLACES[location];
  forward(yaw, spot);
  spot.x = at.x + spot.x * ahead;
  spot.y = at.y + spot.y * ahead;
  spot.z = at.z + up - (clip === 'sit' && location !== 'foot' ? 0.4 : 0);
  return spot;
}
