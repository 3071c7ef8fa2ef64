import { platform } from '../../../model/platform';
import type { RoomRecord } from '../../../model/room';

/** The picture behind a meeting or talk that takes place in the room. */
export const photoOf = (room: Pick<RoomRecord, 'textures'> | undefined): string =>
  room?.textures?.meetingBackground || platform.meetingBackground;
