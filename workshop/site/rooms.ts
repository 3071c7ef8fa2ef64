import type { Picture } from './page';

/** Of rooms that have no walls of their own: how they look once one is in them. Named by their files. */
export const roomPictures: Picture[] = [
  {
    name: 'items/dome',
    place: 'market',
    from: [0, 0.9, 1.75],
    to: [0, -9, 2.1],
    angle: 66,
    width: 960,
    height: 540,
    figures: [],
    things: [{ model: 'dome-seats', at: [0, 0, 0] }],
  },
  {
    name: 'markers/table',
    place: 'plaza',
    from: [5.1, 14.2, 1.2],
    to: [5.3, 12.9, 0.92],
    angle: 42,
    width: 960,
    height: 720,
    figures: [],
    things: [
      { model: 'side-table', at: [5.3, 13, 0] },
      { model: 'duck', at: [5.13, 12.98, 0.75], yaw: 2.6, size: 0.9 },
      { model: 'cup', at: [5.5, 13.03, 0.75], yaw: 0.6, size: 1.5 },
    ],
    sheets: [
      { picture: '/assets/markers/pato.svg', at: [5.13, 12.98, 0.747], yaw: 3.3, side: 0.3 },
      { picture: '/assets/markers/cafe.svg', at: [5.5, 13.03, 0.748], yaw: 2.95, side: 0.3 },
    ],
  },
];
