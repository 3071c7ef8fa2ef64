import { documents, isId } from '../../../src/catalogue';
import type { EventDocument } from '../../../src/model/event';
import { DEFAULT_WORLD, platform } from '../../../src/model/platform';
import type { Documents, Fields } from '../../contracts';
import { claimLand } from './ids';
import { nameLand } from './land-names';
import type { Follow } from './types';

/**
 * What comes of a recipe, and what a skill is counted in, belongs to the world that wrote it down first. Whoever copies
 * a neighbour's public recipe owns nothing of it, however fast they are at making the first piece.
 */
export const claims: Follow = (path, fields, lookUp) => {
  const [, family, world] = /^(events|eventRecipes)\/([^/]+)(?:\/recipes\/[^/]+)?$/.exec(path) ?? [];
  if (world === undefined) return [];
  const signs = family === 'events' ? signsOfSkills(fields()) : signsOfRecipe(fields());
  return signs.filter((sign) => !lookUp(placeOf(sign))).map((sign) => [placeOf(sign), ownedBy(world)]);
};

const placeOf = (sign: string) => `tokens/${sign}`;
const ownedBy = (world: string): Fields => ({ issuer: `event_${world}` });

/** By its id a thing is known to quests and to other recipes, by its token to the market. */
const signsOfRecipe = ({ id, tokenId }: Fields): string[] => named([id, tokenId]);

const signsOfSkills = ({ skills }: EventDocument): string[] =>
  named(Array.isArray(skills) ? skills.map((skill) => skill?.tokenId) : []);

const named = (signs: readonly unknown[]): string[] => [
  ...new Set(signs.filter((sign) => typeof sign === 'string' && isId(sign)) as string[]),
];

/** What worlds wrote down before anybody claimed anything. The platform's own world comes first, then the older ones. */
export async function claimWhatStands(store: Documents): Promise<void> {
  const { currency, terrainToken, buildingToken } = platform;
  const worlds = await store.list(documents.events().path);
  const later = [...worlds.keys()].filter((id) => id !== DEFAULT_WORLD).sort((a, b) => Number(a) - Number(b));
  for (const world of [DEFAULT_WORLD, ...later]) {
    const recipes = await store.list(documents.recipes(world).path);
    const signs = [
      ...(world === DEFAULT_WORLD ? [currency, terrainToken, buildingToken] : []),
      ...signsOfSkills(worlds.get(world) ?? {}),
      ...[...recipes.values()].flatMap(signsOfRecipe),
    ];
    const claim = async (sign: string) => {
      if (!(await store.get(placeOf(sign)))) await store.set(placeOf(sign), ownedBy(world));
    };
    await Promise.all([...new Set(signs)].map(claim));
    await claimLand(store, world);
    await nameLand(store, world);
  }
}
