/*
 * Lets the user give away all their things of one kind in the present room. Things and possible
 * takers are read together, then a dialog offers both as choices, and the server is asked to hand
 * over the chosen objects.
 */
import { documents } from '../../../../catalogue';
import { isGuest } from '../../../../model/ids';
import type { ItemDocument } from '../../../../model/item';
import { askServer } from '../../../host/core/ask-server';
import type { Host } from '../../../host/core/host';
import './plots.texts';

/** Things of one kind that the user owns in this room go to a contact, or to somebody who is here. */
export async function transferItens(host: Host): Promise<void> {
  const { dialogs, state, text, toasts } = host;
  const [things, people] = await Promise.all([ownThings(host), whoMayTake(host)]);
  // An empty list ends here with a notice. These two checks also make sure that the first entries,
  // used below as preselected values, exist.
  if (!things.size)
    return void (await dialogs.ask({ title: text('PLOT_GIVE'), text: text('PLOT_GIVE_NOTHING') }));
  if (!people.size)
    return void (await dialogs.ask({ title: text('PLOT_GIVE'), text: text('PLOT_GIVE_NOBODY') }));
  // Three things under one token, the first named 'Chair', become the single choice 'Chair (3)'.
  const kinds = [...things].map(([value, alike]) => ({
    value,
    label: `${alike[0]!.name ?? ''} (${alike.length})`,
  }));
  const takers = [...people].map(([value, label]) => ({ value, label }));
  const { confirmed, values } = await dialogs.ask({
    title: text('PLOT_GIVE'),
    text: text('PLOT_GIVE_TEXT'),
    inputs: [
      { name: 'kind', kind: 'choice', label: text('PLOT_GIVE_WHAT'), options: kinds, value: kinds[0]!.value },
      { name: 'to', kind: 'choice', label: text('PLOT_GIVE_TO'), options: takers, value: takers[0]!.value },
    ],
    confirm: text('KEY_GIVE'),
    cancel: text('CANCEL'),
  });
  if (!confirmed) return;
  // The choice is a key of the map, so it leads back to the whole group, and every object in it is
  // sent.
  const items = things.get(String(values['kind']))!.map(({ objectId }) => objectId!);
  const wish = { room: state.room!.id, items, to: String(values['to']) };
  if (await askServer(host, 'giveStandingThings', wish)) toasts.show(text('PLOT_GIVEN'), 'gift');
}

/** By what they are: of one kind are those with the same token. */
async function ownThings({ backend, state }: Host): Promise<Map<string, ItemDocument[]>> {
  const uid = state.instagramUser!.uid;
  const found = await backend.records.list(documents.roomItems(state.room!.id), {
    where: [['owner', '==', uid]],
  });
  const kinds = new Map<string, ItemDocument[]>();
  for (const thing of found) {
    // A thing without a token is grouped by its own object id and so stands as a kind of its own.
    const kind = thing.tokenId || thing.objectId!;
    kinds.set(kind, [...(kinds.get(kind) ?? []), thing]);
  }
  return kinds;
}

/**
 * Joins the people present with the user's contacts, leaving out guests and the user. Somebody in
 * both lists appears once: the map keeps the earlier place but takes the later name, so the
 * contact's name wins. Without a name the uid is shown.
 */
async function whoMayTake({ backend, presence, state }: Host): Promise<Map<string, string>> {
  const uid = state.instagramUser!.uid;
  const contacts = await backend.records.list(documents.contacts(uid));
  const all = [...(presence?.people.list ?? []), ...contacts];
  const known = all.filter((one) => one.uid !== uid && !isGuest(one.uid));
  return new Map(known.map((one) => [one.uid, one.full_name ?? one.uid]));
}
