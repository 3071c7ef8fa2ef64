import { entranceOf, roomAddress } from '../../backend/entrance';
import { takeFromShell } from '../../bridge/room-ahead';
import { isHosted } from '../../bridge/world-side';
import { fileAddress } from '../../catalogue';
import { CLIPS } from '../../model/figures';
import { viewOf, type RoomRecord } from '../../model/room';
import { modelOf } from '../characters/crowd/wardrobe';
import type { Page } from '../client/page';
import { bringModel } from '../rooms/model-loader';
import { request } from './request';
import { findSelf } from './standalone';

/**
 * Opening the graphics card keeps the page busy for a while. So the room's record, the own user and what the first
 * picture shows are asked for first, and travel meanwhile. What fails here is asked for again by whoever needs it.
 */
export async function headStart(page: Page): Promise<void> {
  // A shell tells by itself who the user is.
  if (!isHosted()) page.self = findSelf(page);
  if (!page.room) return;
  const left = takeFromShell(page.room);
  page.expected = left.user;
  try {
    page.record = (await left.record) ?? (await request<RoomRecord>(roomAddress(page.config, page.room), []));
  } catch {
    return;
  }
  const shown = entranceOf(page.record);
  const view = viewOf(page.record);
  const isDeep = view === 'deep';
  if (shown && isDeep && left.entrance) bringModel(shown, left.entrance);
  // The pictures of rooms of tiles are fetched another way.
  else if (shown && view !== 'flat') preload(shown);
  if (!isDeep) return;
  preload(fileAddress(page.config, CLIPS));
  const own = page.expected ?? page.self?.then(({ user }) => user);
  void own?.then((user) => user && preload(modelOf(user.avatarUrl, page.config)));
}

function preload(address: string): void {
  const link = document.createElement('link');
  link.rel = 'preload';
  link.as = 'fetch';
  link.crossOrigin = 'anonymous';
  link.href = address;
  document.head.append(link);
}
