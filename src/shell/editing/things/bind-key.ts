import { call } from '../../../backend/call';
import { loadBag } from '../../../backend/records/bag';
import { saidIn } from '../../../model/npc-dialog';
import type { ItemDocument } from '../../../model/item';
import { editsHere } from '../../services/rights';
import type { Host } from '../../host/core/host';
import { pageLanguage } from '../../host/quests/tell';
import { refusalText } from '../../services/refusals.texts';

/** Makes a key that lies in the room one that opens it. It goes into the user's bag: on the floor anybody could take it. */
export async function bindKey({ objectId }: ItemDocument, host: Host): Promise<void> {
  const { backend, dialogs, state, text, toasts } = host;
  const room = state.room!;
  // Locks know their keys by the stored name.
  const called = saidIn(room.wording, pageLanguage(), room.key ?? '');
  const storedName = (name: unknown) => (name === called && room.key) || String(name).trim();
  const { confirmed, values } = await dialogs.ask({
    title: text('ITEM_KEY'),
    text: text('ITEM_KEY_TEXT'),
    inputs: [
      { name: 'name', label: text('ITEM_KEY_NAME'), value: called, required: true },
      // The holder of a master key makes plain ones.
      ...(editsHere(state)
        ? [{ name: 'master', label: text('ITEM_KEY_MASTER'), kind: 'check' as const, value: false }]
        : []),
    ],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
    work: async ({ name, master }) => {
      const key = { room: room.id, item: objectId!, name: storedName(name), master: master === true };
      try {
        await call('bindKey', key);
        return undefined;
      } catch (error) {
        return refusalText(error, { text });
      }
    },
  });
  if (!confirmed) return;
  const name = String(values['name']).trim();
  backend.rooms.take(room, { key: room.key || name });
  toasts.show(`${name}: ${text('THING_TAKEN')}`, 'key');
  await loadBag(host);
}
