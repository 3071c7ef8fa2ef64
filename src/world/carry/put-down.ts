import type { ParamOf } from '../../model/actions';
import type { Client } from '../client/client';
import { isForLooking } from '../control/look-around';
import type { Carried } from './carried';
import { offerToContainer } from './container';
import { restingHeight } from './surface';
import { landingPlace } from './target';

export type Belongs = Pick<ParamOf<'movable'>, 'end' | 'itens'>;

/** The end of a thing that belongs in no place. */
export const NOWHERE = {
  xEnd: 0,
  yEnd: 0,
  zEnd: 0,
  rxEnd: 0,
  ryEnd: 0,
  rzEnd: 0,
  sxEnd: 0,
  syEnd: 0,
  szEnd: 0,
  distance: 2,
};

/** Lets a thing go where it is. True when it has fallen into the place where it belongs. */
export function putDown(client: Client, carried: Carried, param: Belongs): boolean {
  if (carried.isOver) return false;
  const { thing } = carried;
  const landing = landingPlace(client, thing, param);
  const { x, y, z } = thing.place;
  const falls = !isForLooking(client.room);
  carried.moveTo(landing ?? (falls ? { z: restingHeight(client, { x, y, z }, thing) } : {}));
  carried.keep();
  offerToContainer(client, thing);
  return landing !== undefined;
}
