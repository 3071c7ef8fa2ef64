/*
 * Stores what was turned, moved or recorded in the world's 360-degree pictures as changes to the
 * room's tour. Loading the module registers the handlers; three of them bring angles into range
 * and pass through edit, while 'arranged' only hands its parameter on to heardInWorld.
 */
import type { FromWorldMessage } from '../../bridge/messages';
import {
  arrivalAngle,
  editPicture,
  editWay,
  movedTransition,
  tourOf,
  within,
  type Tour,
} from '../../model/room';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { editLook } from './room/spaces/edits';
import { heardInWorld } from './room/spaces/heard';

type Needs = Pick<Host, 'backend' | 'dialogs' | 'state' | 'world'>;

handle('updatePanorama', updatePanorama);
handle('updateTransition', updateTransition);
handle('recordAngle', recordAngle);
handle('arranged', ({ param }) => heardInWorld(param));

const FULL = 2 * Math.PI;

/** The room's editor has turned a 360-degree picture in the world. */
export async function updatePanorama(
  { param: { panorama, rotation } }: Pick<FromWorldMessage<'updatePanorama'>, 'param'>,
  host: Needs,
): Promise<void> {
  const angle = (value: unknown) => within(value, -FULL, FULL, 0);
  // The remainder takes whole turns off y and keeps its sign: 7 becomes about 0.72, -7 about
  // -0.72. The other two axes are not wrapped first.
  const rotate = { x: angle(rotation.x), y: angle(rotation.y % FULL), z: angle(rotation.z) };
  await edit(host, (tour) => editPicture(tour, panorama, ({ r: _, ...picture }) => ({ ...picture, rotate })));
}

/** A marker has been moved, turned or scaled. */
export async function updateTransition(
  { param }: Pick<FromWorldMessage<'updateTransition'>, 'param'>,
  host: Needs,
): Promise<void> {
  const { panorama, idx } = param;
  const nextAngle = within(param.nextAngle, -FULL, FULL, 0);
  // The checked nextAngle is spread last, so it wins over whatever angle movedTransition returns.
  await edit(host, (tour) =>
    editWay(tour, panorama, idx, (way) => ({ ...movedTransition(way, param), nextAngle })),
  );
}

/** Whoever takes this way will look so on arrival. */
export async function recordAngle(
  { params }: Pick<FromWorldMessage<'recordAngle'>, 'params'>,
  host: Needs,
): Promise<void> {
  const { space, transition } = params;
  const nextAngle = arrivalAngle(params.angle);
  const isStored = await edit(host, (tour) =>
    editWay(tour, space, transition, (way) => ({ ...way, nextAngle })),
  );
  // The message waits for the stored result and stays away when that is falsy.
  if (isStored) await host.dialogs.succeed('Transição atualizada');
}

/**
 * Turns the stored look into a tour before each change, so the callers deal with tours alone. A
 * change may give undefined instead of a tour.
 */
const edit = (host: Needs, next: (tour: Tour) => Tour | undefined) =>
  editLook(host, (stored) => next(tourOf(stored)));
