import { objectIds } from '../../model/actions/fields/read';
import { lastingActions } from '../actions/near';
import { storedList } from '../actions/stored-list';
import { isGrabbed, runList } from '../actions/trigger';
import type { Client } from '../client/client';
import type { End } from '../client/part';
import type { Hold } from '../client/pointer';
import { isForLooking } from '../control/look-around';
import { targetUnderPointer } from '../control/target';
import { ItemEntity } from '../items/item-entity';

interface Use {
  tool: ItemEntity;
  aimedAt?: ItemEntity;
}

/**
 * A tool in the hand is used wherever a click would do nothing else: its `onHandClick` list runs, and what lasts (smoke,
 * sparks) lasts as long as the user presses. People, characters, doors and seats keep their clicks, and so does the floor.
 */
export function useTools(client: Client): End {
  const { hands, pointer, display } = client;
  const ends = [
    pointer.add<Use>('thing', {
      ignoresRest: true,
      find() {
        const { tool } = hands;
        const aimedAt = display.picker.pick?.entity;
        // One takes the tool off by clicking it.
        if (!tool || aimedAt === tool || !(aimedAt instanceof ItemEntity)) return undefined;
        return isMeant(tool, aimedAt) || !answers(client, aimedAt) ? { tool, aimedAt } : undefined;
      },
      press({ tool, aimedAt }, gesture) {
        runList(client, tool, 'onHandClick', { gesture, aimedAt });
        return lasts(client, tool);
      },
    }),
    pointer.add<Use>('way', {
      ignoresRest: true,
      find: () => (hands.tool && leadsNowhere(client) ? { tool: hands.tool } : undefined),
      press: ({ tool }) => lasts(client, tool),
      // Whoever only turns the view uses nothing up.
      click: ({ tool }, gesture) => runList(client, tool, 'onHandClick', { gesture }),
    }),
  ];
  return () => ends.forEach((end) => end());
}

function lasts(client: Client, tool: ItemEntity): Hold {
  const lasting = lastingActions(client, tool, 'onHandClick', true);
  for (const { action } of lasting) action.enter();
  return { turns: true, release: () => lasting.forEach(({ action }) => action.leave()) };
}

const leadsNowhere = (client: Client) => isForLooking(client.room) || !targetUnderPointer(client);

/** The tool was made for this one, whatever else it does. */
const isMeant = (tool: ItemEntity, { objectId }: ItemEntity) =>
  storedList(tool.triggers, 'onHandClick').some(({ param }) => objectIds(param?.itens).includes(objectId));

/** A click on it does something for which one needs no free hand, if only that one walks there. */
const answers = (client: Client, thing: ItemEntity) =>
  thing.dbObject.kind === 'npc' ||
  storedList(thing.triggers, 'onClose').some(({ kind }) => kind === 'walkArea') ||
  (storedList(thing.triggers, 'onClick').length > 0 && !isGrabbed(client, thing));
