/*
 * Lets the user choose among the kinds of things they own in this room and passes all things of
 * that kind to the phone, opened at its contacts. No owner changes here; the phone only receives
 * the list of room and object ids.
 */
import { documents } from '../../../../catalogue';
import type { ItemDocument } from '../../../../model/item';
import type { Host } from '../../../host/core/host';
import './plots.texts';

/** Things of one kind that the user owns in this room go to whomever is chosen on the phone. */
export async function transferItens(host: Host): Promise<void> {
  const { dialogs, open, state, text } = host;
  const things = await ownThings(host);
  if (!things.size)
    return void (await dialogs.ask({ title: text('PLOT_GIVE'), text: text('PLOT_GIVE_NOTHING') }));
  // The first thing of a kind lends its name to all: three chairs are offered as "Chair (3)".
  const kinds = [...things].map(([value, alike]) => ({
    value,
    label: `${alike[0]!.name ?? ''} (${alike.length})`,
  }));
  const { confirmed, values } = await dialogs.ask({
    title: text('PLOT_GIVE'),
    text: text('PLOT_GIVE_TEXT'),
    inputs: [
      { name: 'kind', kind: 'choice', label: text('PLOT_GIVE_WHAT'), options: kinds, value: kinds[0]!.value },
    ],
    confirm: text('PLOT_GIVE_TO'),
    cancel: text('CANCEL'),
  });
  if (!confirmed) return;
  const room = state.room!.id;
  const chosen = things.get(String(values['kind']))!;
  const toTransferList = chosen.map(({ objectId = '' }) => ({ room, objectId }));
  open.close('editRoomModal');
  await open.open('cellphoneModal', { toTransferList, cellScreen: 'contatos' });
}

/** By what they are: of one kind are those with the same token. */
async function ownThings({ backend, state }: Host): Promise<Map<string, ItemDocument[]>> {
  const uid = state.instagramUser!.uid;
  const found = await backend.records.list(documents.roomItems(state.room!.id), {
    where: [['owner', '==', uid]],
  });
  const kinds = new Map<string, ItemDocument[]>();
  for (const thing of found) {
    // A thing without a token forms a kind by itself: two with the same token and one with none
    // make two kinds, of 2 and 1.
    const kind = thing.tokenId || thing.objectId!;
    kinds.set(kind, [...(kinds.get(kind) ?? []), thing]);
  }
  return kinds;
}
