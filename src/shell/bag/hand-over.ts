/*
 * Leads the user from the bag's list to a gift in one or two dialogs. The list is fetched anew
 * from the backend, the first dialog picks a thing, and the second asks for a number only when
 * there is more than one piece. giveTo then does the handing over.
 */
import { documents } from '../../catalogue';
import { isTitle } from '../../model/titles';
import type { Host } from '../host/core/host';
import { nameFor } from '../services/names';
import type { Contact } from '../services/app-data.service';
import './bag.texts';
import { piecesOf } from './contents';
import { giveTo, howMany, wrongNumber } from './parting';

/** Gives one person something out of the bag: which thing, then how many of it. */
export async function handOver({ uid, full_name = '' }: Contact, host: Host): Promise<void> {
  const { backend, dialogs, state, text } = host;
  const place = documents.bag(state.instagramUser!.uid);
  // Worn things and titles are left out before the check for emptiness, so a bag with nothing but
  // worn clothes counts as empty.
  const things = (await backend.items.list(place)).filter((thing) => !thing.equipped && !isTitle(thing));
  if (!things.length) {
    await dialogs.ask({ title: text('BAG_EMPTY'), text: text('BAG_EMPTY_TEXT') });
    return;
  }
  const title = `${text('PERSON_GIVE')}: ${nameFor(uid, full_name, host)}`;
  const options = things.map((thing) => ({
    value: thing.objectId!,
    label: `${thing.name ?? ''}${piecesOf(thing) > 1 ? ` (${piecesOf(thing)})` : ''}`,
  }));
  const chosen = await dialogs.ask({
    title,
    inputs: [
      { name: 'thing', kind: 'choice', label: text('BAG_GIVE_WHAT'), options, value: options[0]!.value },
    ],
    confirm: text('PERSON_GIVE'),
    cancel: text('CANCEL'),
  });
  const thing = things.find(({ objectId }) => objectId === chosen.values['thing']);
  // Both are needed: the choice starts with the first thing, so a value alone doesn't tell that
  // the user agreed.
  if (!chosen.confirmed || !thing) return;
  // A thing without a quantity counts as one piece too, and goes without a second question.
  if (piecesOf(thing) === 1) return giveTo(uid, thing, 1, host);
  const { confirmed, values } = await dialogs.ask({
    title: thing.name ?? title,
    inputs: howMany(thing, host),
    confirm: text('PERSON_GIVE'),
    cancel: text('CANCEL'),
    work: async (given) => wrongNumber(thing, given['quantity'], host),
  });
  if (confirmed) await giveTo(uid, thing, Number(values['quantity'] ?? 1), host);
}
