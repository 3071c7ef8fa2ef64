/*
 * Answers the world's messages about containers and shared things, and tells the user of gifts.
 * Importing the module is enough, since its handlers are registered while it loads.
 * openContainer() picks a screen by the kind of container and the kind of user, and passes those
 * kept in the store to openStored(), which looks at the distance first.
 */
import { loadBag } from '../../backend/records/bag';
import type { FromWorldMessage } from '../../bridge/messages';
import { isGuest } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import { handle, once } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { userReactions } from '../host/feeds/user-feed';
import { offerAccount } from '../services/offer-account';
import { showScreen } from '../host/handlers/screens';
import './bag.texts';
import { addToContainer } from './packing';
import { shareItemToUsers } from './sharing';

const REACH = 300;

type Opened = Pick<FromWorldMessage<'container'>, 'param' | 'id' | 'name' | 'distance'>;

handle('container', once(openContainer));
handle('addToContainer', addToContainer);
handle('shareItemToUsers', shareItemToUsers);

/** A gift has come: it is in the bag already. */
userReactions.on('gift', async ({ senderName = '', subject }, host) => {
  const { dialogs, text } = host;
  // The notice waits for the bag, so it does not come up if this rejects.
  await loadBag(host);
  await dialogs.ask({ title: text('BAG_GIFT_TITLE'), text: `${senderName} ${text('BAG_GIFT')} ${subject}` });
});

/** A container keeps its things on a task board, in the store or in its own record. */
export async function openContainer(message: Opened, host: Host): Promise<void> {
  const { param, id: objectId = '', name = '' } = message;
  const { state } = host;
  // The order matters: a task board is opened for guests too, while the other kinds are reached
  // only by users with an account.
  if (param['isTrello']) {
    showScreen(host, 'containerModalTrello', {
      object: { objectId: String(param['trelloListId'] ?? ''), name },
    });
  } else if (isGuest(state.instagramUser?.uid)) {
    await offerAccount(host);
  } else if (!param['isDB']) {
    // The things come with the message itself; none at all makes an empty container.
    const itens = (param['itens'] ?? []) as ItemDocument[];
    showScreen(host, 'memorycontainerModal', { object: { objectId, name, itens } as ItemDocument });
  } else await openStored(message, host);
}

async function openStored({ param, id, name, distance }: Opened, host: Host): Promise<void> {
  const { dialogs, text } = host;
  // Values in param win over the name and distance before it, while objectId and param come last
  // and cannot be overwritten by it.
  const container = { name, distance, ...param, objectId: id, param } as ItemDocument & { distance?: number };
  // Exactly 300 opens. Without a distance this compares NaN, which is not greater, so the
  // container opens as well.
  if (Number(container.distance) > REACH)
    await dialogs.ask({ title: text('EVENT_COMPONENT_14'), text: text('EVENT_COMPONENT_15') });
  else showScreen(host, 'containerModal', { object: container });
}
