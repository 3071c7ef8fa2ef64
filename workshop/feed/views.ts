/** One look into a 360-degree picture: `across` from its left edge (0) to its right one (1), angles in degrees. */
export interface View {
  name: string;
  /** Below `assets/public/rooms`, without its size. */
  panorama: string;
  across: number;
  up?: number;
  /** How much is seen from left to right. */
  width: number;
}

/** What stands on the cards of the feed's first places. */
export const views: readonly View[] = [
  { name: 'fountain', panorama: 'plaza/fountain', across: 0.25, up: 3, width: 58 },
  { name: 'houses', panorama: 'plaza/fountain', across: 0.7, up: 10, width: 80 },
  { name: 'trees', panorama: 'plaza/fountain', across: 0.47, up: 7, width: 62 },
  { name: 'aurora', panorama: 'plaza/terrace', across: 0.24, up: 9, width: 82 },
  { name: 'sunshades', panorama: 'plaza/terrace', across: 0.55, up: 2, width: 70 },
  { name: 'shade', panorama: 'plaza/terrace', across: 0.88, up: 5, width: 88 },
  { name: 'counter', panorama: 'plaza/cafe', across: 0.25, up: 0, width: 84 },
  { name: 'shelf', panorama: 'plaza/cafe', across: 0.48, up: 3, width: 56 },
  { name: 'morning', panorama: 'plaza/cafe', across: 0.76, up: 2, width: 88 },
  { name: 'stage', panorama: 'lounge/stage', across: 0.04, up: 4, width: 92 },
  { name: 'hall', panorama: 'lounge/stage', across: 0.78, up: 4, width: 84 },
  { name: 'circle', panorama: 'lounge/middle', across: 0.33, up: 3, width: 84 },
  { name: 'horizonte', panorama: 'lounge/middle', across: 0.74, up: 4, width: 78 },
  { name: 'sofas', panorama: 'lounge/middle', across: 0.97, up: -2, width: 78 },
  { name: 'benches', panorama: 'workshop/benches', across: 0.26, up: 5, width: 92 },
  { name: 'windows', panorama: 'workshop/benches', across: 0.84, up: 3, width: 92 },
  { name: 'shop', panorama: 'workshop/shop', across: 0.47, up: 6, width: 84 },
  { name: 'noon', panorama: 'workshop/shop', across: 0.2, up: 6, width: 80 },
];
