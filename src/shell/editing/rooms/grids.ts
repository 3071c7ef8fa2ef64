import type { FromWorldMessage } from '../../../bridge/messages';
import { GRIDS, mergeGrids } from '../../../model/room';
import { handle } from '../../host/core/dispatcher';
import type { Page } from '../../services/page';
import { refusalText } from '../../services/refusals.texts';
import { editsHere } from '../../services/rights';
import './grids/grids.texts';
import { noteEdit } from './edits';

handle('saveGrid', saveGrid);
// Older pages have a message of its own for each grid.
handle('saveLocalTalk', ({ localTalks }, host) => saveGrid({ data: localTalks, type: 'localTalks' }, host));
handle('saveTransparency', ({ transparencies }, host) =>
  saveGrid({ data: transparencies, type: 'transparencies' }, host),
);

/** The room's editor has painted one of its grids in the world. Whoever is there learns of it from the store. */
export async function saveGrid(
  { data, type, before, room: painted }: Omit<FromWorldMessage<'saveGrid'>, 'kind'>,
  { backend, dialogs, state, text }: Pick<Page, 'backend' | 'dialogs' | 'state' | 'text'>,
): Promise<void> {
  const { room } = state;
  if (!room || !GRIDS.includes(type)) return;
  // Whoever leaves while painting is in the next room by now: the store knows what they may do in the last one.
  const isHere = !painted || painted === room.id;
  if (isHere && !editsHere(state)) return;
  const grid = data.filter(Boolean);
  try {
    const began = before ?? room[type] ?? [];
    const place = isHere ? room : { id: painted };
    const storing = backend.rooms.edit(place, (stored) => ({
      [type]: mergeGrids(began, grid, stored[type] ?? []),
    }));
    noteEdit(place.id, storing);
    await storing;
  } catch (error) {
    console.error('A painted grid was not stored.', error);
    await dialogs.fail(refusalText(error, { text }, 'GRID_NOT_SAVED'));
  }
}
