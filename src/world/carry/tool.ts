import { ItemEntity } from '../items/item-entity';
import { lastingActions } from '../actions/near';
import { runList } from '../actions/trigger';
import type { Client } from '../client/client';
import type { End } from '../client/part';

/**
 * A tool in the hand is used wherever the user clicks: its `onHandClick` list runs, and what lasts (smoke, sparks) lasts as
 * long as they press.
 */
export function useTools(client: Client): End {
  const { hands, pointer, display } = client;
  return pointer.add<{ tool: ItemEntity; aimedAt?: ItemEntity }>('held', {
    ignoresRest: true,
    find() {
      const { tool } = hands;
      if (!tool) return undefined;
      const entity = display.picker.pick?.entity;
      // One takes the tool off by clicking it, and walks on by clicking the floor.
      if (entity === tool || !(entity instanceof ItemEntity)) return undefined;
      return { tool, aimedAt: entity };
    },
    press({ tool, aimedAt }, gesture) {
      runList(client, tool, 'onHandClick', { gesture, aimedAt });
      const lasting = lastingActions(client, tool, 'onHandClick', true);
      for (const { action } of lasting) action.enter();
      return { release: () => lasting.forEach(({ action }) => action.leave()) };
    },
  });
}
