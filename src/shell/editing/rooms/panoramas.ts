/*
 * Takes what the world reports about a tour's pictures and markers and stores it in the room.
 * Importing the module is enough to register its handlers. Each one works out the new values first
 * and then passes a change to `editLook`, which applies it to the stored room; both marker
 * handlers share `changeWay` for that.
 */
import type { FromWorldMessage } from '../../../bridge/messages';
import {
  chosenAngle,
  editPicture,
  editWay,
  movedTransition,
  targetIn,
  tourOf,
  turnedPicture,
  within,
  type SpaceTransition,
} from '../../../model/room';
import type { SpaceId } from '../../../model/same-space';
import { handle } from '../../host/core/dispatcher';
import type { Host } from '../../host/core/host';
import { editLook } from './edits';
import './spaces/spaces.texts';
import { heardInWorld } from './spaces/heard';

type Needs = Pick<Host, 'backend' | 'dialogs' | 'state' | 'text' | 'world'>;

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
  const rotate = turnedPicture(rotation);
  // `r` is left out because `rotate` takes over from it; kept, the picture would carry two angles.
  await editLook(host, (stored) =>
    editPicture(tourOf(stored), panorama, ({ r: _, ...picture }) => ({ ...picture, rotate })),
  );
}

/** A marker has been moved, turned or scaled. */
export async function updateTransition(
  { param }: Pick<FromWorldMessage<'updateTransition'>, 'param'>,
  host: Needs,
): Promise<void> {
  const { panorama, idx } = param;
  // A message without an angle gives 0, so moving a marker also resets its arrival angle.
  const nextAngle = within(param.nextAngle, -FULL, FULL, 0);
  await changeWay(host, panorama, idx, (way) => ({ ...movedTransition(way, param), nextAngle }));
}

/** Whoever takes this way will look so on arrival. */
export async function recordAngle(
  { params }: Pick<FromWorldMessage<'recordAngle'>, 'params'>,
  host: Needs,
): Promise<void> {
  const { space, transition } = params;
  const nextAngle = chosenAngle(params.angle);
  // Nothing is confirmed if no such marker was found or the user may not edit.
  const isStored = await changeWay(host, space, transition, (way) => ({ ...way, nextAngle }));
  if (isStored) await host.dialogs.succeed(host.text('PICTURES_ANGLE_TAKEN'));
}

/**
 * The target is looked up in the stored room, inside the change, since a place in the list means
 * something only there.
 */
const changeWay = (
  host: Needs,
  from: SpaceId,
  to: SpaceId,
  change: (way: SpaceTransition) => SpaceTransition,
) => editLook(host, (stored) => editWay(tourOf(stored), from, targetIn(stored, to), change));
