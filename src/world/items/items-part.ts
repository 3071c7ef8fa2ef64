/*
 * Connects a room's things to the pointer for as long as the room is open. Entering registers one
 * 'thing' target, whose callbacks find, name, measure, press and click what lies under the
 * pointer, and then starts showing the things and what is within reach. The returned function ends
 * all three.
 */
import { showsName } from '../actions/near-text';
import { pointerOver } from '../actions/over';
import { pressThing } from '../carry/press';
import { isInReach } from '../carry/surface';
import type { WorldPart } from '../client/part';
import '../npcs/npc';
import type { ItemEntity } from './item-entity';
import './particle-object';
import { showRoomItems } from './room-items';
import { thingUnderPointer } from './thing-under-pointer';
import { use } from './use';
import { showWithinReach } from './within-reach';

/** The things that stand in 3D rooms and in 360-degree pictures. */
export const itemsPart: WorldPart = {
  name: 'items',
  views: ['deep', 'photo'],
  enter(client, room) {
    const { picker } = client.display;
    const leave = client.pointer.add<ItemEntity>('thing', {
      find: () => thingUnderPointer(client),
      name: (thing) => (showsName(thing) ? '' : thing.name),
      // Without a hit the distance counts as 0.
      far: () => picker.pick?.hit.distance ?? 0,
      hover: pointerOver(client),
      press: (thing, gesture) => pressThing(client, thing, gesture),
      click(thing, gesture) {
        // A hand has taken what it reaches by pressing: nobody walks after it.
        const isDone = gesture.by === 'hand' && !thing.triggers.onClick?.length && isInReach(client, thing);
        // A hand's click is dropped only on a thing within reach that has no onClick actions. With
        // such actions, or from another pointer, it goes on to use.
        if (thing.isUseful && !isDone) use(client, thing, gesture);
      },
    });
    const end = showRoomItems(client, room);
    const endReach = showWithinReach(client);
    return () => {
      leave();
      endReach();
      end();
    };
  },
};
