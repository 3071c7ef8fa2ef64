/*
 * Ties item messages and a room's things to the client. Handlers set up by install pass item
 * changes to the visit and media to updateMedia, while entering a room builds its items and the
 * pointing at them. The particle import matters for its side effect: it registers that kind.
 */
import type { WorldPart } from '../client/part';
import '../npcs/npc';
import './particle-object';
import { updateMedia } from './media';
import { pointAtThings } from './pointing';
import { RoomItems } from './room-items';

/** The things that stand in 3D rooms and in 360-degree pictures. */
export const itemsPart: WorldPart = {
  name: 'items',
  views: ['deep', 'photo'],
  install(client) {
    const { inbox, visit } = client;
    inbox.take('addItem', (_client, { item }) => visit.putItem(item));
    inbox.take('updateItem', (_client, { item }) => visit.changeItem(item));
    inbox.take('removeItem', (_client, { item }) => visit.removeItem(item.objectId));
    inbox.take('updateMedia', (_client, { media }) => updateMedia(client, media));
  },
  enter(client, room) {
    const items = new RoomItems(client, room);
    const lookAway = pointAtThings(client, items);
    return () => {
      // Pointing looks things up in the items, so it ends before they are released.
      lookAway();
      items.release();
    };
  },
};
