import { ownsItem } from '../../model/rights';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import { holdThing } from '../editing/held-thing';
import type { ItemEntity } from '../items/item-entity';

/** A press on the handles of at most so many milliseconds is a click. */
const CLICK = 300;

/**
 * Whoever may edit a thing fits it to the hand: a click with Alt while they wear it puts handles on it, and one with
 * Shift keeps it as it is then. A click on the handles changes between moving and turning it.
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
  const { editing } = client;
  /** What handles did before, and do again afterwards. */
  let { mode } = editing;
  const letGo = () => {
    if (handles) editing.mode = mode;
    void handles?.then((release) => release());
    handles = undefined;
    leave?.();
    leave = undefined;
  };
  const keep = () => {
    letGo();
    kept();
  };
  const switchMode = (held: number) => {
    if (handles && held <= CLICK) editing.mode = editing.mode === 'translate' ? 'rotate' : 'translate';
  };
  const begin = () => {
    if (handles) return;
    ({ mode } = editing);
    begun();
    client.notices.toast('fitting');
    handles = holdThing(client, thing, switchMode);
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
