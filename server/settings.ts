import { isIP } from 'node:net';
import { availableParallelism, homedir } from 'node:os';
import { resolve } from 'node:path';
import { PRODUCT } from '../src/model/platform';
import { SHORTEST_PASSWORD } from '../src/model/user';
import type { Settings } from './contracts';
import { USUAL_STORAGE } from './fairness/quota';

/** Everybody's password in a new demo world, unless `DEMO_PASSWORD` names another. */
export const defaultDemoPassword = 'demo-1234';

/** What the server itself needs beyond the settings that its services see. */
export interface ServerSettings extends Settings {
  /**
   * How many extra ports answer documents. Browsers open six HTTP/1 connections to an address, and live
   * queries hold them. Behind a proxy that speaks HTTP/2, set `DOCUMENT_PORTS=0`: one address is enough.
   */
  documentPorts: number;
  /** Threads that speak with browsers on these ports; without any, the server does it itself. */
  documentThreads?: number;
  /** Gigabytes of files that an account may keep, and of all else in proportion. */
  accountStorage?: number;
  /** A new data folder gets the furnished world, but nobody who lives in it. */
  withoutPeople?: boolean;
  /** By which the rooms' game servers are known; made at the first start when none is set. */
  roomsKey?: string;
  /** Hosted: from where the pages' host hands requests on to the container. */
  pagesNetworks?: [first: string, bits: number][];
}

/** What the rooms' game server needs when it runs by itself. */
export interface RoomsSettings {
  backend: string;
  key: string;
  host: string;
  gamePort: number;
}

/** A setting that cannot be used, told to whoever typed it. */
export class SettingFault extends Error {}

/** What to tell whoever has set a `HOST` on which a server can't listen; nothing for other faults. */
export const hostFault = ({ code, syscall }: NodeJS.ErrnoException): string | undefined =>
  code === 'EADDRNOTAVAIL' || syscall === 'getaddrinfo'
    ? 'HOST must be an address of this machine, such as 0.0.0.0 for all of them.'
    : undefined;

export function readSettings(env: Record<string, string | undefined>): ServerSettings {
  const address = env.ADDRESS && originIn(env);
  return {
    ...(address && { address }),
    host: env.HOST || '127.0.0.1',
    port: wholeNumber(env, 'PORT', 8000, 65_535),
    // Only a shell knows whose home that is, and none reads `.env`.
    dataDir: resolve((env.DATA_DIR || './data').replace(/^~(?=\/|$)/, homedir())),
    demoPassword: password(env.DEMO_PASSWORD),
    // Whoever comes through a proxy needs none.
    documentPorts: wholeNumber(env, 'DOCUMENT_PORTS', address?.startsWith('https:') ? 0 : 16, 20),
    documentThreads: wholeNumber(env, 'DOCUMENT_THREADS', availableParallelism() > 1 ? 1 : 0, 16),
    accountStorage: wholeNumber(env, 'ACCOUNT_STORAGE', USUAL_STORAGE, 1_000_000, 1),
    ...(env.DEMO_PEOPLE === 'no' && { withoutPeople: true }),
    ...(env.SMTP && { mail: mailIn(env, address) }),
    ...(env.SUPPORT_MAIL && { supportMail: env.SUPPORT_MAIL }),
    ...(env.RELAY && { relay: relayIn(env) }),
    ...(env.GAME_SERVER && { gameServer: webAddress(env, 'GAME_SERVER', 'ws') }),
    ...(env.ROOMS_KEY && { roomsKey: roomsKey(env.ROOMS_KEY) }),
    ...(env.PAGES_NETWORKS && { pagesNetworks: networksIn(env.PAGES_NETWORKS) }),
    ...(env.AI_SERVICE && { ai: aiIn(env) }),
    ...(env.MEETING_KEY && { meetings: meetingsIn(env) }),
    ...(env.AVATAR_CREATOR && { avatarCreator: webAddress(env, 'AVATAR_CREATOR') }),
  };
}

export function readRoomsSettings(env: Record<string, string | undefined>): RoomsSettings {
  if (!env.BACKEND)
    throw new SettingFault('BACKEND must name the platform’s address, such as https://x.org.');
  if (!env.ROOMS_KEY)
    throw new SettingFault(
      'ROOMS_KEY must be the platform’s: its own setting, or rooms.key in its DATA_DIR.',
    );
  return {
    backend: webAddress(env, 'BACKEND'),
    key: roomsKey(env.ROOMS_KEY),
    host: env.HOST || '127.0.0.1',
    gamePort: wholeNumber(env, 'GAME_PORT', 2000, 65_535),
  };
}

function wholeNumber(
  env: Record<string, string | undefined>,
  name: string,
  usual: number,
  most: number,
  least = 0,
): number {
  const text = env[name];
  if (!text) return usual;
  const value = Number(text);
  if (!Number.isInteger(value) || value < least || value > most) {
    throw new SettingFault(`${name} must be a whole number from ${least} to ${most}, not "${text}".`);
  }
  return value;
}

function webAddress(env: Record<string, string | undefined>, name: string, scheme = 'http'): string {
  const text = env[name]!;
  if (URL.canParse(text) && (text.startsWith(`${scheme}:`) || text.startsWith(`${scheme}s:`))) return text;
  throw new SettingFault(`${name} must be an address that begins with ${scheme}, not "${text}".`);
}

function originIn(env: Record<string, string | undefined>): string {
  const { origin, pathname } = new URL(webAddress(env, 'ADDRESS'));
  if (pathname === '/') return origin;
  throw new SettingFault(
    `ADDRESS must end with the name: the platform needs one of its own, not ${pathname}.`,
  );
}

function mailIn(env: Record<string, string | undefined>, address: string | undefined): Settings['mail'] {
  // Links in mails lead there.
  if (!address)
    throw new SettingFault('SMTP needs ADDRESS too: what people click in their mails leads there.');
  return {
    server: webAddress(env, 'SMTP', 'smtp'),
    from: env.MAIL_FROM || `${PRODUCT} <mundareu@${new URL(address).hostname}>`,
  };
}

/** Many name it with the version, which every request has by itself. */
const aiIn = (env: Record<string, string | undefined>): Settings['ai'] => ({
  address: webAddress(env, 'AI_SERVICE').replace(/\/(v1\/?)?$/, ''),
  key: env.AI_KEY ?? '',
});

function meetingsIn(env: Record<string, string | undefined>): Settings['meetings'] {
  const { MEETING_KEY: key = '', MEETING_SECRET: secret = '', MEETING_NUMBER: number } = env;
  return { key, secret, number, ...(env.MEETING_SDK && { sdk: webAddress(env, 'MEETING_SDK', 'https') }) };
}

function relayIn({ RELAY = '', RELAY_SECRET }: Record<string, string | undefined>): Settings['relay'] {
  if (!/^[^\s:/]+(:\d+)?$/.test(RELAY))
    throw new SettingFault(`RELAY must be a name, with a port if it isn't 3478, not "${RELAY}".`);
  if (!RELAY_SECRET)
    throw new SettingFault('RELAY needs RELAY_SECRET, the one that the relay itself is told.');
  return { host: RELAY, secret: RELAY_SECRET };
}

function networksIn(text: string): ServerSettings['pagesNetworks'] {
  return (text.match(/[^\s,]+/g) ?? []).map((network) => {
    const [, first = '', bits] = /^(.+)\/(\d+)$/.exec(network) ?? [];
    if (isIP(first) && Number(bits) <= (isIP(first) === 4 ? 32 : 128)) return [first, Number(bits)];
    throw new SettingFault(`PAGES_NETWORKS must list networks such as 192.0.2.0/24, not "${network}".`);
  });
}

function password(text: string | undefined): string {
  if (!text) return defaultDemoPassword;
  if (text.length < SHORTEST_PASSWORD)
    throw new SettingFault(`DEMO_PASSWORD needs at least ${SHORTEST_PASSWORD} characters.`);
  return text;
}

const SHORTEST_KEY = 16;

function roomsKey(text: string): string {
  if (text.length < SHORTEST_KEY)
    throw new SettingFault(`ROOMS_KEY needs at least ${SHORTEST_KEY} characters.`);
  return text;
}
