import type { PlatformConfig } from '../../backend/config';
import { entranceOf, roomAddress } from '../../backend/entrance';
import type { RoomRecord } from '../../model/room';
import { request } from './request';

/**
 * Opening the graphics card keeps the page busy for a while. So the room's record and what its entrance shows are
 * asked for first, and travel meanwhile. Nothing when that fails: whoever enters the room asks again.
 */
export async function headStart(config: PlatformConfig, room: string): Promise<RoomRecord | undefined> {
  try {
    const record = await request<RoomRecord>(roomAddress(config, room), []);
    const shown = entranceOf(record);
    if (shown) preload(shown);
    return record;
  } catch {
    return undefined;
  }
}

function preload(address: string): void {
  const link = document.createElement('link');
  link.rel = 'preload';
  link.as = 'fetch';
  link.crossOrigin = 'anonymous';
  link.href = address;
  document.head.append(link);
}
