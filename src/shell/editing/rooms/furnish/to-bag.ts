import { loadBag } from '../../../../backend/records/bag';
import { KEY_RECIPE } from '../../../../model/platform';
import { runsEvent } from '../../../../model/rights';
import { knowRecipes } from '../../../services/recipes';
import { askServer } from '../../../services/ask-server';
import type { Host } from '../../../host/core/host';
import './furnish.texts';

/** More at once is a slip of the finger. */
const MOST = 1000;

/** Things of a world come out of nothing for those who run it, and for nobody else. */
export const mayMake = ({
  state,
}: {
  state: Pick<Host['state'], 'event' | 'grounds' | 'instagramUser'>;
}): boolean => runsEvent(state.instagramUser, { event: state.event ?? undefined, home: state.grounds?.home });

/** Puts so many of what one of the world's recipes makes into the user's bag. */
export async function createItemFromRecipe(host: Host): Promise<void> {
  const { dialogs, state, text, toasts } = host;
  await knowRecipes(host);
  // Keys are made for a room.
  const recipes = state.eventRecipes.filter(
    ({ id, tokenId, kind }) => tokenId && kind !== 'coin' && String(id) !== KEY_RECIPE,
  );
  const { confirmed, values } = await dialogs.ask({
    title: text('FURNISH_TO_BAG'),
    inputs: [
      {
        ...{ name: 'recipe', label: text('FURNISH_WHAT'), kind: 'choice', required: true },
        options: recipes.map(({ id, name }) => ({ value: String(id), label: name || String(id) })),
      },
      { name: 'quantity', label: text('FURNISH_HOW_MANY'), kind: 'number', value: '1', required: true },
    ],
    confirm: text('OK'),
    cancel: text('CANCEL'),
  });
  const recipe = recipes.find(({ id }) => String(id) === values['recipe']);
  const quantity = Math.min(MOST, Math.floor(Number(values['quantity'])));
  if (!confirmed || !recipe || !(quantity > 0)) return;
  const made = await askServer(host, 'transferToken', {
    ...{ idFrom: String(state.event!.id), kindFrom: 'event', idTo: state.instagramUser!.uid, kindTo: 'user' },
    ...{ token: recipe.tokenId!, quantity, item: null },
    ...{ dbIdFrom: null, dbKindFrom: null, dbIdTo: state.instagramUser!.uid, dbKindTo: 'user-container' },
  });
  if (!made) return;
  await loadBag(host);
  toasts.show(`${quantity} × ${recipe.name}`, 'bag');
}
