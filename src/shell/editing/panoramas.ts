import type { FromWorldMessage } from '../../bridge/messages';
import { movedTransition, pictureId, type PanoramaSpace, type SpaceTransition } from '../../model/room';
import { sameSpace, type SpaceId } from '../../model/same-space';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';

type Needs = Pick<Host, 'backend' | 'dialogs' | 'state'>;

handle('updatePanorama', updatePanorama);
handle('updateTransition', updateTransition);
handle('recordAngle', recordAngle);

/** The room's editor has turned a 360-degree picture in the world. */
export async function updatePanorama(
  { param }: Pick<FromWorldMessage<'updatePanorama'>, 'param'>,
  host: Needs,
): Promise<void> {
  await change(host, param.panorama, ({ r: _, ...picture }) => ({ ...picture, rotate: param.rotation }));
}

/** A marker has been moved, turned or scaled. */
export async function updateTransition(
  { param }: Pick<FromWorldMessage<'updateTransition'>, 'param'>,
  host: Needs,
): Promise<void> {
  const { panorama, idx, nextAngle = 0 } = param;
  await change(host, panorama, (picture) =>
    withTransition(picture, idx, (transition) => ({ ...movedTransition(transition, param), nextAngle })),
  );
}

/** Whoever takes this way will look so on arrival. */
export async function recordAngle(
  { params }: Pick<FromWorldMessage<'recordAngle'>, 'params'>,
  host: Needs,
): Promise<void> {
  const { space, transition, angle } = params;
  const isStored = await change(host, space, (picture) =>
    withTransition(picture, transition, (way) => ({ ...way, nextAngle: angle })),
  );
  if (isStored) await host.dialogs.succeed('Transição atualizada');
}

/** Stores one picture anew. False when it isn't there, is the same as before, or isn't the user's to change. */
async function change(
  { backend, state }: Needs,
  space: SpaceId,
  edit: (picture: PanoramaSpace) => PanoramaSpace | undefined,
): Promise<boolean> {
  const { room, admin } = state;
  const pictures = room?.backgroundPhoto;
  if (!room || !pictures || !admin) return false;
  const at = pictures.findIndex((picture, place) => sameSpace(pictureId(picture, place), space));
  const edited = at < 0 ? undefined : edit(pictures[at]!);
  if (!edited) return false;
  // From now on every picture keeps its name, whatever is put before it.
  const backgroundPhoto = pictures
    .with(at, edited)
    .map((picture, place) => ({ ...picture, id: pictureId(picture, place) }));
  await backend.rooms.change(room, { backgroundPhoto });
  return true;
}

function withTransition(
  picture: PanoramaSpace,
  idx: SpaceId,
  edit: (transition: SpaceTransition) => SpaceTransition,
): PanoramaSpace | undefined {
  const { transitions = [] } = picture;
  const at = transitions.findIndex((transition) => sameSpace(transition.idx, idx));
  return at < 0 ? undefined : { ...picture, transitions: transitions.with(at, edit(transitions[at]!)) };
}
