import type { PlatformConfig } from '../../backend/config';
import type { RoomRecord } from '../../model/room';

/** What the page's address and the platform's settings say, once, at start. */
export interface Page {
  /** The room asked for; the host may name another one later. */
  room: string;
  /** Its record, when it was there at once. */
  record?: RoomRecord;
  /** The own user, when the address names one. */
  uid: string;
  /** The language for what the page itself says. */
  lg: string;
  /** Off on production hosts: debug drawing, and the development game server in the room's own one's place. */
  debugging: boolean;
  config: PlatformConfig;
}

export function readPage(
  config: PlatformConfig,
  { href, hostname }: Pick<Location, 'href' | 'hostname'>,
  language: string,
): Page {
  const query = new URL(href).searchParams;
  return {
    room: query.get('room') ?? '',
    uid: query.get('uid') ?? '',
    lg: query.get('lg') || language,
    debugging: !config.productionHosts.some((host) => hostname.includes(host)),
    config,
  };
}
