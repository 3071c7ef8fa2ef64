import type { MediaUpdate } from '../../bridge/to-world';
import { MEDIA_LISTS, type RoomTextures } from '../../model/room/media';
import type { Client } from '../client/client';

/** Takes a picture or model into the room's lists, in the place of the entry with its id. */
export function updateMedia({ room, visit }: Client, { list: named, ...media }: MediaUpdate): void {
  const list = MEDIA_LISTS.find((one) => one === named) ?? listOf(media);
  if (!list) return;
  const textures: RoomTextures = (room.textures ??= {});
  const entries = (textures[list] ??= []) as unknown[];
  const known = entries.findIndex((entry) => String((entry as { id?: unknown }).id) === String(media.id));
  // Whoever shows the list's pictures fetches them anew.
  if (JSON.stringify(entries[known]) === JSON.stringify(media)) return;
  // References of older things count places in the list.
  if (known < 0) entries.push(media);
  else entries[known] = media;
  visit.emit('mediaChanged');
}

function listOf({ i2d, i3d, model, url }: MediaUpdate): 'icons' | 'models' | 'images' | undefined {
  if (i2d || i3d) return 'icons';
  if (model) return 'models';
  return url ? 'images' : undefined;
}
