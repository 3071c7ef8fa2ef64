/** A skill as users and NPCs have it. `mod` is a factor on its value. */
export type Skill = { kind: string; value: number; mod: number; id?: number; idx?: number };

/** A user's stored skills are a map by skill id; in a fight they are a list in its order. */
export function skillsOf(stored: unknown): Skill[] {
  if (typeof stored !== 'object' || stored === null) return [];
  const entries = Object.values(stored as Record<string, Partial<Skill> | undefined>);
  return entries.map((entry) => ({
    kind: String(entry?.kind ?? ''),
    value: Number(entry?.value) || 0,
    mod: Number(entry?.mod ?? 1) || 0,
  }));
}

/** What everybody can do with a wooden sword, by place in the list: with it one also fights NPCs. */
const BEGINNER: readonly Skill[] = Array.from({ length: 3 }, () => ({ kind: 'hit', value: 20, mod: 1 }));

/** The skills a user fights with: whoever has learnt little yet makes up for it. */
export const fightingSkills = (stored: unknown): Skill[] => {
  const learnt = skillsOf(stored);
  return [...learnt, ...BEGINNER.slice(learnt.length)];
};

type Point = Readonly<{ x: number; y: number }>;

/** In tiles: nobody is attacked so near to where people come in. */
const TRUCE = 2.6;

/** Whether somebody stands at the room's entry; both in tiles. */
export const atEntry = (at: Point, entry: Point): boolean =>
  Math.hypot(at.x - entry.x, at.y - entry.y) < TRUCE;

export interface Fighter {
  skills: readonly Skill[];
  staminaPoints: number;
}

export interface Blow {
  hp: number;
  stam: number;
}

/** Where a fighter's weapon skill stands in the list: users among themselves, and fights with an NPC. */
export const WEAPON = { user: 0, npc: 2 } as const;

/** Swings reach less far than this, as `apart` measures it. */
export const REACH = 200;
export const SHORTEST_SWING = 1250;

const DAMAGE = { least: 1, most: 4 };
const LONGEST_SWING = 2000;

/** How far two fighters are from each other: in pixels, with y counted twice. Where there is depth it counts once. */
export const apart = (a: Point, b: Point, deep = false): number =>
  Math.hypot(a.x - b.x, (deep ? 1 : 2) * (a.y - b.y));

/** Milliseconds between two swings: every full 30 points of stamina spare a quarter of a second. */
export function swingInterval(staminaPoints: number): number {
  return Math.max(SHORTEST_SWING, LONGEST_SWING - Math.floor(staminaPoints / 30) * 250);
}

/** A roll from 0 to 100 must lie above this to hit. */
export function hitThreshold(attacker: number, defender: number): number {
  return Math.max(2, ((attacker + 20) / (2 * (defender + 20))) * 100);
}

export function blowOf(skills: readonly Skill[], base: number): Blow {
  const of = (kind: string) =>
    skills.filter((skill) => skill.kind === kind).map(({ value, mod }) => value * mod);
  const bonus = of('hpdmg').reduce((sum, percent) => sum + percent, 0) / 100;
  const hp = base * (1 + bonus);
  return { hp, stam: of('stadmg').reduce((stam, percent) => (stam * percent) / 100, hp / 5) };
}

/** The hardest blow these skills can give. */
export const hardestBlow = (skills: readonly Skill[]): Blow => blowOf(skills, DAMAGE.most);

export interface Swing {
  attacker: Fighter;
  defender: Fighter;
  /** One of `WEAPON`. */
  weapon: number;
  distance: number;
  /** Holds the time of the last swing and is moved on by this one. Without a time the first swing waits a full interval. */
  clock: { lastSwing?: number };
  now: number;
  random?: () => number;
}

/** One chance to swing: nothing while it isn't time, out of reach, or when the swing misses. */
export function trySwing({
  attacker,
  defender,
  weapon,
  distance,
  clock,
  now,
  random = Math.random,
}: Swing): Blow | undefined {
  const attack = attacker.skills[weapon];
  const defence = defender.skills[weapon];
  if (!attack || !defence || !(distance < REACH)) return undefined;
  clock.lastSwing ??= now;
  if (!(now - swingInterval(attacker.staminaPoints) > clock.lastSwing)) return undefined;
  clock.lastSwing = now;
  if (!(random() * 100 > hitThreshold(attack.value, defence.value))) return undefined;
  const base = DAMAGE.least + Math.floor(random() * (DAMAGE.most - DAMAGE.least + 1));
  return blowOf(attacker.skills, base);
}
