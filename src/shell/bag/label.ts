/*
 * Asks for new words on a thing and sends them to the server as labelItem. One function changes
 * the name alone, the other the name and the link. Neither touches the thing itself.
 */
import { clickAction } from '../../model/actions';
import type { ItemDocument } from '../../model/item';
import type { Host } from '../host/core/host';
import { askServer } from '../services/ask-server';
import { linkFrom } from '../services/link-from';

/** Asks for the name of a key. */
export async function rename(thing: ItemDocument, host: Host): Promise<void> {
  const { dialogs, text } = host;
  const { confirmed, values } = await dialogs.ask({
    title: text('CONTAINER_MODAL_37'),
    inputs: [{ name: 'name', label: text('CONTAINER_MODAL_38'), value: thing.name, required: true }],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
  });
  // A name of nothing but spaces becomes empty here, and then nothing is sent.
  const name = String(values['name'] ?? '').trim();
  if (confirmed && name) await askServer(host, 'labelItem', { item: thing.objectId!, name });
}

/** Asks where a page leads and what it is called. */
export async function relabel(thing: ItemDocument, host: Host): Promise<void> {
  // The link field starts with the click action's link, which overrides one in the thing's own
  // param; with neither it starts empty.
  const { dialogs, text } = host;
  const { confirmed, values } = await dialogs.ask({
    title: text('CONTAINER_MODAL_45'),
    inputs: [
      { name: 'name', label: text('CONTAINER_MODAL_50'), value: thing.name, required: true },
      {
        name: 'link',
        label: text('CONTAINER_MODAL_51'),
        value: String({ ...thing.param, ...clickAction(thing)?.param }['link'] ?? ''),
        required: true,
      },
    ],
    confirm: text('SAVE'),
    cancel: text('CANCEL'),
    // linkFrom has two ways to say no: undefined gives LINK_WRONG, an empty result gives
    // CONTAINER_MODAL_52. Returning undefined here means that there is nothing to complain about.
    work: async ({ link }) => {
      const address = linkFrom(String(link));
      if (address === undefined) return text('LINK_WRONG');
      return address ? undefined : text('CONTAINER_MODAL_52');
    },
  });
  if (!confirmed) return;
  // The dialog hands back what was typed, so the link has to go through linkFrom once more.
  const [name, link] = [String(values['name']).trim(), linkFrom(String(values['link']))];
  await askServer(host, 'labelItem', { item: thing.objectId!, name, link });
}
