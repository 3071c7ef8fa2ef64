import type { Client } from '../client/client';
import { updateMedia } from '../items/media';

/** What the shell tells of the room's things, whatever kind of room it is. */
export function takeThings({ inbox, things }: Client): void {
  inbox.take('addItem', (_client, { item }) => things.put(item));
  inbox.take('updateItem', (_client, { item }) => things.change(item));
  inbox.take('removeItem', (_client, { item }) => things.remove(item.objectId));
  inbox.take('updateMedia', (client, { media }) => updateMedia(client, media));
  inbox.take('mediaLeft', ({ room, visit }, { textures }) => {
    room.textures = textures;
    visit.emit('mediaChanged');
  });
}
