import { readGltf } from '../own-figure';
import { guests } from './guests';
import { readRecipe, type Recipe } from './recipe';

const man = {
  body: 'M',
  build: 0,
  height: 1,
  face: 'friendly',
  eyes: '#2e1a10',
  beard: false,
  glasses: 'none',
  glassesColour: '#33363f',
  print: 'none',
  bottom: 'jeans',
  bottomColour: '#31527a',
  shoes: '#fdfaf3',
} as const;
const woman = { ...man, body: 'F', face: 'bright' } as const;

/** The platform's own people weren't made of the wardrobe: this is how it comes closest to them. */
const PEOPLE: Partial<Record<string, Recipe>> = {
  leo: { ...man, skin: '#f0bd9b', eyes: '#5b3a20', hair: 'short', hairColour: '#6b432c', top: 'tee', topColour: '#f6c052', print: 'sun' }, // prettier-ignore
  kenji: { ...man, build: -0.3, skin: '#f0bd9b', hair: 'short', hairColour: '#453d42', glasses: 'square', top: 'hoodie', topColour: '#3fa79a', bottomColour: '#33363f', shoes: '#33363f' }, // prettier-ignore
  malik: { ...man, height: 1.05, skin: '#7d5242', hair: 'crop', hairColour: '#463732', beard: true, top: 'jacket', topColour: '#31527a', bottomColour: '#c8b08c', shoes: '#6b5a48' }, // prettier-ignore
  rui: { ...man, build: 0.4, skin: '#f0bd9b', face: 'wise', eyes: '#4f7fae', hair: 'short', hairColour: '#b9b5b0', beard: true, top: 'shirt', topColour: '#5fa8d8', bottomColour: '#6b5a48', shoes: '#6b5a48' }, // prettier-ignore
  bruno: { ...man, build: 0.8, height: 1.03, skin: '#c98f68', hair: 'curls', hairColour: '#463732', top: 'tee', topColour: '#4f8f6c', print: 'leaf', bottomColour: '#33363f' }, // prettier-ignore
  maya: { ...woman, skin: '#d9a077', hair: 'waves', hairColour: '#6b432c', top: 'sweater', topColour: '#f2854b', shoes: '#f2854b' }, // prettier-ignore
  amara: { ...woman, skin: '#966450', hair: 'afro', hairColour: '#463732', top: 'tee', topColour: '#fdfaf3', bottom: 'skirt', bottomColour: '#f6c052' }, // prettier-ignore
  sofia: { ...woman, skin: '#f8d9c4', face: 'freckled', eyes: '#4f8a5b', hair: 'fringe', hairColour: '#c4622f', top: 'sweater', topColour: '#fdfaf3', print: 'stripes', shoes: '#e0533d' }, // prettier-ignore
  noor: { ...woman, skin: '#e2b08b', eyes: '#5b3a20', hair: 'scarf', hairColour: '#3fa79a', top: 'sweater', topColour: '#fdfaf3', bottomColour: '#6b5a48', shoes: '#c8b08c' }, // prettier-ignore
  ingrid: { ...woman, skin: '#f8d9c4', face: 'wise', eyes: '#4f7fae', hair: 'bun', hairColour: '#f0ece6', glasses: 'round', glassesColour: '#e0533d', top: 'jacket', topColour: '#8f6f9e', bottomColour: '#33363f' }, // prettier-ignore
};

/** The choices behind a figure that came with the platform, by the address of its model. */
export function recipeAt(address: string): Recipe | undefined {
  const [, folder, name] = /\bavatars(?:\/|%2F)(people|guests)(?:\/|%2F)(\w+)\.glb/i.exec(address) ?? [];
  if (!name) return undefined;
  return folder === 'guests' ? guests[Number(name)] : PEOPLE[name];
}

/** The choices behind a figure that somebody has made, which lie in its file. */
export const recipeIn = (model: Uint8Array): Recipe | undefined =>
  readRecipe(readGltf(model)?.asset?.extras?.['recipe']);
