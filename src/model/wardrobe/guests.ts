import { GUESTS } from '../figures';
import { anybody, HAIRS, PALETTES, type Recipe } from './recipe';

type Outfit = readonly [
  top: Recipe['top'],
  topColour: string,
  print: Recipe['print'],
  bottom: Recipe['bottom'],
  bottomColour: string,
  shoes: string,
];

const [WHITE, BLACK, GREY, NAVY, SKY, TEAL, GREEN, LIME, YELLOW, ORANGE, RED, PINK, PURPLE, BROWN, SAND] =
  PALETTES.cloth;

/** Bright above and quiet below, a man's and a woman's by turns. Nobody meets their own clothes on somebody else. */
const OUTFITS: readonly Outfit[] = [
  ['tee', WHITE, 'sun', 'jeans', NAVY, RED],
  ['hoodie', YELLOW, 'none', 'jeans', BLACK, WHITE],
  ['jacket', NAVY, 'none', 'jeans', SAND, BROWN],
  ['sweater', RED, 'stripes', 'skirt', NAVY, WHITE],
  ['hoodie', GREEN, 'none', 'shorts', SAND, WHITE],
  ['shirt', PURPLE, 'none', 'jeans', WHITE, BLACK],
  ['sweater', ORANGE, 'none', 'jeans', BLACK, WHITE],
  ['jacket', SKY, 'none', 'skirt', YELLOW, WHITE],
  ['shirt', PINK, 'none', 'shorts', NAVY, SAND],
  ['tee', BLACK, 'star', 'jeans', RED, WHITE],
  ['sweater', TEAL, 'blocks', 'jeans', BROWN, YELLOW],
  ['tee', LIME, 'leaf', 'shorts', WHITE, PURPLE],
  ['jacket', RED, 'none', 'jeans', BLACK, WHITE],
  ['sweater', WHITE, 'none', 'skirt', GREEN, BROWN],
  ['tee', SKY, 'none', 'shorts', BROWN, ORANGE],
  ['tee', PINK, 'heart', 'jeans', GREY, WHITE],
  ['sweater', YELLOW, 'stripes', 'jeans', NAVY, BROWN],
  ['jacket', TEAL, 'none', 'jeans', SAND, WHITE],
  ['shirt', WHITE, 'none', 'jeans', GREEN, BROWN],
  ['hoodie', ORANGE, 'none', 'skirt', BLACK, WHITE],
  ['hoodie', PURPLE, 'none', 'shorts', BLACK, YELLOW],
  ['sweater', NAVY, 'blocks', 'jeans', SAND, RED],
  ['hoodie', GREY, 'none', 'jeans', RED, WHITE],
  ['shirt', GREEN, 'none', 'shorts', WHITE, ORANGE],
];
const SCARVES = [WHITE, PINK, SAND, RED, SKY];

/** The same numbers at every build. */
function chances(seed: number): () => number {
  let state = seed * 7919 + 17;
  return () => (state = (state * 16807) % 2147483647) / 2147483647;
}

/** Steps that go through a whole list before anything comes again, and never put neighbours together. */
const turn = <T>(list: readonly T[], i: number, step: number): T => list[(i * step) % list.length]!;

const SHORT = HAIRS.filter((id) => ['short', 'crop', 'curls', 'afro', 'bun'].includes(id));
const LONG = HAIRS.filter((id) => !['short', 'none', 'crop'].includes(id));

/**
 * How guests look. They come one after the other, so those next to each other differ in all that is seen from afar:
 * clothes, hair and skin.
 */
export const guests: readonly Recipe[] = Array.from({ length: GUESTS }, (_, i) => {
  const body = i % 2 ? 'F' : 'M';
  const hair = turn(body === 'M' ? SHORT : LONG, i >> 1, 3);
  const [top, topColour, print, bottom, bottomColour, shoes] = OUTFITS[i]!;
  return {
    ...anybody(chances(i)),
    ...{ body, hair, top, topColour, print, bottom, bottomColour, shoes },
    hairColour: hair === 'scarf' ? turn(SCARVES, i, 1) : turn(PALETTES.hair.slice(0, 7), i, 4),
    skin: turn(PALETTES.skin, i, 4),
    beard: body === 'M' && i % 6 === 2,
  };
});
