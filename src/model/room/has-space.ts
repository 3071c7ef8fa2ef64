import { sameSpace, type SpaceId } from '../same-space';
import { pictureId, unnamedSpace } from './pictures';
import type { RoomRecord } from './record';
import { gridOf } from './space-grid';
import { viewOf } from './view';

type Scenery = Partial<RoomRecord>;

/** The names of the spaces that are listed in a room. */
function spacesOf(room: Scenery): SpaceId[] {
  const view = viewOf(room);
  if (view === 'photo') return (room.backgroundPhoto ?? []).map(pictureId);
  if (view === 'deep') return (room.background3d ?? []).map(pictureId);
  const areas = (room.spaces ?? []).map(({ idx, id }, place) => idx ?? id ?? place);
  const floors = (room.background2d ?? room.background ?? []).map((_, place) => place);
  return [0, ...areas, ...floors];
}

/** Whether people come into such a space of a room, and upon what lies there. */
export function hasSpace(room: Scenery, space: SpaceId): boolean {
  // Every view of a street is one, and none is listed.
  if (room.backgroundMap) return true;
  const listed = [room.defaultSpace ?? unnamedSpace(room), ...spacesOf(room)];
  const { columns, rows } = gridOf(room);
  const isCell = room.spaceSpec !== undefined && Number(space) >= 0 && Number(space) < columns * rows;
  return isCell || listed.some((one) => sameSpace(one, space));
}
