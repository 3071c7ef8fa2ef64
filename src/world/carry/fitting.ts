import { ownsItem } from '../../model/rights';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { holdThing } from '../editing/held-thing';
import type { ItemEntity } from '../items/item-entity';

/**
 * Whoever may edit a thing fits it to the hand: a click with Alt while they wear it puts handles on it, and one with
 * Shift keeps it as it is then.
 */
export function offerFitting(
  client: Client,
  thing: ItemEntity,
  { begun, kept }: { begun: End; kept: End },
): End {
  const mayFit = client.room.mayEdit || ownsItem({ uid: client.uid }, thing.dbObject);
  if (client.flat || !mayFit) return () => undefined;
  let handles: Promise<End> | undefined;
  let leave: End | undefined;
  const letGo = () => {
    void handles?.then((release) => release());
    handles = undefined;
    leave?.();
    leave = undefined;
  };
  const keep = () => {
    letGo();
    kept();
  };
  const begin = () => {
    if (handles) return;
    begun();
    client.notices.toast('fitting');
    handles = holdThing(client, thing, () => undefined);
    // The click that ends it may be on the handles.
    void handles.then(() => {
      if (handles) leave = onClickWith(client, 'shiftKey', thing, keep);
    });
  };
  const end = onClickWith(client, 'altKey', thing, begin);
  return () => {
    letGo();
    end();
  };
}

const onClickWith = ({ pointer }: Client, key: 'altKey' | 'shiftKey', thing: ItemEntity, click: End) =>
  pointer.add<ItemEntity>('handles', {
    ignoresRest: true,
    find: (gesture) => (gesture[key] ? thing : undefined),
    click,
  });
