import type { Orientation } from './orientation';

type Size = readonly [width: number, depth: number, height: number];

/** What everybody can furnish with, in metres. Its pictures and models lie under these names. */
export const FURNITURE: Readonly<Record<string, Size>> = {
  'sofa-teal': [2.1, 0.9, 0.9],
  'sofa-clay': [2.1, 0.9, 0.9],
  'armchair-sun': [1, 0.9, 0.9],
  'pouf-clay': [0.6, 0.6, 0.4],
  'pouf-teal': [0.6, 0.6, 0.4],
  'coffee-table': [1, 1, 0.4],
  'rug-round': [2.4, 2.4, 0.02],
  'rug-long': [2.8, 1.8, 0.02],
  bookcase: [1.1, 0.3, 1.9],
  'arc-lamp': [0.5, 0.5, 2.1],
  'picture-stand': [0.9, 0.6, 1.6],
  'plant-tall': [0.8, 0.8, 1.5],
  'plant-low': [0.5, 0.5, 0.7],

  bed: [1.6, 2.1, 0.95],
  'dining-table': [1.9, 0.95, 0.75],
  'chair-oak': [0.45, 0.45, 0.9],
  desk: [1.4, 0.7, 0.75],
  lantern: [0.5, 0.5, 1.2],
  screen: [1.6, 0.3, 1.7],
  wall: [2, 0.15, 2.6],
  'wall-window': [2, 0.15, 2.6],

  bench: [1.8, 0.6, 0.85],
  'bistro-table': [0.75, 0.75, 0.75],
  'bistro-chair-clay': [0.45, 0.5, 0.85],
  'bistro-chair-teal': [0.45, 0.5, 0.85],
  parasol: [0.6, 0.6, 2.6],
  'flower-box': [1.1, 0.35, 0.75],
  'street-lamp': [0.9, 0.4, 3.6],
  bicycle: [1.7, 0.5, 1],

  podium: [2.4, 1.6, 0.3],
  speaker: [0.46, 0.42, 1.15],
  microphone: [0.3, 0.3, 1.6],
  'high-table': [0.7, 0.7, 1.06],
  'bar-stool': [0.42, 0.42, 0.8],
};

/** Which way a thing looks over square tiles: towards the viewer, to the right, away, to the left. */
export const SIDES = ['front', 'right', 'back', 'left'] as const;
export type Side = (typeof SIDES)[number];
/** Pixels of a metre in the pictures of these sides. */
export const SIDE_METRE = 96;

/** Whole numbers count the sides, angles name the corner before them. */
export function sideOf(orientation: Orientation | null | undefined): Side {
  if (typeof orientation !== 'number') return 'front';
  if (Number.isInteger(orientation)) return SIDES[((orientation % 4) + 4) % 4]!;
  const isAway = Math.cos(orientation) < 0;
  return Math.sin(orientation) >= 0 ? (isAway ? 'left' : 'front') : isAway ? 'back' : 'right';
}
