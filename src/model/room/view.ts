import type { RoomRecord } from './record';

/** How a room is shown: as a 3D scene, as 360-degree pictures, or flat, on tiles. */
export type RoomView = 'deep' | 'photo' | 'flat';

/** A room without any scenery is an empty floor of tiles. */
export function viewOf({ view, ar, background3d, backgroundPhoto, background2d }: RoomRecord): RoomView {
  if (view === '2D' && background2d?.length) return 'flat';
  if (ar || background3d?.length) return 'deep';
  return backgroundPhoto?.length ? 'photo' : 'flat';
}
