/** One cell of the sheet: the clip and the second at which it is held, and where the figure looks. */
export interface SheetPose {
  readonly clip: 'stop' | 'sit' | 'walk';
  readonly time: number;
  readonly yaw: number;
  readonly cell: number;
}

const SOUTH = 0;
const EAST = Math.PI / 2;
const NORTH = Math.PI;

/** Group by group, as their progress is told. Every other cell repeats the first one. */
export const SHEET_POSES: readonly SheetPose[] = [
  ...[1, 5, 10, 20, 5, 10].map((time, cell) => ({ clip: 'stop', time, yaw: SOUTH, cell }) as const),
  { clip: 'sit', time: 0, yaw: SOUTH, cell: 6 },
  { clip: 'sit', time: 0, yaw: NORTH, cell: 7 },
  ...[0, 0.12, 0.18, 0.36, 0.48, 0.54, 0.78, 0.96].map(
    (time, i) => ({ clip: 'walk', time, yaw: EAST, cell: 48 + i }) as const,
  ),
];
export const facesAway = ({ yaw }: SheetPose) => yaw === NORTH;
