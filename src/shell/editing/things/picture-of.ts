/*
 * Finds a thing's picture by trying three sources in order: its named texture, its thumbnail, and
 * the image kept with its model.
 */
import type { ItemDocument } from '../../../model/item';
import { findMedia, mediaAddress, parseMediaReference } from '../../../model/media-reference';
import { namedPictures, type RoomRecord } from '../../../model/room';
import { safeUrl } from '../../../model/safe-url';

/** The address of the picture that stands for a thing in lists; undefined when it has none. */
export function pictureOf(
  { thumbnail, model, texture }: Pick<ItemDocument, 'thumbnail' | 'model' | 'texture'>,
  room: Pick<RoomRecord, 'textures' | 'packs'>,
): string | undefined {
  const named = texture && namedPictures(room.textures, texture).find(({ name }) => name === texture);
  // A texture found by name settles it: the thumbnail is not tried, whatever `safeUrl` gives.
  if (named) return safeUrl(named.address);
  // Icons are searched before images.
  if (thumbnail) return mediaAddress(room, thumbnail, 'icons') ?? mediaAddress(room, thumbnail, 'images');
  if (!parseMediaReference(model)) return undefined;
  const entry = findMedia(room, model, 'models');
  // An entry may have no `img`.
  return entry && 'img' in entry ? entry.img : undefined;
}
