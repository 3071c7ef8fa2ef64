import { loadBag } from '../../../backend/records/bag';
import { isGuest } from '../../../model/ids';
import type { ItemDocument } from '../../../model/item';
import { addTexts } from '../../texts/dictionary';
import { askServer } from '../../services/ask-server';
import { offerAccount } from '../../services/offer-account';
import type { Host } from '../core/host';

export const texts = addTexts({
  THING_TAKE: { pt: 'Pegar', es: 'Recoger', en: 'Pick up' },
  THING_TAKEN: { pt: 'está na sua bolsa', es: 'está en tu bolso', en: 'it’s in your bag' },
});

declare module '../../texts/keys' {
  interface FeatureTexts {
    takeThing: typeof texts;
  }
}

/**
 * Puts a loose thing of the present room into the user's bag. Of two who reach for it, the second hears that it is gone.
 * Gives the thing as it lies in the bag.
 */
export async function takeThing({ objectId }: ItemDocument, host: Host): Promise<ItemDocument | undefined> {
  const { state, text } = host;
  if (isGuest(state.instagramUser?.uid)) {
    await offerAccount(host);
    return undefined;
  }
  const taken = await askServer(host, 'collectItem', { room: state.room!.id, item: objectId! });
  if (!taken) return undefined;
  await loadBag(host);
  host.toasts.show(`${taken.answer.name ?? ''}: ${text('THING_TAKEN')}`, 'bag');
  return taken.answer;
}
