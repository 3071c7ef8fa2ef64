import type { MediaUpdate } from '../../bridge/to-world';
import type { RoomTextures } from '../../model/room/media';
import type { Client } from '../client/client';

/** Takes another picture or model into the room's lists, in the place of the entry with its id. */
export function updateMedia({ room, visit }: Client, media: MediaUpdate): void {
  const textures: RoomTextures = (room.textures ??= {});
  const list: 'models' | 'icons' = media.model && !media.i2d && !media.i3d ? 'models' : 'icons';
  const { img, url, dimensions, ...entry } = media;
  const picture = list === 'icons' && !media.i2d && !media.i3d ? { i3d: url ?? img } : {};
  const entries = [...(textures[list] ?? [])].filter(({ id }) => String(id) !== media.id);
  textures[list] = [...entries, { ...entry, ...picture, ...(dimensions && { dimensions }) }] as never;
  visit.emit('mediaChanged');
}
