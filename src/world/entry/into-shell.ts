import { roomAddress } from '../../backend/entrance';
import { worldOf } from '../../model/rights';
import type { RoomRecord } from '../../model/room';
import type { Page } from '../client/page';
import { request } from './request';

/** Where the shell shows a room, in its own world. */
export function shellAddress(room: Pick<RoomRecord, 'id' | 'event'>, more: Record<string, string> = {}) {
  const event = worldOf(room);
  return `/gameevent/${encodeURIComponent(event)}?${new URLSearchParams({ room: room.id, event, ...more })}`;
}

/**
 * Opened by itself, the page for headsets goes into the shell, which shows it there: by the shell people see each other.
 * Frames of the site's own pages are left as they are.
 */
export async function enterShell({ room, uid, config }: Page): Promise<void> {
  if (window.frameElement) return;
  const unknown = { id: room };
  // The shell tells of a room that can't be had, and finds one where none is named.
  const found = room ? request<RoomRecord>(roomAddress(config, room), []) : unknown;
  const record = await Promise.resolve(found).catch(() => unknown);
  location.replace(shellAddress(record, { vr: '1', ...(uid && { uid }) }));
  // Nothing is shown here meanwhile.
  await new Promise(() => undefined);
}
