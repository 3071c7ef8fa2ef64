/*
 * Walks a user from tile to tile and checks what Zones tells the game server, the talk and the
 * shell, in that order. The fake client writes all of it into one list, which goTo empties before
 * each move, so an expectation holds the messages of a single move.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Client } from '../client/client';
import { Zones } from './zones';

/**
 * The first two overlap in column 1, where the earlier one wins.
 */
const localTalks = [
  { x: 0, y: 0, w: 2, h: 2, v: 3, space: 2 },
  { x: 1, y: 0, w: 4, h: 2, v: 5 },
  { x: 10, y: 0, w: 2, h: 2, v: 16 },
  { x: 20, y: 0, w: 2, h: 2, v: 15 },
  { x: 30, y: 0, w: 1, h: 1, v: 5 },
];
/** Around a thing, from the tile above it. */
const quiet = { effectMute: true, effectAreaX: 0, effectAreaY: -1, effectAreaW: 2, effectAreaH: 2 };
let told: unknown[];
let tint: ReturnType<typeof vi.fn<(value?: number) => void>>;
let zones: Zones;
const goTo = (x: number, y = 0) => {
  told = [];
  zones.positionAdjust({ x, y });
  return told;
};

beforeEach(() => {
  const client = {
    room: { id: 'r', localTalks },
    things: { all: [{ dbObject: { position: { x: 42, y: 3 }, ...quiet } }] },
    people: { alone: false },
    postMessage: (kind: string) => told.push(kind),
    game: { send: (_name: string, status: object) => told.push(status) },
    talk: {
      enterLocal: (room: { id: string } | null) => told.push(room ? `joins ${room.id}` : 'silence'),
      leaveLocal: () => told.push('back'),
    },
  };
  tint = vi.fn();
  zones = new Zones(client as unknown as Client, tint);
});

test('a talk zone has its own conference until its edge', () => {
  expect(goTo(1, 1)).toEqual([{ speech: 'localChat', keepit: true }, 'joins r-3-2']);
  expect(tint).toHaveBeenLastCalledWith(3);
  expect(goTo(0)).toEqual([]);
  // Rows 0 and 1 belong to the zone, so row 2 is the first outside it.
  expect(goTo(1, 2)).toEqual([{ speech: 'empty', keepit: true }, 'back']);
  expect(tint).toHaveBeenLastCalledWith(undefined);
});

test('two zones of one value are one conversation', () => {
  goTo(3);
  // Both have the value 5 and no space, so both are called r-5 and the move counts as none.
  expect(goTo(30)).toEqual([]);
});

test('a thing may want silence around it', () => {
  goTo(3);
  // The thing at (42,3) silences columns 42 and 43 in rows 2 and 3, which makes row 4 the way out.
  expect(goTo(43, 2)).toContain('silence');
  expect(goTo(43, 4)).toContain('back');
});

test('silent zones end the talk, and their sign goes with them', () => {
  // Begins in a talk zone, since the status carries an empty speech only when there was a zone
  // before.
  goTo(3);
  const silent = [{ action: 'noword', speech: 'empty', keepit: true }, 'silence', 'muteYoutube'];
  expect(goTo(10)).toEqual(silent);
  expect(goTo(20)).toEqual([...silent, 'streamArea']);
  expect(goTo(3)).toEqual([{ action: 'empty', speech: 'localChat', keepit: true }, 'joins r-5']);
});
