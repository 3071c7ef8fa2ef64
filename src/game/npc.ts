import type { Skill } from './combat';
import type { Place } from './records';

/** Tiles a second. */
export const NPC_SPEED = 4;
/** In 3D rooms, in metres a second: whoever runs gets away. */
export const NPC_PACE = { wandering: 1.1, chasing: 2.6 } as const;
/** Milliseconds between two walks. */
export const NPC_PAUSE = { wandering: 60_000, chasing: 1000 } as const;

/** In tiles: a hostile NPC goes for whoever comes so near. */
export const NPC_NOTICES = 3.5;

/** In metres, beyond where it wanders: in 3D rooms people further off only pass by, and are left in peace. */
const NPC_BEYOND = 1.5;

/** Whether somebody in a 3D room stands where a hostile NPC fights; all in metres. */
export const onItsGround = (home: Place, radius: number, at: Place): boolean =>
  Math.hypot(at.x - home.x, at.y - home.y) < radius + NPC_BEYOND;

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

/** Where it stands beside whom it chases: to the left or right as one sees it, so that nobody is hidden. */
export const NPC_SIDES: readonly Place[] = [
  { x: -1, y: 1 },
  { x: 1, y: -1 },
];

/** Where an NPC goes next, in tiles: anywhere near its centre, or to its side of the user it chases. */
export function nextNpcPlace(
  center: Place,
  radius: number,
  chased?: Place,
  random = Math.random,
  side: Place = { x: -1, y: -1 },
): Place {
  if (chased) return { x: chased.x + side.x, y: chased.y + side.y };
  return { x: center.x + (2 * random() - 1) * radius, y: center.y + (2 * random() - 1) * radius };
}
