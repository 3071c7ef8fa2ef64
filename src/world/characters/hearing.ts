import type { Vector } from '../../engine/core';
import { viewOf, type RoomRecord } from '../../model/room';
import type { Client } from '../client/client';
import type { Signs } from '../client/people';
import type { VoiceTalk } from '../client/talk';

const NEAR = 0.9;
const FAR = 0.01;
/** Voices don't break off at the border: they fade over this part of the distance. */
const FADE = 0.25;

/** Milliseconds between two looks at the distances. */
const EVERY = 200;

/** How many tiles apart people in rooms of tiles still talk. */
const TILES = 3;

/**
 * How far apart people talk, along either axis. Within a panorama everybody stands in one place, and those who meet sit
 * at one table, however large the room is.
 */
export function earshotOf(room: RoomRecord): number {
  if (room.meeting) return Infinity;
  const view = viewOf(room);
  if (view === 'flat') return TILES;
  return view === 'photo' ? Infinity : (room.talkDistance ?? 0) * (room.tileSize || 1);
}

/** How loud somebody is heard who stands so far away along both axes. Without an earshot everybody is far. */
export function loudness({ volume }: Signs, away: Pick<Vector, 'x' | 'y'>, reach: number): number {
  if (volume !== -1) return volume;
  if (!reach) return FAR;
  const beyond = Math.max(Math.abs(away.x), Math.abs(away.y)) / reach - 1;
  if (beyond < 0) return NEAR;
  return Math.max(FAR, NEAR * (1 - beyond / FADE));
}

/** Keeps everybody as loud as they are near, in every kind of room. */
export function hearOthers({ engine, people, pose, visit }: Client, talk: VoiceTalk): void {
  let heardAt = 0;
  engine.on('stepped', (_delta, time) => {
    if (time - heardAt < EVERY) return;
    heardAt = time;
    const earshot = earshotOf(visit.room);
    for (const { uid, signs, seenAt } of people.all) {
      if (uid === people.uid) continue;
      const place = seenAt ?? (visit.room.meeting ? pose.at : undefined);
      const away = place && { x: place.x - pose.at.x, y: place.y - pose.at.y };
      talk.setVolume(uid, away ? loudness(signs, away, earshot) : 0);
    }
  });
}
