/*
 * Holds the choices a person is made of and everything that turns them into something else.
 * `anybody` draws a complete recipe by chance, `readRecipe` lays kept values over such a draw, and
 * `faceOf` and `printOf` translate a recipe for the face and the garment. The lists of ids serve
 * as types, as material for chance and as the check on kept values, so a new entry counts in all
 * three.
 */
import type { FaceLook } from './face';
import { mixHex } from './colour';
import { blocksPrint, heartPrint, leafPrint, plainPrint, starPrint, stripesPrint, sunPrint } from './print';

/** How somebody looks, as choices: what the wardrobe's parts are put together by. */
export interface Recipe {
  body: 'M' | 'F';
  /** -1 slender to 1 round. */
  build: number;
  /** Height relative to the usual one of the body. */
  height: number;
  skin: string;
  face: FaceId;
  eyes: string;
  hair: HairId;
  /** Of the hair, or of the scarf over it. */
  hairColour: string;
  beard: boolean;
  glasses: GlassesId;
  glassesColour: string;
  top: TopId;
  topColour: string;
  print: PrintId;
  bottom: BottomId;
  bottomColour: string;
  shoes: string;
}

export const HAIRS = [
  'short',
  'crop',
  'curls',
  'afro',
  'long',
  'waves',
  'fringe',
  'bun',
  'scarf',
  'none',
] as const;
export const GLASSES = ['none', 'round', 'square'] as const;
export const TOPS = ['tee', 'sweater', 'hoodie', 'shirt', 'jacket'] as const;
/**
 * The order matters: `anybody` gives an 'M' one of the first two only.
 */
export const BOTTOMS = ['jeans', 'shorts', 'skirt'] as const;

export type HairId = (typeof HAIRS)[number];
export type GlassesId = (typeof GLASSES)[number];
export type TopId = (typeof TOPS)[number];
export type BottomId = (typeof BOTTOMS)[number];
export type PrintId = 'none' | 'stripes' | 'sun' | 'leaf' | 'heart' | 'star' | 'blocks';

/**
 * Only what differs from the drawing's defaults. `satisfies` checks the fields yet keeps the exact
 * keys, from which `FaceId` is made.
 */
export const FACES = {
  friendly: { browWeight: 1.1, blush: 0.5 },
  bright: { lashes: 1, lips: '#c2544f', blush: 0.65 },
  freckled: { lashes: 0.5, freckles: true, blush: 0.8, smile: 1.6 },
  calm: { browWeight: 1.35, browTilt: -0.8, smile: 0.9, blush: 0.3 },
  bold: { lashes: 1.2, lips: '#a3283f', browWeight: 1.2, browTilt: 0.8, blush: 0.4 },
  wise: { age: 1, browWeight: 1.3, blush: 0.65 },
} as const satisfies Record<string, Partial<FaceLook>>;
export type FaceId = keyof typeof FACES;

/**
 * Positions count: `anybody` takes hair from the first seven colours only, and the guests' outfits
 * name the cloth colours by their place in the list.
 */
export const PALETTES = {
  skin: ['#f8d9c4', '#f0bd9b', '#e2b08b', '#d9a077', '#c98f68', '#a87152', '#966450', '#7d5242', '#5c3a30'],
  eyes: ['#5b3a20', '#2e1a10', '#8a5a2c', '#4f8a5b', '#4f7fae', '#6f7f8c'],
  hair: ['#453d42', '#463732', '#6b432c', '#8a5a34', '#c4622f', '#d9ab62', '#b9b5b0', '#f0ece6', '#e2779a', '#4f8fc0', '#7a5bb0'], // prettier-ignore
  cloth: ['#fdfaf3', '#33363f', '#8d94a3', '#31527a', '#5fa8d8', '#3fa79a', '#4f8f6c', '#a9c95c', '#f6c052', '#f2854b', '#e0533d', '#e2779a', '#8f6f9e', '#6b5a48', '#c8b08c'], // prettier-ignore
} as const;

/** The texture's front of the garment. */
export function printOf({ print, topColour }: Recipe): string {
  const bright = mixHex(topColour, '#ffffff', 0.78);
  switch (print) {
    case 'none':
      return plainPrint(topColour);
    case 'stripes':
      return stripesPrint(topColour, bright);
    case 'sun':
      return sunPrint(topColour, '#f2854b', '#fdfaf3');
    case 'leaf':
      return leafPrint(topColour, bright);
    case 'heart':
      return heartPrint(topColour, '#e0533d');
    case 'star':
      return starPrint(topColour, '#f6c052');
    case 'blocks':
      return blocksPrint(topColour, bright, mixHex(topColour, '#1a1420', 0.35));
  }
}

/** A tee is painted in front, a sweater all around; on the others a print would end at a seam. */
export function printsFor(top: TopId): readonly PrintId[] {
  if (top === 'tee') return ['none', 'sun', 'leaf', 'heart', 'star'];
  return top === 'sweater' ? ['none', 'stripes', 'blocks'] : ['none'];
}

export function faceOf(recipe: Recipe): FaceLook {
  // Under a scarf `hairColour` is the scarf's, and without hair it shows nowhere, so the brows get
  // a fixed brown instead.
  const covered = recipe.hair === 'scarf' || recipe.hair === 'none';
  return {
    skin: recipe.skin,
    iris: recipe.eyes,
    brows: mixHex(covered ? '#4a2d1d' : recipe.hairColour, '#17100e', 0.45),
    ...FACES[recipe.face],
  };
}

const LISTS: Partial<Record<string, readonly unknown[]>> = {
  body: ['M', 'F'],
  face: Object.keys(FACES),
  hair: HAIRS,
  glasses: GLASSES,
  top: TOPS,
  bottom: BOTTOMS,
  beard: [true, false],
};
/**
 * Both ends are allowed. Chance stays well inside, with -0.8 to 0.8 and 0.95 to 1.05, so these
 * limits leave room for choices made by hand.
 */
const RANGES: Partial<Record<string, readonly [number, number]>> = { build: [-1, 1], height: [0.9, 1.08] };

function isChoice([field, value]: [string, unknown]): boolean {
  const range = RANGES[field];
  if (range) return typeof value === 'number' && value >= range[0] && value <= range[1];
  // `includes` answers false for a wrong value, which `??` lets stand; only fields without a list
  // go on to the right side. A print passes here unchecked because it depends on the top, which
  // `readRecipe` looks at afterwards. Other fields need a colour of six digits: '#A1B2C3' passes,
  // '#fff' doesn't.
  return LISTS[field]?.includes(value) ?? (field === 'print' || /^#[0-9a-f]{6}$/i.test(String(value)));
}

/** Choices that were kept somewhere. What nobody could have chosen here is left to chance. */
export function readRecipe(kept: unknown): Recipe | undefined {
  if (typeof kept !== 'object' || !kept) return undefined;
  // The complete random person comes first, so each field that is absent or refused already has a
  // value.
  const recipe = { ...anybody(), ...Object.fromEntries(Object.entries(kept).filter(isChoice)) } as Recipe;
  // Must follow the merge, as either the top or the print may have come from chance: a kept 'sun'
  // on a hoodie becomes 'none'.
  return printsFor(recipe.top).includes(recipe.print) ? recipe : { ...recipe, print: 'none' };
}

/**
 * The remainder matters only if `chance` returns exactly 1, which then gives the first entry. The
 * list must not be empty.
 */
const pick = <T>(list: readonly T[], chance: () => number): T =>
  list[Math.floor(chance() * list.length) % list.length]!;

/** Whether two pieces of cloth are told apart from across a room: green and teal are one colour there. */
function differ(one: string, other: string): boolean {
  const parts = [one, other].map((hex) => [1, 3, 5].map((at) => parseInt(hex.slice(at, at + 2), 16)));
  // Distance in plain RGB, each part from 0 to 255. Green '#4f8f6c' and teal '#3fa79a' are only
  // about 54 apart, so they count as alike.
  return Math.hypot(...parts[0]!.map((part, i) => part - parts[1]![i]!)) > 90;
}

/** Somebody new, in more than one colour. The same `chance` makes the same person. */
export function anybody(chance: () => number = Math.random): Recipe {
  // The order of the draws is part of the result: moving a line, or a field in the object below,
  // makes another person from the same `chance`. Some draws happen only at times, such as the
  // beard's for an 'M'.
  const body = pick(['M', 'F'] as const, chance);
  const hair = pick(
    HAIRS.filter((id) => id !== 'none' && (body === 'F' || id !== 'scarf')),
    chance,
  );
  const top = pick(TOPS, chance);
  const topColour = pick(PALETTES.cloth, chance);
  const unlike = (colour: string) => PALETTES.cloth.filter((other) => differ(other, colour));
  // Drawn after the top because it must stand out from it. A scarf is held against the top in the
  // same way, and the shoes against the bottom.
  const bottomColour = pick(unlike(topColour), chance);
  return {
    body,
    build: Math.round((chance() * 1.6 - 0.8) * 10) / 10,
    height: Math.round((0.95 + chance() * 0.1) * 100) / 100,
    skin: pick(PALETTES.skin, chance),
    face: pick(Object.keys(FACES) as FaceId[], chance),
    eyes: pick(PALETTES.eyes, chance),
    hair,
    hairColour: pick(hair === 'scarf' ? unlike(topColour) : PALETTES.hair.slice(0, 7), chance),
    beard: body === 'M' && chance() < 0.3,
    glasses: chance() < 0.25 ? pick(['round', 'square'] as const, chance) : 'none',
    glassesColour: pick(PALETTES.cloth, chance),
    top,
    topColour,
    print: pick(printsFor(top), chance),
    bottom: pick(body === 'F' ? BOTTOMS : BOTTOMS.slice(0, 2), chance),
    bottomColour,
    shoes: pick(unlike(bottomColour), chance),
  };
}
