import { safeUrl } from '../safe-url';
import { groundLook, plotPicture } from './plot-grounds';
import type { RoomRecord } from './record';

/** How a room looks wherever it is listed: its photo, else where one comes in, and of a plot its ground. */
export function roomPicture(room: RoomRecord): string | undefined {
  const { id, nft, photo, background3d, backgroundPhoto, background2d, textures } = room;
  const picture =
    photo ||
    background3d?.[0]?.img ||
    backgroundPhoto?.[0]?.psma ||
    groundLook(background2d?.[0]?.bg) ||
    textures?.background ||
    (nft && plotPicture(id));
  return safeUrl(picture) || undefined;
}
