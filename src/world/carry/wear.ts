import type { ParamOf } from '../../model/actions';
import { defineAction } from '../actions/registry';
import { defineGrab, type GrabRun, type Grip } from '../actions/grab';
import type { Client } from '../client/client';
import { forward } from '../control/yaw';
import { Carried } from './carried';
import { handOf } from './in-hand';

type Location = NonNullable<ParamOf<'equipable'>['location']>;
type Grasp = ParamOf<'equipable'>['grip'];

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
  const stepped = engine.on('stepped', () => {
    if (carried.isOver) hands.takeOff(thing);
    else carried.moveTo(placeOn(client, location, grasp));
  });
  hands.wear(thing, () => {
    engine.off(stepped);
    carried.giveBack();
  });
  if (typeof asset === 'string' && asset) client.postMessage('equipReadyPlayer', { assetId: asset });
  return {};
}

const spot = { x: 0, y: 0, z: 0 };

function placeOn(client: Client, location: Location, { x, y, z, rx, ry, rz }: Grasp) {
  const { at, yaw, clip } = client.pose;
  const turn = { rx: -rx, ry: -ry, rz: -yaw - rz };
  if (location === 'hand' || location === 'grip') handOf(client, spot);
  else {
    const { up, ahead } = PLACES[location];
    forward(yaw, spot);
    spot.x = at.x + spot.x * ahead;
    spot.y = at.y + spot.y * ahead;
    spot.z = at.z + up - (clip === 'sit' && location !== 'foot' ? 0.4 : 0);
  }
  // Offsets of the hand from the thing, as the one who wears it sees them.
  const [cos, sin] = [Math.cos(yaw), Math.sin(yaw)];
  return { x: spot.x - x * cos + y * sin, y: spot.y - x * sin - y * cos, z: spot.z - z, ...turn };
}
