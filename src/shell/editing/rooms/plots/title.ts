import { call } from '../../../../backend/call';
import { knowBag, loadBag } from '../../../../backend/records/bag';
import type { RoomRecord } from '../../../../model/room';
import { askServer } from '../../../services/ask-server';
import type { Host } from '../../../host/core/host';
import type { Page } from '../../../services/page';
import './plots.texts';

/** Puts the room's title into the bag of whoever edits it: it leads there from everywhere. */
export async function tokenize(host: Host): Promise<void> {
  const { dialogs, state, text } = host;
  if (!(await askServer(host, 'takeTitle', { room: state.room!.id }))) return;
  loadBag(host).catch((error: unknown) => console.warn('The bag was not read again.', error));
  await dialogs.ask({ title: text('SUCCESS'), text: text('TITLE_MADE'), confirm: text('OK'), close: true });
}

/** The title in the user's bag is called as the room is by now. Whoever has none has nothing to rename. */
export async function updateMyItem(
  { id, roomName }: RoomRecord,
  page: Pick<Page, 'backend' | 'state'>,
): Promise<void> {
  // Whoever hasn't opened their bag on this page has one all the same.
  await knowBag(page);
  const title = page.state.userEventContainer?.find(
    ({ kind, param }) => kind === 'terrain' && String(param?.['room']) === id,
  );
  if (!title || !roomName || title.name === roomName) return;
  await call('labelItem', { item: title.objectId, name: roomName });
  await loadBag(page);
}
