import { functionAddress } from '../../backend/catalogue';
import type { PlatformConfig } from '../../backend/config';
import type { RoomRecord } from '../../model/room';
import { findSpace } from '../../model/same-space';
import { request } from './request';

export const roomAddress = (config: PlatformConfig, id: string): string =>
  functionAddress(config, 'getObjectById', { collection: 'rooms', id });

/**
 * Opening the graphics card keeps the page busy for a while. So the room's record and the model of its entrance are
 * asked for first, and travel meanwhile. Nothing when that fails: whoever enters the room asks again.
 */
export async function headStart(config: PlatformConfig, room: string): Promise<RoomRecord | undefined> {
  try {
    const record = await request<RoomRecord>(roomAddress(config, room), []);
    const model = findSpace(record.background3d, record.defaultSpace)?.modelM;
    if (model) preload(model);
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
