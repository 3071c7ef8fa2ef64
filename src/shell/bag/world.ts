import { documents } from '../../backend/catalogue';
import type { FromWorldMessage } from '../../bridge/messages';
import { isGuest } from '../../model/ids';
import type { ItemDocument } from '../../model/item';
import { handle } from '../host/core/dispatcher';
import type { Host } from '../host/core/host';
import { showScreen, tellUnfinished } from '../host/handlers/screens';

const REACH = 300;

type Opened = Pick<FromWorldMessage<'container'>, 'param' | 'id' | 'name' | 'distance'>;

handle('container', openContainer);

/** A container keeps its things on a task board, in the store or in its own record. */
export async function openContainer(message: Opened, host: Host): Promise<void> {
  const { param, id: objectId = '', name = '' } = message;
  const { state, dialogs, text } = host;
  if (param['isTrello']) {
    const object = { objectId: String(param['trelloListId'] ?? '') };
    if (!showScreen(host, 'containerModalTrello', { object })) await tellUnfinished(host);
  } else if (!param['isDB']) {
    const itens = (param['itens'] ?? []) as ItemDocument[];
    const object = { objectId, itens } as ItemDocument;
    if (!showScreen(host, 'memorycontainerModal', { object })) await tellContents(name, itens, host);
  } else if (isGuest(state.instagramUser?.uid)) {
    await dialogs.ask({ title: text('EVENT_COMPONENT_16'), text: text('EVENT_COMPONENT_17') });
  } else await openStored(message, host);
}

/** Some records name the container in their parameters, where others leave it to the thing itself. */
async function openStored({ param, id, name, distance }: Opened, host: Host): Promise<void> {
  const { dialogs, text, backend } = host;
  const container = { objectId: id, name, distance, ...param } as ItemDocument & { distance?: number };
  if (Number(container.distance) > REACH) {
    await dialogs.ask({ title: text('EVENT_COMPONENT_14'), text: text('EVENT_COMPONENT_15') });
    return;
  }
  if (showScreen(host, 'containerModal', { object: container })) return;
  const inside = await backend.items.list(documents.container(container.objectId!));
  await tellContents(container.name ?? '', inside, host);
}

/** One looks in, until there is a dialog in which things are taken out and put back. */
async function tellContents(
  title: string,
  inside: readonly ItemDocument[],
  { dialogs, text }: Pick<Host, 'dialogs' | 'text'>,
): Promise<void> {
  const names = inside.map(({ name, quantity = 1 }) => (quantity > 1 ? `${name} (${quantity})` : name));
  await dialogs.ask({ title, text: names.join('\n') || text('NOTHING_HERE') });
}
