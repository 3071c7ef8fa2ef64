import type { DeliveredRoom, RoomRecord } from './record';
import type { Background3D, LegacyBackground, PanoramaSpace } from './spaces';

type Older = Pick<RoomRecord, 'background' | 'backgroundPhoto' | 'background3d'>;

/** The older list of backgrounds names 360-degree pictures and models among its flat ones. */
export const olderPictures = ({ background = [] }: Older): LegacyBackground[] =>
  background.filter(({ photo }) => photo?.img || photo?.simg);
export const olderModels = ({ background = [] }: Older): LegacyBackground[] =>
  background.filter(({ model }) => model);

/** Gives a delivered room the scenery of its older list in today's form, where it has none. */
export function readOlderScenery(room: DeliveredRoom): void {
  if (room.backgroundPhoto?.length || room.background3d?.length) return;
  const pictures = olderPictures(room);
  const models = olderModels(room);
  if (models.length) room.background3d = models.map(({ model }, id): Background3D => ({ id, modelM: model }));
  else if (pictures.length) room.backgroundPhoto = pictures.map(asPicture);
}

export function asPicture({ photo = {} }: LegacyBackground): PanoramaSpace {
  const { img, simg, ra, ry, transitions } = photo;
  return { pbig: img || simg, pmed: img || simg, psma: simg || img, ra, r: ry, transitions };
}
