import type { ActionMenu } from '../../../model/actions';
import type { OfferKind } from '../../../model/actions/fields/field';
import type { Offers } from '../actions/offers/offers.service';

/** Actions that are nothing without one of a list, which others write. */
const CHOOSE_FROM: readonly (readonly [kind: string, list: OfferKind])[] = [
  ['npcTalk', 'npcs'],
  ['writAction', 'quests'],
  ['writSecondAction', 'quests'],
];

const read = new Map<string, Promise<readonly string[]>>();

/** The kinds that have nothing to choose from in the present room. */
export function emptyKinds(offers: Offers): Promise<readonly string[]> {
  const room = String(offers.state.room?.id);
  const known = read.get(room) ?? findEmpty(offers);
  read.set(room, known);
  // What is missing may be written meanwhile.
  void known.then((kinds) => kinds.length && read.delete(room));
  return known;
}

async function findEmpty(offers: Offers): Promise<readonly string[]> {
  const isEmpty = async (list: OfferKind) => {
    // Whoever can't read it now is told so in the form.
    const found = await offers.list(list, {}).catch(() => undefined);
    return found?.length === 0;
  };
  const empty = await Promise.all(
    CHOOSE_FROM.map(async ([kind, list]) => ((await isEmpty(list)) ? [kind] : [])),
  );
  return empty.flat();
}

export const without = (menu: ActionMenu, kinds: readonly string[]): ActionMenu =>
  menu.filter(({ kind }) => !kinds.includes(kind));
