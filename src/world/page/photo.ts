import type { RoomRecord } from '../../model/room';
import { safeUrl } from '../../model/safe-url';

/** A room's photo as a background for style sheets. */
export function photoOf({ photo }: Pick<RoomRecord, 'photo'>): string {
  const address = safeUrl(photo);
  return address ? `url(${JSON.stringify(new URL(address, location.href).href)})` : 'none';
}
