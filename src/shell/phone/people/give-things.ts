/*
 * Asks whether the chosen things shall go to this person, has the backend hand them over, and
 * clears the choice. Without chosen things, or without a yes, nothing is sent.
 */
import { call } from '../../../backend/call';
import type { Host } from '../../host/core/host';
import { nameFor } from '../../services/names';
import type { Contact } from '../../services/app-data.service';
import { said } from '../../texts/said';

/** Gives somebody the things in rooms that were chosen for it. True when the question is over. */
export async function transferItens({ uid, full_name = '' }: Contact, host: Host): Promise<void> {
  const { dialogs, state, text } = host;
  // Taken before the question, so the number in its text and the items sent come from the same
  // list.
  const things = state.toTransferList;
  if (!things?.length) return;
  const name = nameFor(uid, full_name, host);
  const { confirmed } = await dialogs.ask({
    title: said('Transferência de itens'),
    text: said(
      things.length === 1
        ? `Você deseja transferir este item para ${name}?`
        : `Você deseja transferir para ${name} os ${things.length} itens?`,
    ),
    confirm: text('YES'),
    cancel: text('NO'),
    close: true,
  });
  if (!confirmed) return;
  // Room and object ids are sent as text, whatever type they have in the state.
  const items = things.map(({ room, objectId }) => ({ room: String(room), item: String(objectId) }));
  try {
    await call('giveRoomItems', { to: uid, items });
  } catch (error) {
    console.warn('The things were not given away.', error);
    await dialogs.ask({ title: said('Falha'), text: said('Erro na transferencia') });
    // The choice is kept after a failure, so the user can try again or pick somebody else.
    return;
  }
  state.toTransferList = null;
  host.toasts.show(text('THINGS_GIVEN'), 'gift');
}
