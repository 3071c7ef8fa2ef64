/*
 * Describes as plain data what a user can pick for a figure, grouped in sections, and draws
 * nothing itself. Each section's function is given the present recipe and returns its list of
 * choices anew, so a row can appear, vanish or change its palette with what is worn. A picture
 * carries the partial recipe that picking it lays over the present one, while colours and ranges
 * name just the field that the picked value goes into.
 */
import {
  BOTTOMS,
  FACES,
  GLASSES,
  HAIRS,
  PALETTES,
  printsFor,
  TOPS,
  type FaceId,
  type Recipe,
} from '../../model/wardrobe/recipe';
import type { View } from './stage';
import type { TextKey } from './texts';

type Change = Partial<Recipe>;

/** Pictures to choose from. */
interface Pictures {
  kind: 'pictures';
  label: TextKey;
  /** Where the pictures look, if not where the stage does. */
  view?: View;
  options: readonly { id: string; change: Change }[];
}
interface Colours {
  kind: 'colours';
  label: TextKey;
  field: 'skin' | 'eyes' | 'hairColour' | 'glassesColour' | 'topColour' | 'bottomColour' | 'shoes';
  colours: readonly string[];
}
interface Range {
  kind: 'range';
  label: TextKey;
  field: 'build' | 'height';
  least: number;
  most: number;
}
export type Choice = Pictures | Colours | Range;

export interface Section {
  id: TextKey;
  /** A path in a square of 24. */
  icon: string;
  view: View;
  choices(recipe: Recipe): Choice[];
}

const { cloth } = PALETTES;
/**
 * The change of each id is worked out here at once, not at the click, so one that depends on the
 * recipe fits only the recipe the list was made for.
 */
const pictures = (label: TextKey, ids: readonly string[], change: (id: string) => Change): Pictures => ({
  kind: 'pictures',
  label,
  options: ids.map((id) => ({ id, change: change(id) })),
});
const colours = (label: TextKey, field: Colours['field'], palette: readonly string[]): Colours => ({
  kind: 'colours',
  label,
  field,
  colours: palette,
});

/** A scarf has the colours of cloth, hair those of hair. */
function hairChange(hair: string, { hairColour }: Recipe): Change {
  // A colour that the new palette also has is kept. Otherwise the sixth cloth or the third hair
  // colour takes its place, so cloth needs at least six entries and hair at least three.
  const palette: readonly string[] = hair === 'scarf' ? cloth : PALETTES.hair;
  // Spreading `false` adds nothing: when the colour fits, the change names `hair` alone.
  return {
    hair: hair as Recipe['hair'],
    ...(!palette.includes(hairColour) && { hairColour: palette[hair === 'scarf' ? 5 : 2]! }),
  };
}

export const SECTIONS: readonly Section[] = [
  {
    id: 'body',
    icon: 'M12 3a2.4 2.4 0 1 0 0 4.8A2.4 2.4 0 0 0 12 3M7 21l1.6-6L7 10.5h10L15.4 15 17 21M12 16v5',
    view: 'whole',
    // The section shows the whole figure, but these pictures are taken of the chest; the spread
    // comes first, so `view` is added to what `pictures` returned.
    choices: () => [
      { ...pictures('body', ['M', 'F'], (body) => ({ body: body as Recipe['body'] })), view: 'chest' },
      colours('skin', 'skin', PALETTES.skin),
      { kind: 'range', label: 'build', field: 'build', least: -1, most: 1 },
      { kind: 'range', label: 'height', field: 'height', least: 0.9, most: 1.08 },
    ],
  },
  {
    id: 'face',
    icon: 'M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18M8.5 10v.5M15.5 10v.5M8 14.5c2 2.4 6 2.4 8 0',
    view: 'head',
    choices: () => [
      pictures('face', Object.keys(FACES), (face) => ({ face: face as FaceId })),
      colours('eyes', 'eyes', PALETTES.eyes),
      pictures('beard', ['none', 'beard'], (id) => ({ beard: id === 'beard' })),
    ],
  },
  {
    id: 'hair',
    icon: 'M5 20c-2-9 0-16 7-16s9 7 7 16M8 12c3 0 6-1 7-4 0 2 1 3.500 2 4v3a5 5 0 0 1-10 0v-3',
    view: 'head',
    // Without hair there is nothing to colour. The palette offered must be the one that
    // `hairChange` checks against, or the worn colour would have no swatch.
    choices: (recipe) => [
      pictures('hair', HAIRS, (hair) => hairChange(hair, recipe)),
      ...(recipe.hair === 'none'
        ? []
        : [colours('colour', 'hairColour', recipe.hair === 'scarf' ? cloth : PALETTES.hair)]),
    ],
  },
  {
    id: 'glasses',
    icon: 'M7 10a3.500 3.500 0 1 0 0 7 3.500 3.500 0 0 0 0-7M17 10a3.500 3.500 0 1 0 0 7 3.500 3.500 0 0 0 0-7M10.500 13c1-.8 2-.8 3 0M3.500 13 5 8M20.500 13 19 8',
    view: 'head',
    choices: ({ glasses }) => [
      pictures('glasses', GLASSES, (id) => ({ glasses: id as Recipe['glasses'] })),
      ...(glasses === 'none' ? [] : [colours('colour', 'glassesColour', cloth)]),
    ],
  },
  {
    id: 'top',
    icon: 'M9 4 4 7l1.500 4L8 10v10h8V10l2.500 1L20 7l-5-3c-1 2-5 2-6 0',
    view: 'chest',
    choices: ({ top, print }) => [
      pictures('top', TOPS, (id) => {
        const chosen = id as Recipe['top'];
        // A print stays only if the new top can carry it. From a tee with 'sun' to a top whose
        // prints lack 'sun', the change also sets the print to 'none', so no recipe keeps a print
        // that its row doesn't offer.
        return printsFor(chosen).includes(print) ? { top: chosen } : { top: chosen, print: 'none' };
      }),
      colours('colour', 'topColour', cloth),
      ...(printsFor(top).length > 1
        ? [pictures('print', printsFor(top), (id) => ({ print: id as Recipe['print'] }))]
        : []),
    ],
  },
  {
    id: 'bottom',
    icon: 'M7 4h10l1.500 16h-4.500L12 10l-2 10H5.500L7 4M7 7h10',
    view: 'legs',
    choices: () => [
      pictures('bottom', BOTTOMS, (id) => ({ bottom: id as Recipe['bottom'] })),
      colours('colour', 'bottomColour', cloth),
    ],
  },
  {
    id: 'shoes',
    icon: 'M3 17V9c2 1 4 1 5-1l4 4c2 1.500 5 1.500 8 2.500 1 .5 1 1.500 1 2.500v1H3v-1M3 15h18',
    view: 'legs',
    choices: () => [colours('colour', 'shoes', cloth)],
  },
];
