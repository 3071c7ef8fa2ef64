import type { ActionForm } from '../../bridge/from-world';
import { isForLooking } from '../control/look-around';
import type { ActionRun } from './registry';

/** The shell counts distances in pixels of 2D rooms, where a tile of a metre has 128. */
const PIXELS = 128;

/** From the own figure to the target, as the shell counts. */
export function distanceTo({ client, target }: Pick<ActionRun, 'client' | 'target'>): number {
  // Where nobody walks everything is at hand.
  if (isForLooking(client.room)) return 0;
  const { at } = client.pose;
  return target.place ? Math.round(Math.hypot(target.place.x - at.x, target.place.y - at.y) * PIXELS) : 0;
}

/** What the shell needs to know to carry an action out. */
export function formOf<Param>(param: Param, run: Pick<ActionRun, 'client' | 'target'>): ActionForm<Param> {
  const { target } = run;
  const { objectId: id, name, place, dbObject } = target;
  return {
    param,
    distance: distanceTo(run),
    id,
    name,
    position: place,
    orientation: dbObject?.orientation,
    dimension: dbObject?.dimension,
  };
}
