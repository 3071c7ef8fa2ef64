import type { Point3 } from '../geometry';
import { sameSpace, type SpaceId } from '../same-space';
import { pictureBehind, picturesOf } from './pictures';
import type { RoomRecord } from './record';
import type { PanoramaSpace, SpaceTransition } from './spaces';

/** A room's pictures with the ways between them. Every edit gives a new one, or undefined where there is nothing to do. */
export type Tour = Required<Pick<RoomRecord, 'backgroundPhoto' | 'version'>>;

/** Metres: markers further away than this would be specks. */
const FARTHEST = 30;
const SIZES = { least: 0.1, most: 8 };

/** From now on every picture and every way keeps its name, whatever is put before it. */
export function tourOf(room: RoomRecord): Tour {
  const backgroundPhoto = picturesOf(room).map(({ id, picture }) => ({
    ...picture,
    id,
    ...(picture.transitions && {
      transitions: picture.transitions.map((way) => ({
        ...way,
        idx: pictureBehind(room, way.idx)?.id ?? way.idx,
      })),
    }),
  }));
  return { backgroundPhoto, version: room.version || '1' };
}

/** What the tour of a room calls the picture that a marker of the room leads to. */
export const targetIn = (room: RoomRecord, idx: SpaceId): SpaceId => pictureBehind(room, idx)?.id ?? idx;

export function withPicture(tour: Tour, picture: PanoramaSpace): Tour {
  return { ...tour, backgroundPhoto: [...tour.backgroundPhoto, picture] };
}

export function editPicture(
  tour: Tour,
  space: SpaceId,
  edit: (picture: PanoramaSpace) => PanoramaSpace | undefined,
): Tour | undefined {
  const at = tour.backgroundPhoto.findIndex(({ id }) => sameSpace(id, space));
  const edited = at < 0 ? undefined : edit(tour.backgroundPhoto[at]!);
  return edited && { ...tour, backgroundPhoto: tour.backgroundPhoto.with(at, edited) };
}

/** Takes a picture away, and the ways that led there. A tour keeps its last picture. */
export function withoutPicture(tour: Tour, space: SpaceId): Tour | undefined {
  const left = tour.backgroundPhoto.filter(({ id }) => !sameSpace(id, space));
  if (!left.length || left.length === tour.backgroundPhoto.length) return undefined;
  const backgroundPhoto = left.map((picture) =>
    picture.transitions?.some(({ idx }) => sameSpace(idx, space))
      ? { ...picture, transitions: picture.transitions.filter(({ idx }) => !sameSpace(idx, space)) }
      : picture,
  );
  return { ...tour, backgroundPhoto };
}

/** A picture has at most one way to each other one: a second takes the place of the first. */
export function withWay(tour: Tour, from: SpaceId, way: SpaceTransition): Tour | undefined {
  const isThere = tour.backgroundPhoto.some(({ id }) => sameSpace(id, way.idx));
  if (!isThere || sameSpace(from, way.idx)) return undefined;
  return editPicture(tour, from, (picture) => ({
    ...picture,
    transitions: [...(picture.transitions ?? []).filter(({ idx }) => !sameSpace(idx, way.idx)), way],
  }));
}

/** Changes a way where it is; one that is given up goes. */
export function editWay(
  tour: Tour,
  from: SpaceId,
  to: SpaceId,
  edit: (way: SpaceTransition) => SpaceTransition | undefined,
): Tour | undefined {
  return editPicture(tour, from, (picture) => {
    const { transitions = [] } = picture;
    const at = transitions.findIndex(({ idx }) => sameSpace(idx, to));
    if (at < 0) return undefined;
    const edited = edit(transitions[at]!);
    return { ...picture, transitions: edited ? transitions.with(at, edited) : transitions.toSpliced(at, 1) };
  });
}

/** Leads an existing way elsewhere; an earlier one to the same place goes. */
export function withTarget(
  tour: Tour,
  from: SpaceId,
  to: SpaceId,
  next: Pick<PanoramaSpace, 'id' | 'name'>,
): Tour | undefined {
  const { id, name = '' } = next;
  if (id === undefined || sameSpace(to, id) || sameSpace(from, id)) return undefined;
  const freed = editWay(tour, from, id, () => undefined) ?? tour;
  // Whoever came out of the other picture looked about there.
  return editWay(freed, from, to, ({ nextAngle: _, ...way }) => ({ ...way, idx: id, name }));
}

/** A marker's angle about the upright axis. One that nobody has turned points to where it leads. */
export function facing({ x, y, rx, ry, rz, r, media }: SpaceTransition): number {
  return r || rx || ry || rz || media
    ? r || rz || 0
    : Math.PI / 2 - Math.atan2(Number(y) || 0, Number(x) || 0);
}

/** A marker as it was moved, turned and scaled in the world, within what can be seen and clicked. */
export function movedTransition(
  { r: _, ...transition }: SpaceTransition,
  { position, rotation, scale }: Record<'position' | 'rotation' | 'scale', Point3>,
): SpaceTransition {
  const [x, y, z] = axes(position, -FARTHEST, FARTHEST, 0);
  const [rx, ry, rz] = axes(rotation, -2 * Math.PI, 2 * Math.PI, 0);
  const [sx, sy, sz] = axes(scale, SIZES.least, SIZES.most, 1);
  return { ...transition, ...{ x, y, z, rx, ry, rz, sx, sy, sz } };
}

/** A picture as it was turned in the world. Of the two ways to write that it keeps the one that stands upright. */
export function turnedPicture(rotation: Point3): Point3 {
  const [x, y, z] = axes(rotation, -2 * Math.PI, 2 * Math.PI, 0);
  const isOver = Math.sin(x) < 0;
  return isOver ? { x: around(x + Math.PI), y: around(Math.PI - y), z: around(z + Math.PI) } : { x, y, z };
}

const around = (angle: number) => Math.atan2(Math.sin(angle), Math.cos(angle));

/** An angle as ways keep it: there 0 stands for one that nobody has chosen. */
export const chosenAngle = (angle: unknown): number =>
  within(angle, -1e6, 1e6, 0) % (2 * Math.PI) || 2 * Math.PI;

const axes = ({ x, y, z }: Point3, least: number, most: number, usual: number) =>
  [x, y, z].map((value) => within(value, least, most, usual)) as [number, number, number];

/** A number that can be used, whatever was typed or sent. */
export function within(value: unknown, least: number, most: number, usual: number): number {
  const number = Number(value ?? NaN);
  return Number.isFinite(number) ? Math.min(most, Math.max(least, number)) : usual;
}
