import type { FromWorldMessage } from '../../bridge/messages';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';

handle('saveGrid', saveGrid);

const GRIDS = ['collisions', 'transparencies', 'localTalks'];

/** The room's editor has painted one of its grids in the world. */
export async function saveGrid(
  { data, type }: Pick<FromWorldMessage<'saveGrid'>, 'data' | 'type'>,
  { backend, state }: Pick<Host, 'backend' | 'state'>,
): Promise<void> {
  const { room, admin, instagramUser } = state;
  const mayEdit = admin || instagramUser?.admin || (room?.user && room.user === instagramUser?.uid);
  if (!room || !mayEdit || !GRIDS.includes(type)) return;
  room[type] = data.filter(Boolean);
  await backend.updateRoom(room);
}
