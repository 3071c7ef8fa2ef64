import type { RoomRecord } from '../model/room';
import type { UserRecord } from '../model/user';
import { forOtherWindow } from './other-window';
import { isHosted } from './world-side';

/** Somebody may have edited the room since, in milliseconds. */
const FRESH = 30_000;

interface RoomAhead {
  readonly id: string;
  readonly since: number;
  readonly record: Promise<RoomRecord | undefined>;
  /** The file of what one sees of it first. */
  readonly entrance: Promise<ArrayBuffer | undefined>;
  /** How much of all this has come, from 0 to 1. */
  readonly travels: { readonly part: number };
  /** Who is probably here: a page that knows better tells the world somebody else, or nobody. */
  readonly visitor?: Promise<UserRecord | undefined>;
  /** Who will turn out to be here, once the shell has signed them in. */
  user?: Promise<UserRecord | undefined>;
}

type Asked = Pick<RoomAhead, 'record' | 'entrance' | 'travels' | 'visitor'>;

declare global {
  interface Window {
    /** The room that the shell has asked for before there is a world page. */
    roomAhead?: RoomAhead;
  }
}

export function leaveForWorld(id: string, asked: Asked): void {
  window.roomAhead = { id, ...asked, since: Date.now() };
}

/** The user may walk in the room that was asked for before they are signed in. */
export function expectInWorld(user: Promise<UserRecord | undefined>): void {
  if (window.roomAhead) window.roomAhead.user = user;
}

/** The shell's own look at what it has asked for, while that is still there. */
export function askedAhead(id: string): Omit<Asked, 'entrance'> | undefined {
  return window.roomAhead?.id === id ? window.roomAhead : undefined;
}

/** What the shell has left for this page, once. */
export function takeFromShell(id: string): Partial<Pick<RoomAhead, 'record' | 'entrance' | 'user'>> {
  const left = isHosted() ? window.parent.roomAhead : undefined;
  if (!left) return {};
  delete window.parent.roomAhead;
  if (left.id !== id || Date.now() - left.since > FRESH) return {};
  return {
    record: copyOf(left.record),
    entrance: copyOf(left.entrance),
    user: left.user && copyOf(left.user),
  };
}

/** The shell's objects are of another window. */
const copyOf = async <T>(value: Promise<T>): Promise<T> => forOtherWindow(await value);
