import type { ItemDocument } from '../../../model/item';
import { findMedia, mediaAddress, parseMediaReference } from '../../../model/media-reference';
import type { RoomRecord } from '../../../model/room';

/** The address of the picture that stands for a thing in lists; undefined when it has none. */
export function pictureOf(
  { thumbnail, model }: Pick<ItemDocument, 'thumbnail' | 'model'>,
  room: Pick<RoomRecord, 'textures' | 'packs'>,
): string | undefined {
  if (thumbnail) return mediaAddress(room, thumbnail, 'icons') ?? mediaAddress(room, thumbnail, 'images');
  if (!parseMediaReference(model)) return undefined;
  const entry = findMedia(room, model, 'models');
  return entry && 'img' in entry ? entry.img : undefined;
}
