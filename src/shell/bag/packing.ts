import type { FromWorldMessage } from '../../bridge/messages';
import type { ActionParam, ItemAction } from '../../model/actions';
import { itemOf, type ItemDocument } from '../../model/item';
import type { Host } from '../host/core/host';
import { askServer } from '../services/ask-server';

type Dropped = Pick<FromWorldMessage<'addToContainer'>, 'param' | 'container'>;
interface Container {
  objectId: string;
  param?: ActionParam;
  triggers?: ItemDocument['triggers'];
}

/** The user has let a thing go over a container. */
export async function addToContainer({ param: thing, container }: Dropped, host: Host): Promise<void> {
  const card = paramOf(thing.triggers?.onGrab, 'containable') ?? thing.closeParam;
  const holds = holdingOf(container);
  if (!card || !holds) return;
  const { state, backend, dialogs, text } = host;
  const isDB = holds['isDB'] === true;
  if (!isDB && !holds['trelloListId'] && !holds['memory']) return;
  if (isDB || holds['trelloListId']) {
    const { confirmed } = await dialogs.ask({
      title: text('CONTAINER_MODAL_17'),
      text: thing.name,
      confirm: text('YES'),
      cancel: text('CANCEL'),
      close: true,
      focusConfirm: false,
    });
    if (!confirmed) return;
  }
  if (card['trelloId'] && holds['trelloListId'])
    await backend.moveTrelloCardToList(itemOf(thing), String(holds['trelloListId']), 'roomObjects', 'remove');
  else if (!holds['trelloListId'])
    await askServer(host, 'packItem', {
      room: state.room!.id,
      item: thing.objectId!,
      container: container.objectId,
    });
}

/** Older containers have the parameters of their one action beside them. */
function holdingOf({ triggers, param }: Container): ActionParam | undefined {
  return triggers ? paramOf(triggers.onClick, 'container') : param;
}

const paramOf = (actions: readonly ItemAction[] | undefined, kind: string): ActionParam | undefined =>
  actions?.findLast((action) => action.kind === kind)?.param;
