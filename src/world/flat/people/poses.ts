import type { Animation } from '../../../engine/core';

/** Sheets hold 8 by 8 poses, counted from 1 in reading order. */
export const SHEET = { columns: 8, rows: 8 } as const;

const POINTS = ['E', 'NE', 'N', 'NW', 'W', 'SW', 'S', 'SE'] as const;
const POSES_A_SECOND = 8;

const walk = [49, 50, 51, 52, 53, 54, 55, 56];
const run = [45, 46, 47, 48];
const stand = [1, 2, 4];
const times = (count: number, cells: readonly number[]) => Array.from({ length: count }, () => cells).flat();

/** Defines what a drawn body can do. Each pose goes on for ever. */
export function definePoses(animation: Animation): void {
  for (const point of POINTS) {
    animation.define(point, walk, 12);
    animation.define(`P${point}`, stand, point === 'SW' ? 6 : 1);
    animation.define(`r${point}`, run, POSES_A_SECOND);
  }
  for (const point of ['SW', 'SE']) animation.define(`sit${point}`, [7], POSES_A_SECOND);
  for (const point of ['NW', 'NE']) animation.define(`sit${point}`, [8], POSES_A_SECOND);
  animation.define('stop', stand, 1);
  animation.define('T', [21], 12);
  animation.define('hit', [...times(6, [8]), ...times(7, [9])], 1);
  animation.define('miss', [...times(6, [3]), ...times(6, [10])], 1);
  // Bent over it, with both hands: as one sits, but on one's feet.
  animation.define('work', [7], POSES_A_SECOND);
  animation.define('sleep', [44], 12);
  animation.define('dance', times(3, [9, 10, 11, 12, 13, 14, 15, 16]), 6);
}

/** Sheets show people from one side: towards the west they are mirrored. */
export const isMirrored = (pose: string): boolean => pose.includes('W') || pose === 'S';

/** People who sit have a pose for each corner of a tile; a seat that looks between two takes the one beside it. */
export function seatPose(orientation: string): string {
  const corner = { N: 'NE', E: 'SE', S: 'SE', W: 'SW' }[orientation] ?? orientation;
  return /^[NS][EW]$/.test(corner) ? `sit${corner}` : 'sitSE';
}
