import { actionKind, readParam, type ParamOf } from '../../model/actions';
import { defineGrab } from '../actions/grab';
import { defineNear, type NearTarget, defineAction } from '../actions/registry';
import { wearing } from '../carry/wear';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { ItemEntity } from '../items/item-entity';
import { makeCloth } from './cloth';

const WORN = { head: 'head', chest: 'body', legs: 'foot', feet: 'foot' } as const;
/** A sheet hangs half a metre below its thing: so much higher it begins where people wear it, and behind them. */
const HANGS = {
  head: { y: -0.16, z: -0.6 },
  chest: { y: -0.32, z: -0.85 },
  legs: { y: -0.2, z: -1.4 },
  feet: { y: -0.14, z: -0.8 },
} as const;
const cloths = new WeakMap<NearTarget, End>();

/** A second time changes nothing: the cloth hangs there until the thing goes. */
function hang(client: Client, thing: NearTarget, param: ParamOf<'cloth'>): void {
  if (cloths.has(thing)) return;
  const waiting = client.engine.on('stepped', () => {
    if (!thing.model()) return;
    client.engine.off(waiting);
    end = makeCloth(client, thing, param);
  });
  let end: End = () => client.engine.off(waiting);
  const takeDown = () => {
    cloths.delete(thing);
    end();
  };
  cloths.set(thing, takeDown);
  thing.keep(() => cloths.get(thing)?.());
}

defineAction(
  'cloth',
  (param, { client, target }) => target instanceof ItemEntity && hang(client, target, param),
  ['deep', 'photo'],
);
// It moves for those who see it, and costs the others nothing.
defineNear('cloth', (param, client, thing) => ({
  enter: () => !client.flat && hang(client, thing, param),
  leave: () => cloths.get(thing)?.(),
}));
/** What others wear is cloth for everybody who sees them. Undefined for what is no cloth, or hangs there anyway. */
export function hangWorn(client: Client, thing: ItemEntity): End | undefined {
  const action = thing.triggers.onGrab?.find(({ kind }) => actionKind(kind) === 'cloth');
  return action && hangMeanwhile(client, thing, readParam('cloth', action.param));
}

function hangMeanwhile(client: Client, thing: ItemEntity, param: ParamOf<'cloth'>): End | undefined {
  if (client.flat || cloths.has(thing)) return undefined;
  hang(client, thing, param);
  return () => cloths.get(thing)?.();
}

defineGrab('cloth', (param, run) => {
  const { client, target } = run;
  if (client.hands.takeOff(target)) return undefined;
  const takeDown = hangMeanwhile(client, target, param);
  const isSheet = param.clothMode === 'procedural';
  const grasp = { x: 0, y: 0, z: 0, rx: 0, ry: 0, rz: 0, size: 0, ...(isSheet && HANGS[param.where]) };
  return wearing(run, WORN[param.where], grasp, takeDown);
});
