import { findMedia } from '../../model/media-reference';
import type { RoomRecord } from '../../model/room';
import type { IconMedia, Media, ModelMedia } from '../../model/room/media';

type Lists = Pick<RoomRecord, 'textures' | 'packs'>;

/** The picture that a reference names, and how it is cut; undefined for an address. */
export function findIcon(room: Lists, reference: string): (IconMedia & { url?: string }) | undefined {
  const icon = find(room, reference, 'icons') as IconMedia | undefined;
  return icon && { ...icon, url: icon.i2d || icon.i3d };
}

export function findModel(room: Lists, reference: string): (ModelMedia & { url?: string }) | undefined {
  const model = find(room, reference, 'models') as ModelMedia | undefined;
  return model && { ...model, url: model.fbx || model.model };
}

/** Things may name a pack's entries like the room's own: those are counted on after them. */
function find(room: Lists, reference: string, list: 'icons' | 'models'): Media | undefined {
  const packs = Object.values(room.packs ?? {});
  const all = [room.textures, ...packs].flatMap((lists): Media[] => lists?.[list] ?? []);
  return findMedia(room, reference, list) ?? findMedia({ textures: { [list]: all } }, reference, list);
}
