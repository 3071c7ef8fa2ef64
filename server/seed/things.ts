import { platform } from '../../src/model/platform';

/** The picture of a thing that came with the platform. */
export function pictureOf(thing: string): string {
  return `/assets/items/${thing}.webp`;
}

/** The model of a thing that stands in rooms, in metres with z up. */
export function modelOf(thing: string): string {
  return `/assets/items/${thing}.glb`;
}

/** Tokens of the demo world's wallet: what stands behind recipes, skills and money. */
export const tokens = {
  zintel: platform.currency,
  terrain: platform.terrainToken,
  building: platform.buildingToken,
  coffee: 'CoffeeSkillDemo11111111111111111111111111111',
  wood: 'WoodSkillDemo1111111111111111111111111111111',
  garden: 'GardenSkillDemo11111111111111111111111111111',
} as const;

/** The token behind a recipe's items: items with the same one lie in one stack. */
export function itemToken(recipe: string): string {
  return `ItemDemo${recipe}`.padEnd(44, '1');
}
