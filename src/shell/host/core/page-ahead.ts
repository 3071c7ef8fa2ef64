import { fetchRoomAhead } from '../../../backend/entrance';
import { askedAhead, leaveForWorld } from '../../../bridge/room-ahead';
import { deviceOf } from '../../services/device';
import { worldPageOf } from './world-page';

/**
 * The address of the world page for the room that the address names, before the host has read its record. None where
 * another page or screen shows the room.
 */
export async function pageAhead(room: string, language: string): Promise<string | undefined> {
  // Whoever comes by a link of the site finds nothing asked for yet.
  if (!askedAhead(room)) leaveForWorld(room, fetchRoomAhead(room));
  const record = await askedAhead(room);
  const { ios } = deviceOf(navigator.userAgent);
  if (!record || record.meeting || record.view === 'RACE' || ios) return undefined;
  return worldPageOf(record, { uid: '', language, ios }).address;
}
