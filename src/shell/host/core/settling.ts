import type { RoomRecord } from '../../../model/room';
import type { UserRecord } from '../../../model/user';
import type { UserStatus } from '../../../bridge/to-world';
import { whileInside } from './visit';

/** After the room stands, its game server and conference need a moment. */
const SETTLED = 10_000;

/** How loud the user is to the room: 1 everywhere, 0 nowhere, −1 by distance. None where the room says nothing. */
export function roomSound(room: RoomRecord, uid: string): UserStatus | undefined {
  if (!room.microphone) return undefined;
  const baseVolume = room.voiceStatus === 1 ? 1 : room.voiceStatus === -1 ? 0 : -1;
  const volume = room.microphone.some((id) => String(id) === uid) ? 1 : baseVolume;
  return { uid, volume, room: room.id, baseVolume };
}

/** The user's own settings count for more than the room's. */
export function showsConference(room: RoomRecord, user: UserRecord | null): boolean {
  return (user?.screenStatus ?? room.screenStatus)?.videoconf !== false;
}

whileInside((visit, { state, talk, world }) => {
  let timer = 0;
  const settle = () => {
    if (!showsConference(visit.room, state.instagramUser)) talk.showPictures(false);
    const sound = roomSound(visit.room, visit.uid);
    if (sound) world.send('updateUserStatus', { params: sound });
  };
  const ready = () => {
    window.clearTimeout(timer);
    timer = window.setTimeout(settle, SETTLED);
  };
  window.addEventListener('roomReady', ready);
  return () => {
    window.clearTimeout(timer);
    window.removeEventListener('roomReady', ready);
  };
});
