import { fileAddress } from '../../../catalogue';
import type { PlatformConfig } from '../../../backend/config';
import { guestFigure } from '../../../model/figures';
import { isGuest } from '../../../model/ids';
import type { UserRecord } from '../../../model/user';

const ANYBODY = 'avatars/h0.png';

/** The sheet of poses in which everybody sees a user. A guest's id tells it, as it does in 3D rooms. */
export function sheetOf({ uid, avatar }: UserRecord, config: PlatformConfig): string {
  if (isGuest(uid)) return fileAddress(config, guestFigure(uid).sheet);
  return avatar || fileAddress(config, ANYBODY);
}
