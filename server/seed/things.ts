import { platform } from '../../src/model/platform';

/** The picture of a thing that came with the platform. */
export function pictureOf(thing: string): string {
  return `/assets/items/${thing}.webp`;
}

/** So many tiles tall or wide each is, as drawn with the floors. */
const TALL = {
  basket: 0.96,
  'beach-shade': 4.55,
  beans: 0.84,
  board: 3.43,
  boat: 4,
  booth: 3.36,
  chair: 1.62,
  'coconut-bar': 4.52,
  cup: 0.7,
  door: 6,
  doorframe: 3.38,
  easel: 2.32,
  lantern: 2.85,
  lighthouse: 5,
  newspaper: 1.53,
  postcard: 0.7,
  radio: 1.7,
  sunflower: 1.75,
  umbrella: 2.02,
};

export type DrawnThing = keyof typeof TALL;

/** A thing for rooms of tiles, drawn in the same hand as their floors. `foot` tiles are under it. */
export function drawnOnTiles(thing: DrawnThing, foot = 1) {
  return { thumbnail: `/assets/tiles/things/${thing}.webp`, dimension: { x: foot, y: foot, z: TALL[thing] } };
}

/** The model of a thing that stands in rooms, in metres with z up. */
export function modelOf(thing: string): string {
  return `/assets/items/${thing}.glb`;
}

export const soundOf = (name: string): string => `/assets/sounds/${name}.mp3`;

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
