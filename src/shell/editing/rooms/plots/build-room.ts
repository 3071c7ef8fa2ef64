/*
 * Asks for a name, has the server build the room, and then offers to put up a door or go in. The
 * server is called from within the first dialog, so a refusal can be told there, and `room` is
 * filled before the second dialog needs it.
 */
import { call } from '../../../../backend/call';
import { pointOf } from '../../../../model/spacial';
import type { Host } from '../../../host/core/host';
import { refusalText } from '../../../services/refusals.texts';
import { placeDoor } from './door-to';
import './plots.texts';

/** A room of the user's own, which begins where they stand in this one. */
export async function buildRoom(host: Host): Promise<void> {
  const { dialogs, go, state, text } = host;
  // Read before the dialog opens: walking on while typing doesn't shift the place.
  const { x, y } = pointOf(state.instagramUser?.position);
  let room = '';
  const { confirmed } = await dialogs.ask({
    title: text('PLOT_NAME_ASK'),
    inputs: [{ name: 'name', label: text('PLOT_NAME'), required: true }],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
    work: async ({ name }) => {
      try {
        const wish = { father: state.room!.id, name: String(name), at: { x, y } };
        // Without the outer parentheses the braces would be read as a block.
        ({ room } = await call('buildRoom', wish));
        return undefined;
      } catch (error) {
        return refusalText(error, { text });
      }
    },
  });
  if (!confirmed) return;
  // Without a door nobody would ever come in.
  const { by } = await dialogs.ask({
    title: text('PLOT_BUILT'),
    text: text('PLOT_DOOR'),
    confirm: text('PLOT_DOOR_PUT'),
    second: text('PLOT_GO_IN'),
    close: true,
  });
  if (by === 'second') go.room(room);
  else if (by === 'confirm') await placeDoor(room, host);
}
