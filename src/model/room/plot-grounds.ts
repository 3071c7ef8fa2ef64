import type { RoomRecord } from './record';
import type { GridRectangle } from './grids';
import { viewOf } from './view';

/** In tiles, which are metres: what a plot's picture shows, and the house on it. */
export const PLOT = { x: -2.5, y: -5, width: 18, height: 17.5 } as const;
export const HOUSE = { x: 2, y: 0, width: 9, height: 5 } as const;

/** So many grounds there are. Neighbours have those that follow each other. */
const GROUNDS = 10;
const ADDRESS = /^\/assets\/plots\/grounds\/(open-)?\w+\.webp$/;

const placeOf = (room: string): number => (Number.parseInt(room.slice(-6), 10) || 0) % GROUNDS;

/** What stands for the plot wherever it is offered: a look at its house. */
export const plotPicture = (room: string): string => `/assets/plots/${placeOf(room)}.webp`;

/** A picture of the platform's own, drawn in a plot's measure. */
export const isGround = (address: unknown): boolean => ADDRESS.test(String(address));

/** A small look at what such a picture shows; any other picture is shown as it is. */
export const groundLook = (address: string | undefined): string | undefined =>
  address && isGround(address) ? address.replace('/grounds/', '/') : address;

/** The house and garden that a plot has while nobody has laid anything else there. */
export function givenGround(room: Partial<RoomRecord>): string | undefined {
  const { id, nft, nonisometric, background2d, background, textures, tileMap, photoBackground } = room;
  const isUntouched =
    !background2d?.length && !background?.length && !textures?.background && !tileMap && !photoBackground;
  const isPlot = nft && nonisometric && viewOf(room) === 'flat';
  return isPlot && isUntouched ? `/assets/plots/grounds/${placeOf(String(id))}.webp` : undefined;
}

/** Three tiles wide, as the gate and the path between them. */
const DOOR = { from: HOUSE.x + 3, to: HOUSE.x + 6 };
const FENCE = { left: -1, right: 13, line: 9 };
const [RIGHT, FRONT] = [HOUSE.x + HOUSE.width, HOUSE.y + HOUSE.height];

const area = (x: number, y: number, x1: number, y1: number): GridRectangle => ({
  x,
  y,
  w: x1 - x,
  h: y1 - y,
  v: 1,
});

/** What one doesn't walk through on such a ground: the fence, and the trees behind it. */
const FENCED: readonly GridRectangle[] = [
  area(-60, -4, 73, HOUSE.y),
  area(FENCE.left, HOUSE.y, FENCE.left + 1, FENCE.line + 1),
  area(FENCE.right, HOUSE.y, FENCE.right + 1, FENCE.line + 1),
  area(FENCE.left, FENCE.line, DOOR.from, FENCE.line + 1),
  area(DOOR.to, FENCE.line, FENCE.right, FENCE.line + 1),
];
/** And the walls of the house. */
const BUILT: readonly GridRectangle[] = [
  ...FENCED,
  area(HOUSE.x - 1, HOUSE.y, HOUSE.x, FRONT + 1),
  area(RIGHT, HOUSE.y, RIGHT + 1, FRONT + 1),
  area(HOUSE.x, FRONT, DOOR.from, FRONT + 1),
  area(DOOR.to, FRONT, RIGHT, FRONT + 1),
];

/** What blocks the way in a room because its ground shows it. */
export function groundWalls(room: Partial<RoomRecord>): GridRectangle[] {
  const given = givenGround(room);
  const { background2d, nonisometric } = room;
  const laid = nonisometric && Array.isArray(background2d) ? background2d : [];
  const ground = given ? { bg: given, x: 0, y: 0 } : laid.find((picture) => isGround(picture?.bg));
  if (!ground) return [];
  const [x, y] = [ground.x, ground.y].map((tiles) => Math.round(Number(tiles) || 0)) as [number, number];
  const walls = ADDRESS.exec(ground.bg)![1] ? FENCED : BUILT;
  return walls.map((wall) => ({ ...wall, x: wall.x + x, y: wall.y + y }));
}
