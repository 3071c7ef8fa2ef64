import type { DeliveredRoom, RoomRecord } from './record';
import type { Background3D, LegacyBackground, PanoramaSpace } from './spaces';

type Older = Pick<RoomRecord, 'background' | 'backgroundPhoto' | 'background3d'>;

/** The older list of backgrounds names 360-degree pictures and models among its flat ones. */
export const olderPictures = ({ background = [] }: Older): LegacyBackground[] =>
  background.filter(({ photo }) => photo?.img || photo?.simg);
export const olderModels = ({ background = [] }: Older): LegacyBackground[] =>
  background.filter(({ model }) => model);

/** Scenery that isn't in the room's record: it stands for the older list. */
const derived = new WeakSet<readonly object[]>();

/** Gives a delivered room the scenery of its older list in today's form, where it has none. */
export function readOlderScenery(room: DeliveredRoom): void {
  if (room.backgroundPhoto?.length || room.background3d?.length) return;
  const pictures = olderPictures(room);
  const models = olderModels(room);
  if (models.length)
    derived.add((room.background3d = models.map(({ model }, id): Background3D => ({ id, modelM: model }))));
  else if (pictures.length) derived.add((room.backgroundPhoto = pictures.map(asPicture)));
}

/** Takes what was edited into a delivered room, and gives all that has changed: the older list has its scenery follow. */
export function changeRoom(room: DeliveredRoom, edited: Partial<RoomRecord>): Partial<RoomRecord> {
  const { background3d, backgroundPhoto } = room;
  if ('background' in edited) {
    if (background3d && derived.has(background3d)) delete room.background3d;
    if (backgroundPhoto && derived.has(backgroundPhoto)) delete room.backgroundPhoto;
  }
  Object.assign(room, edited);
  readOlderScenery(room);
  return {
    ...edited,
    ...(room.background3d !== background3d && { background3d: room.background3d }),
    ...(room.backgroundPhoto !== backgroundPhoto && { backgroundPhoto: room.backgroundPhoto }),
  };
}

export function asPicture({ photo = {} }: LegacyBackground): PanoramaSpace {
  const { img, simg, ra, ry, transitions } = photo;
  return { pbig: img || simg, pmed: img || simg, psma: simg || img, ra, r: ry, transitions };
}
