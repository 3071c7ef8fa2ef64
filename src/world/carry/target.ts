import type { ParamOf } from '../../model/actions';
import type { HeldPlace } from '../../model/in-hand';
import type { Client } from '../client/client';
import type { ItemEntity } from '../items/item-entity';
import { restingHeight } from './surface';

type End = ParamOf<'movable'>['end'];
type Param = Pick<ParamOf<'movable'>, 'end' | 'itens'>;

/** Nobody sets all of them to 0 on purpose. */
const isSet = ({ xEnd, yEnd, zEnd, rxEnd, ryEnd, rzEnd }: End) =>
  [xEnd, yEnd, zEnd, rxEnd, ryEnd, rzEnd].some(Boolean);

const pose = ({ xEnd, yEnd, zEnd, rxEnd, ryEnd, rzEnd }: End): Omit<HeldPlace, 'space'> => ({
  x: xEnd,
  y: yEnd,
  z: zEnd,
  rx: rxEnd,
  ry: ryEnd,
  rz: rzEnd,
});

/**
 * Where a thing that is let go falls into place: at the end its owner has set, or on one of the things it belongs on.
 * Nowhere while it is further away than the owner allows.
 */
export function landingPlace(
  client: Client,
  thing: ItemEntity,
  { end, itens }: Param,
): Partial<HeldPlace> | undefined {
  const { place } = thing;
  const isNear = ({ x, y }: { x: number; y: number }) => Math.hypot(x - place.x, y - place.y) <= end.distance;
  const targets = itens.flatMap((id) => client.things.find(id) ?? []);
  const target = targets.find((one) => isNear(one.place));
  if (isSet(end)) {
    const there = pose(end);
    return target || isNear(there) ? there : undefined;
  }
  if (!target) return undefined;
  const { x, y, z } = target.place;
  return { x, y, z: restingHeight(client, { x, y, z: z + 2 }, thing) };
}

/** The last of the things it belongs on: that is where arrows point. */
export const goalOf = ({ things }: Client, { itens }: Param): ItemEntity | undefined =>
  itens.flatMap((id) => things.find(id) ?? []).at(-1);
