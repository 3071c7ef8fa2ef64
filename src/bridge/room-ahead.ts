import type { RoomRecord } from '../model/room';
import { isHosted } from './world-side';

/** Somebody may have edited the room since, in milliseconds. */
const FRESH = 30_000;

interface RoomAhead {
  readonly id: string;
  readonly since: number;
  readonly record: Promise<RoomRecord | undefined>;
}

declare global {
  interface Window {
    /** The room that the shell has asked for before there is a world page. */
    roomAhead?: RoomAhead;
  }
}

export function leaveForWorld(id: string, record: Promise<RoomRecord | undefined>): void {
  window.roomAhead = { id, record, since: Date.now() };
}

/** The shell's own look at what it has asked for, while that is still there. */
export function askedAhead(id: string): Promise<RoomRecord | undefined> | undefined {
  return window.roomAhead?.id === id ? window.roomAhead.record : undefined;
}

/** What the shell has left for this page, once. */
export async function takeFromShell(id: string): Promise<RoomRecord | undefined> {
  const left = isHosted() ? window.parent.roomAhead : undefined;
  if (!left) return undefined;
  delete window.parent.roomAhead;
  if (left.id !== id || Date.now() - left.since > FRESH) return undefined;
  // A copy, since the shell's objects are of another window.
  return structuredClone(await left.record);
}
