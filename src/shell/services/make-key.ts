import { call } from '../../backend/call';
import { loadBag } from '../../backend/records/bag';
import type { ItemDocument } from '../../model/item';
import './make-key.texts';
import type { Page } from './page';
import { refusalText } from './refusals.texts';

/**
 * Puts a key of the room into the user's bag, from where it can be given to friends. A room without a lock gets one,
 * and the user says what its keys are called. True when there is a new one.
 */
export async function makeKey(
  page: Pick<Page, 'backend' | 'dialogs' | 'open' | 'state' | 'text'>,
): Promise<boolean> {
  const { backend, dialogs, open, state, text } = page;
  const room = state.room!;
  let key: ItemDocument | undefined;
  const { confirmed } = await dialogs.ask({
    title: text('KEY_MAKE'),
    text: text(room.key ? 'KEY_ANOTHER' : 'KEY_NAME_ASK'),
    inputs: room.key ? [] : [{ name: 'name', label: text('KEY_NAME'), required: true }],
    confirm: text('OK'),
    cancel: text('CANCEL'),
    work: async ({ name }) => {
      try {
        key = await call('makeRoomKey', { room: room.id, ...(name && { name: String(name) }) });
        return undefined;
      } catch (error) {
        return refusalText(error, { text });
      }
    },
  });
  if (!confirmed || !key) return false;
  backend.rooms.take(room, { key: room.key || key.name });
  loadBag(page).catch((error: unknown) => console.warn('The bag was not read again.', error));
  const { by } = await dialogs.ask({
    title: text('KEY_DONE'),
    text: text('KEY_DONE_TEXT'),
    confirm: text('OK'),
    second: text('KEY_GIVE'),
  });
  if (by === 'second') void open.open('containerModal', { object: null, param: { give: key } });
  return true;
}
