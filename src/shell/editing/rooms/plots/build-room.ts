import { call } from '../../../../backend/call';
import { newId } from '../../../../model/ids';
import { pointOf } from '../../../../model/spacial';
import type { Host } from '../../../host/core/host';
import { refusalText } from '../../../services/refusals.texts';
import './plots.texts';

/** A room of the user's own, which begins where they stand in this one. */
export async function buildRoom({ dialogs, go, state, text }: Host): Promise<void> {
  const { x, y } = pointOf(state.instagramUser?.position);
  const request = newId();
  let room = '';
  const { confirmed } = await dialogs.ask({
    title: text('PLOT_NAME_ASK'),
    inputs: [{ name: 'name', label: text('PLOT_NAME'), required: true }],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
    work: async ({ name }) => {
      try {
        const wish = { father: state.room!.id, name: String(name), at: { x, y }, request };
        ({ room } = await call('buildRoom', wish));
        return undefined;
      } catch (error) {
        return refusalText(error, { instant: text });
      }
    },
  });
  if (!confirmed) return;
  await dialogs.ask({
    title: text('SUCCESS'),
    text: text('PLOT_BUILT'),
    confirm: text('OK'),
    close: true,
    focusConfirm: false,
  });
  go.room(room);
}
