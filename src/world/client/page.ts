import type { PlatformConfig } from '../../backend/config';
import type { RoomRecord } from '../../model/room';
import type { UserRecord } from '../../model/user';
import type { Self } from '../entry/standalone';

/** What the page's address and the platform's settings say, once, at start. */
export interface Page {
  /** The room asked for; the host may name another one later. */
  room: string;
  /** Its record, when it was there at once. */
  record?: RoomRecord;
  /** Who the own user is, on a page without a shell that would tell. */
  self?: Promise<Self>;
  /** Whom the shell expects, while it has yet to sign them in. */
  expected?: Promise<UserRecord | undefined>;
  /** The own user, when the address names one. */
  uid: string;
  /** The language for what the page itself says. */
  lg: string;
  /** A production host: rooms have their own game servers. Elsewhere all use the development one. */
  production: boolean;
  /** For whoever builds rooms. The key M changes it, here and in production. */
  debugging: boolean;
  /** Says who the own user is where no session does. */
  token?: string;
  config: PlatformConfig;
}

export function readPage(
  config: PlatformConfig,
  { href, hostname }: Pick<Location, 'href' | 'hostname'>,
  language: string,
): Page {
  const query = new URL(href).searchParams;
  const production = config.productionHosts.some((host) => hostname.includes(host));
  return {
    room: query.get('room') ?? '',
    uid: query.get('uid') ?? '',
    lg: query.get('lg') || language,
    production,
    debugging: !production,
    config,
  };
}
