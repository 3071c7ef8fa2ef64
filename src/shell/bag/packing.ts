/*
 * Decides what happens to a thing that is let go over a container. The thing must have a
 * containable action with a param, and the container a param that marks it as isDB, a list or a
 * memory. Depending on these the user is asked first, and then either a card is moved or the
 * server packs the item.
 */
import type { FromWorldMessage } from '../../bridge/messages';
import { moveCard } from '../../backend/records/outside-services';
import type { ActionParam, ItemAction } from '../../model/actions';
import { itemOf } from '../../model/item';
import type { Host } from '../host/core/host';
import { askServer } from '../services/ask-server';

type Dropped = Pick<FromWorldMessage<'addToContainer'>, 'param' | 'container'>;

/** The user has let a thing go over a container. */
export async function addToContainer({ param: thing, container }: Dropped, host: Host): Promise<void> {
  const card = paramOf(thing.triggers?.onGrab, 'containable');
  const holds = container.param;
  if (!card || !holds) return;
  const { state, dialogs, text } = host;
  const isDB = holds['isDB'] === true;
  // Only a real true counts for isDB, while the other two need just some value that isn't empty.
  if (!isDB && !holds['trelloListId'] && !holds['memory']) return;
  // A container with nothing but memory takes the thing without a question.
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
  // Card and list must both be there for a move. The packing below is for containers without a
  // list, and needs the room in the state.
  if (card['trelloId'] && holds['trelloListId'])
    await moveCard(host, itemOf(thing), String(holds['trelloListId']), 'remove');
  else if (!holds['trelloListId'])
    await askServer(host, 'packItem', {
      room: state.room!.id,
      item: thing.objectId!,
      container: container.objectId,
    });
}

/**
 * With several actions of the same kind the last one counts; no list or no match gives undefined.
 */
const paramOf = (actions: readonly ItemAction[] | undefined, kind: string): ActionParam | undefined =>
  actions?.findLast((action) => action.kind === kind)?.param;
