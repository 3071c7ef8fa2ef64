/** A skill as users and NPCs have it. `mod` is a factor on its value. */
export type Skill = { kind: string; value: number; mod: number; id?: number; idx?: number };

/** More than anybody fights with: everybody in the room is told of them. */
const MOST = 50;

/** A user's stored skills are a map by skill id; in a fight they are a list in its order. */
export function skillsOf(stored: unknown): Skill[] {
  if (typeof stored !== 'object' || stored === null) return [];
  const entries = Object.values(stored as Record<string, Partial<Skill> | undefined>).slice(0, MOST);
  return entries.map((entry) => ({
    kind: String(entry?.kind ?? ''),
    value: Number(entry?.value) || 0,
    mod: Number(entry?.mod ?? 1) || 0,
  }));
}

/** The one talent for fighting. The other kinds make its blows harder; whatever else people learn is no use here. */
const TALENT = 'hit';
const FIGHTING = [TALENT, 'hpdmg', 'stadmg'];
/** What everybody can do with a wooden sword. */
const BEGINNER = 20;

/** The skills a user fights with: whoever has learnt less than a beginner makes up for it. */
export function fightingSkills(stored: unknown): Skill[] {
  const learnt = skillsOf(stored).filter(({ kind }) => FIGHTING.includes(kind));
  const talent = Math.max(BEGINNER, talentOf(learnt) ?? 0);
  return [{ kind: TALENT, value: talent, mod: 1 }, ...learnt.filter(({ kind }) => kind !== TALENT)];
}

const talentOf = (skills: readonly Skill[]): number | undefined =>
  skills.find(({ kind }) => kind === TALENT)?.value;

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

/** How many of a hundred swings hit: half of them among equals, more the better the attacker is. */
export function hitChance(attacker: number, defender: number): number {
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
  distance,
  clock,
  now,
  random = Math.random,
}: Swing): Blow | undefined {
  const attack = talentOf(attacker.skills);
  const defence = talentOf(defender.skills);
  if (attack === undefined || defence === undefined || !(distance < REACH)) return undefined;
  clock.lastSwing ??= now;
  if (!(now - swingInterval(attacker.staminaPoints) > clock.lastSwing)) return undefined;
  clock.lastSwing = now;
  if (!(random() * 100 < hitChance(attack, defence))) return undefined;
  const base = DAMAGE.least + Math.floor(random() * (DAMAGE.most - DAMAGE.least + 1));
  return blowOf(attacker.skills, base);
}
