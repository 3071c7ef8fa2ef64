import { availableParallelism } from 'node:os';
import { resolve } from 'node:path';
import { SHORTEST_PASSWORD } from '../src/model/user';
import type { Settings } from './contracts';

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
  /** By which the rooms' game servers are known; made at the first start when none is set. */
  roomsKey?: string;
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

export function readSettings(env: Record<string, string | undefined>): ServerSettings {
  return {
    host: env.HOST || '127.0.0.1',
    port: wholeNumber(env, 'PORT', 8000, 65_535),
    gamePort: wholeNumber(env, 'GAME_PORT', 2000, 65_535),
    dataDir: resolve(env.DATA_DIR || './data'),
    demoPassword: password(env.DEMO_PASSWORD),
    documentPorts: wholeNumber(env, 'DOCUMENT_PORTS', 16, 20),
    documentThreads: wholeNumber(env, 'DOCUMENT_THREADS', availableParallelism() > 1 ? 1 : 0, 16),
    ...(env.GAME_SERVER && { gameServer: webAddress(env, 'GAME_SERVER', 'ws') }),
    ...(env.ROOMS_KEY && { roomsKey: roomsKey(env.ROOMS_KEY) }),
    ...(env.AI_SERVICE && { ai: { address: env.AI_SERVICE, key: env.AI_KEY ?? '' } }),
    ...(env.MEETING_KEY && { meetings: { key: env.MEETING_KEY, secret: env.MEETING_SECRET ?? '' } }),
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
): number {
  const text = env[name];
  if (!text) return usual;
  const value = Number(text);
  if (!Number.isInteger(value) || value < 0 || value > most) {
    throw new SettingFault(`${name} must be a whole number from 0 to ${most}, not "${text}".`);
  }
  return value;
}

function webAddress(env: Record<string, string | undefined>, name: string, scheme = 'http'): string {
  const text = env[name]!;
  if (URL.canParse(text) && new RegExp(`^${scheme}s?:`).test(text)) return text;
  throw new SettingFault(`${name} must be an address that begins with ${scheme}, not "${text}".`);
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
