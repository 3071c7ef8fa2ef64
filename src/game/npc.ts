import type { Skill } from './combat';
import type { Place } from './records';

/** Tiles a second. */
export const NPC_SPEED = 4;
/** Milliseconds between two walks. */
export const NPC_PAUSE = { wandering: 60_000, chasing: 1000 } as const;

/** What an NPC has when its stored object says nothing else. */
export const NPC_DEFAULTS = {
  hitPoints: 40,
  staminaPoints: 40,
  radius: 4,
  hostile: false,
  skills: [
    { id: 0, idx: 0, kind: 'hit', mod: 1, value: 50 },
    { id: 0, idx: 0, kind: 'hpdmg', mod: 0.65, value: 20 },
    { id: 0, idx: 0, kind: 'stadmg', mod: 0.5, value: 30 },
  ] satisfies Skill[],
} as const;

/** Where an NPC goes next, in tiles: anywhere near its centre, or beside the user it chases. */
export function nextNpcPlace(center: Place, radius: number, chased?: Place, random = Math.random): Place {
  if (chased) return { x: chased.x - 1, y: chased.y - 1 };
  return { x: center.x + (2 * random() - 1) * radius, y: center.y + (2 * random() - 1) * radius };
}
