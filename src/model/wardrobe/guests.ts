import { anybody, HAIRS, PALETTES, printsFor, TOPS, type Recipe } from './recipe';
import { GUESTS } from '../figures';

/** The same numbers at every build. */
function chances(seed: number): () => number {
  let state = seed * 7919 + 17;
  return () => (state = (state * 16807) % 2147483647) / 2147483647;
}

/** Steps that go through a whole list before anything comes again, and never put neighbours together. */
const turn = <T>(list: readonly T[], i: number, step: number): T => list[(i * step) % list.length]!;

/**
 * How guests are dressed. They come one after the other, so those next to each other differ in all that is seen from
 * afar: clothes, hair and skin.
 */
export const guests: readonly Recipe[] = Array.from({ length: GUESTS }, (_, i) => {
  const body = i % 2 ? 'F' : 'M';
  const short = HAIRS.filter((id) => ['short', 'crop', 'curls', 'afro', 'bun'].includes(id));
  const long = HAIRS.filter((id) => !['short', 'none', 'crop'].includes(id));
  const hair = turn(body === 'M' ? short : long, i >> 1, 3);
  const top = turn(TOPS, i, 2);
  const chance = chances(i);
  const person = anybody(chance);
  return {
    ...person,
    body,
    hair,
    hairColour: turn(hair === 'scarf' ? PALETTES.cloth : PALETTES.hair.slice(0, 7), i, 4),
    skin: turn(PALETTES.skin, i, 4),
    top,
    topColour: turn(PALETTES.cloth, i, 7),
    print: turn(printsFor(top), i, 1),
    bottomColour: turn(PALETTES.cloth, i + 4, 4),
    bottom: body === 'M' && person.bottom === 'skirt' ? 'jeans' : person.bottom,
    beard: body === 'M' && i % 6 === 2,
  };
});
