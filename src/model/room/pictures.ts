import type { Point3 } from '../geometry';
import { findSpace, sameSpace, type SpaceId } from '../same-space';
import type { RoomRecord } from './record';
import type { LegacyBackground, PanoramaSpace } from './spaces';

const QUARTER = Math.PI / 2;

/** A 360-degree picture or film of a room, with the name of its space. */
export interface RoomPicture {
  id: SpaceId;
  picture: PanoramaSpace;
}

/** A picture without an id is known by its place in the list. */
export const pictureId = ({ id }: Pick<PanoramaSpace, 'id'>, place: number): SpaceId =>
  id === undefined || id === '' ? place : id;

export const picturesOf = ({ backgroundPhoto = [] }: Pick<RoomRecord, 'backgroundPhoto'>): RoomPicture[] =>
  backgroundPhoto.map((picture, place) => ({ id: pictureId(picture, place), picture }));

/** Those that there is something to see of: others only keep a place, or a name. */
export const picturesToSee = (room: Pick<RoomRecord, 'backgroundPhoto'>): RoomPicture[] =>
  picturesOf(room).filter(({ picture: { pbig, pmed, psma, video } }) => pbig || pmed || psma || video);

function shownIn(room: Pick<RoomRecord, 'backgroundPhoto'>): RoomPicture[] {
  const shown = picturesToSee(room);
  return shown.length ? shown : picturesOf(room);
}

/** The space of things that name none: the one without a name, or else the one where people come in. */
export function unnamedSpace(
  room: Pick<RoomRecord, 'backgroundPhoto' | 'background3d' | 'defaultSpace'>,
): SpaceId {
  const scenes = (room.background3d ?? []).map((scene, place) => ({ ...scene, id: scene.id ?? place }));
  // Entries that hold nothing but their place are no spaces.
  const names = [...shownIn(room), ...scenes.filter(({ modelM, splat, img }) => modelM || splat || img)].map(
    ({ id }) => id,
  );
  return names.some((name) => sameSpace(name, 0)) ? 0 : (room.defaultSpace ?? names[0] ?? 0);
}

/** A picture as the older list of backgrounds has it. */
export function asPicture({ photo = {} }: LegacyBackground): PanoramaSpace {
  const { img, simg, ra, ry, transitions } = photo;
  return { pbig: img || simg, pmed: img || simg, psma: simg || img, ra, r: ry, transitions };
}

/** What is seen in a space. Whoever is in a space that has no picture sees the first one. */
export function pictureIn(
  room: Pick<RoomRecord, 'backgroundPhoto'>,
  space: SpaceId | undefined,
): RoomPicture | undefined {
  const pictures = shownIn(room);
  const found = findSpace(room.backgroundPhoto, space) ?? room.backgroundPhoto?.[Number(space)];
  return pictures.find(({ picture }) => picture === found) ?? pictures[0];
}

/** Where a marker leads. In rooms without a version markers count places in the list. */
export function pictureBehind(
  room: Pick<RoomRecord, 'backgroundPhoto' | 'version'>,
  idx: SpaceId,
): RoomPicture | undefined {
  const pictures = picturesOf(room);
  const atPlace = room.version ? undefined : pictures[Number(idx)];
  const target = atPlace ?? pictures.find(({ id }) => sameSpace(id, idx));
  return target && shownIn(room).some(({ picture }) => picture === target.picture) ? target : undefined;
}

/** The angles of a picture's sphere, whose poles lie on its own y axis while the world's up is z. */
export function turnOf({ r, rx, rotate }: Pick<PanoramaSpace, 'r' | 'rx' | 'rotate'>): Point3 {
  if (r != null || !rotate) return { x: QUARTER + (rx ?? 0), y: r ?? 0, z: 0 };
  const { x, y, z } = rotate;
  // A form that knows the angle about the upright axis alone leaves the others 0, which would lay the horizon on end.
  return x === 0 && z === 0 ? { x: QUARTER, y, z } : { x, y, z };
}
