type Range = readonly [above: number, below: number];

/** What a throw must have been aimed at to hit a cup, in pixels beside and above the hand. */
export interface Cup {
  number: string;
  top: Range;
  left: Range;
}

const [far, middle, near]: Range[] = [
  [140, 175],
  [85, 140],
  [25, 80],
];

/** From the far row to the near one. */
export const CUPS: readonly Cup[] = [
  { number: '1', top: far!, left: [-125, -60] },
  { number: '2', top: far!, left: [-40, 40] },
  { number: '3', top: far!, left: [60, 125] },
  { number: '4', top: middle!, left: [-90, -25] },
  { number: '5', top: middle!, left: [15, 80] },
  { number: '6', top: near!, left: [-45, 45] },
];

/** How far the ball flies up the table from where it was let go. */
export const FLIGHT = 325;

const isWithin = (value: number, [above, below]: Range) => value > above && value < below;

/** The cup that a throw hits. Its height counts, whichever way it is measured. */
export function cupAt(top: number, left: number): Cup | undefined {
  return CUPS.find((cup) => isWithin(Math.abs(top), cup.top) && isWithin(left, cup.left));
}

export type Miss = 'far' | 'short' | 'left' | 'right' | 'between';

/** Why it hit none. */
export function missOf(top: number, left: number): Miss {
  const height = Math.abs(top);
  if (height >= far![1]) return 'far';
  if (height <= near![0]) return 'short';
  const row = CUPS.filter((cup) => isWithin(height, cup.top));
  if (row.length && left <= row[0]!.left[0]) return 'left';
  if (row.length && left >= row.at(-1)!.left[1]) return 'right';
  return 'between';
}
