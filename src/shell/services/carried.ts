import { documents } from '../../catalogue';
import { isGuest } from '../../model/ids';
import { itemOf, type ItemDocument } from '../../model/item';
import { DEFAULT_WORLD } from '../../model/platform';
import { worldOf } from '../../model/rights';
import type { Page } from './page';

/**
 * Tells what the user carries in the present world, now and at every change, until the returned function is called.
 * The shared state hears of it first: keys open rooms.
 */
export function watchCarried(
  { state, backend }: Pick<Page, 'state' | 'backend'>,
  told: (things: readonly ItemDocument[]) => void,
  failed?: (error: Error) => void,
): () => void {
  const { instagramUser: user, event } = state;
  if (!user || isGuest(user.uid)) {
    told([]);
    return () => {};
  }
  const world = String(event?.id ?? DEFAULT_WORLD);
  const all = new Map<string, ItemDocument>();
  return backend.items.watch(
    documents.bag(user.uid),
    (changes) => {
      for (const { type, item } of changes) {
        if (type === 'removed') all.delete(item.objectId!);
        else all.set(item.objectId!, item);
      }
      const here = [...all.values()].filter((thing) => worldOf(thing) === world);
      state.userEventContainer = here.map(itemOf);
      told(here);
    },
    failed,
  );
}
