/*
 * Answers the world's 'saveGrid' message: puts the painted grid into the present room and hands
 * the whole room to the backend, provided the user may edit here.
 */
import type { FromWorldMessage } from '../../bridge/messages';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { editsHere } from '../host/core/rights';

handle('saveGrid', saveGrid);

/**
 * The message's type becomes the name of the property that is written, so this list keeps it from
 * replacing another part of the room.
 */
const GRIDS = ['collisions', 'transparencies', 'localTalks'];

/** The room's editor has painted one of its grids in the world. */
export async function saveGrid(
  { data, type }: Pick<FromWorldMessage<'saveGrid'>, 'data' | 'type'>,
  { backend, state }: Pick<Host, 'backend' | 'state'>,
): Promise<void> {
  const { room } = state;
  if (!room || !editsHere(state) || !GRIDS.includes(type)) return;
  room[type] = data.filter(Boolean);
  await backend.updateRoom(room);
}
