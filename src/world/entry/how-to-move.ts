import { deviceStorage } from '../../backend/storage';
import { viewOf } from '../../model/room';
import type { Client } from '../client/client';

const KEY = 'knowsHowToMove';

/** Whoever is new on this device and looks on: the cover that says how one moves is gone in a moment, if it comes at all. */
export function tellHowToMove({ notices, room }: Client, hasWalked: boolean): void {
  if (deviceStorage.getItem(KEY)) return;
  deviceStorage.setItem(KEY, 'true');
  if (hasWalked) return;
  if (viewOf(room) === 'photo') notices.toast('lookAbout');
  else notices.toast(matchMedia('(pointer: coarse)').matches ? 'walkByTouch' : 'walkByKeys');
}
