/** What grows on a plot, with its column, line and width in tiles. */
type Grown = readonly [picture: string, column: number, line: number, width: number];

/** What a plot looks like before anybody has built on it. */
export interface Ground {
  /** Two colours that take turns from column to column. */
  stripes: readonly [string, string];
  path: string;
  /** All around, as far as one sees. */
  meadow: string;
  flowers: readonly string[];
  /** The middle of a round water, and how far it reaches each way. */
  pond?: readonly [column: number, line: number, width: number, height: number];
  grows: readonly Grown[];
}

const things = '/assets/tiles/things';
const furniture = '/assets/furniture';
const MANGO = `${things}/mango-tree.webp`;
const ORANGE = `${things}/orange-tree.webp`;
const PITANGA = `${things}/pitanga.webp`;
const LAVENDER = `${things}/lavender.webp`;
const STONES = `${things}/stones.webp`;
const PALM = `${things}/palm-tall.webp`;
const SUNFLOWER = `${things}/sunflower.webp`;

const GREENS = ['#8dbd68', '#82b25d'] as const;
const SAND = '#d8c39a';
const MEADOW = '#b5d39a';

/** Neighbours have plots that follow each other in this list. Each has a picture, drawn by `npm run assets plots`. */
export const grounds: readonly Ground[] = [
  {
    stripes: ['#b7a9d2', '#a9bd97'],
    path: '#dcd3c6',
    meadow: '#c3d6a6',
    flowers: ['#8a6fc2', '#d9c8f2'],
    grows: [
      [LAVENDER, 1.2, 1.6, 1.2],
      [LAVENDER, 2.6, 1.4, 1.2],
      [LAVENDER, 9.6, 1.5, 1.2],
      [LAVENDER, 10.8, 2.4, 1.2],
      [LAVENDER, 8.4, 2.6, 1.2],
    ],
  },
  {
    stripes: ['#b7cf6a', '#a9c45d'],
    path: '#cf8f6b',
    meadow: '#c7da92',
    flowers: ['#e5483a', '#f0653f'],
    grows: [
      [PITANGA, 1.2, 2, 1.7],
      [PITANGA, 10.8, 1.8, 1.7],
      [`${furniture}/bench.webp`, 8.8, 3.4, 1.8],
    ],
  },
  {
    ...{ stripes: GREENS, path: SAND, meadow: MEADOW, flowers: ['#fff7e6', '#ffd166'] },
    grows: [
      [MANGO, 1.2, 2.2, 3],
      [MANGO, 10, 2.6, 2.8],
      [`${things}/basket.webp`, 8.8, 3.6, 0.8],
    ],
  },
  {
    ...{ stripes: ['#cfc6b6', '#c3b9a8'], path: '#8f8a84', meadow: '#a9c78f', flowers: [] },
    grows: [
      [`${furniture}/street-lamp.webp`, 1.8, 2.6, 1.6],
      [`${furniture}/bench.webp`, 9.2, 2, 2],
      [`${furniture}/flower-box.webp`, 11, 3, 1.4],
    ],
  },
  {
    stripes: ['#9bc46a', '#8fb95f'],
    path: '#e8d3a2',
    meadow: '#bdd893',
    flowers: ['#ffffff', '#ff9f3f'],
    grows: [
      [ORANGE, 1.6, 2.4, 2.2],
      [ORANGE, 8.9, 1.9, 2],
      [ORANGE, 10.8, 3.4, 2.2],
    ],
  },
  {
    ...{ stripes: ['#d98f66', '#cf8259'], path: '#f0dfc4', meadow: '#9fc3c9', flowers: [] },
    grows: [
      [`${furniture}/parasol.webp`, 9.4, 2.8, 2.4],
      [`${furniture}/plant-tall.webp`, 1.8, 2, 1.3],
      [`${furniture}/plant-low.webp`, 2.4, 3, 0.8],
    ],
  },
  {
    stripes: ['#8a6546', '#7fae55'],
    path: '#c9a777',
    meadow: '#a8cc83',
    flowers: ['#f6d24a', '#e8f2c8'],
    grows: [
      [SUNFLOWER, 0.9, 1.8, 1.1],
      [SUNFLOWER, 2, 1.6, 1.1],
      [SUNFLOWER, 9.4, 1.6, 1.1],
      [SUNFLOWER, 10.4, 1.8, 1.1],
      [SUNFLOWER, 11.4, 1.6, 1.1],
    ],
  },
  {
    stripes: ['#9ccb84', '#93c37b'],
    path: '#efe0b4',
    meadow: '#b9dcae',
    flowers: ['#ffffff', '#f7a8c4'],
    pond: [10, 2.6, 2.4, 1.6],
    grows: [
      [`${things}/boat.webp`, 10, 3.1, 1.8],
      [PALM, 1.6, 2.8, 2.2],
    ],
  },
  {
    stripes: ['#abc98f', '#cfbf9c'],
    path: '#b5654f',
    meadow: '#b9d2a0',
    flowers: ['#c8353c', '#ffffff'],
    grows: [
      [PITANGA, 0.9, 1.6, 1.4],
      [PITANGA, 2.2, 1.4, 1.4],
      [PITANGA, 9.6, 1.5, 1.4],
      [PITANGA, 10.9, 1.7, 1.4],
    ],
  },
  {
    ...{ stripes: ['#ece6da', '#e2dbcd'], path: '#6f7f6a', meadow: '#a3b996', flowers: [] },
    grows: [
      [STONES, 1.7, 2.2, 1.9],
      [STONES, 10.6, 3, 1.6],
      [PALM, 9.6, 1.9, 1.8],
    ],
  },
];

const placeOf = (room: string): number => (Number.parseInt(room.slice(-6), 10) || 0) % grounds.length;

/** The same for everybody who comes to the room. */
export const groundOf = (room: string): Ground => grounds[placeOf(room)]!;

/** What stands for the plot wherever it is offered: a look at its ground. */
export const plotPicture = (room: string): string => `/assets/plots/${placeOf(room)}.webp`;
