import { functionAddress } from '../../catalogue';
import type { PlatformConfig } from '../../backend/config';
import { pictureIn, viewOf, type RoomRecord } from '../../model/room';
import { findSpace } from '../../model/same-space';
import { request } from './request';

export const roomAddress = (config: PlatformConfig, id: string): string =>
  functionAddress(config, 'getObjectById', { collection: 'rooms', id });

/**
 * Opening the graphics card keeps the page busy for a while. So the room's record and what its entrance shows are
 * asked for first, and travel meanwhile. Nothing when that fails: whoever enters the room asks again.
 */
export async function headStart(config: PlatformConfig, room: string): Promise<RoomRecord | undefined> {
  try {
    const record = await request<RoomRecord>(roomAddress(config, room), []);
    const shown =
      viewOf(record) === 'photo'
        ? pictureIn(record, record.defaultSpace)?.picture.psma
        : findSpace(record.background3d, record.defaultSpace)?.modelM;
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
