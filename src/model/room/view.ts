import type { RoomRecord } from './record';

/** How a room is shown: as a 3D scene, as 360-degree pictures, or flat, on tiles. */
export type RoomView = 'deep' | 'photo' | 'flat';

/** The one rule for server, shell and world page. A room without any scenery is an empty floor of tiles. */
export function viewOf(room: Partial<RoomRecord>): RoomView {
  const { view, ar, background3d, backgroundPhoto, backgroundMap } = room;
  if (view === '2D') return 'flat';
  if (ar || background3d?.length) return 'deep';
  return backgroundPhoto?.length || backgroundMap ? 'photo' : 'flat';
}
