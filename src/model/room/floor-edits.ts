import { within } from './picture-edits';
import { givenGround, isGround } from './plot-grounds';
import type { RoomRecord } from './record';
import type { Background2D, RoomSpace } from './spaces';

/** Tiles from a room's corner: nobody walks further. */
const REACH = 2000;
const tile = (value: unknown) => Math.round(within(value, -REACH, REACH, 0));

type Box = Pick<RoomSpace, 'x0' | 'y0' | 'x1' | 'y1'>;

/** Corners in whole tiles, the first before the second, whichever way they were dragged. */
export function boxOf({ x0, y0, x1, y1 }: Box): Box {
  const [left, right] = [tile(x0), tile(x1)].sort((a, b) => a - b) as [number, number];
  const [top, bottom] = [tile(y0), tile(y1)].sort((a, b) => a - b) as [number, number];
  return { x0: left, y0: top, x1: right, y1: bottom };
}

/** A new area; in the beginning its people see only each other. */
export function withArea({ spaces = [] }: RoomRecord, box: Box): RoomSpace[] {
  const taken = spaces.map(({ idx, id }, place) => Number(idx ?? id ?? place));
  // 0 is the floor around them.
  const idx = Math.max(0, ...taken.filter(Number.isFinite)) + 1;
  return [...spaces, { ...boxOf(box), idx, spa: [idx] }];
}

/**
 * The flat pictures of a room in the list that it keeps them in. A room with a single one gets a list that holds it, and so
 * does a plot with the ground that it was given.
 */
export function flatPictures(room: RoomRecord): Pick<RoomRecord, 'background2d' | 'background'> {
  const { background2d, background, textures } = room;
  if (background2d?.length) return { background2d };
  if (background?.length) return { background };
  const single = textures?.background || givenGround(room);
  return { background2d: single ? [{ bg: single, x: 0, y: 0 }] : [] };
}

/** Puts one of a room's flat pictures elsewhere, so many tiles off the corner. */
export function movePicture(room: RoomRecord, place: number, to: { x: number; y: number }) {
  const lists = flatPictures(room);
  const at = {
    x: Math.round(within(to.x, -REACH, REACH, 0) * 100) / 100,
    y: Math.round(within(to.y, -REACH, REACH, 0) * 100) / 100,
  };
  return editPictures(lists, place, (picture) => ({ ...picture, ...at }));
}

export function removePicture(room: RoomRecord, place: number) {
  return editPictures(flatPictures(room), place, () => undefined);
}

type Lists = ReturnType<typeof flatPictures>;

function editPictures(
  lists: Lists,
  place: number,
  edit: <T extends object>(picture: T) => T | undefined,
): Lists | undefined {
  const entries = Object.entries(lists)[0] as [keyof Lists, object[]] | undefined;
  if (!entries?.[1][place]) return undefined;
  const [name, list] = entries;
  const edited = edit(list[place]!);
  return { [name]: edited ? list.with(place, edited) : list.toSpliced(place, 1) };
}

/** A new flat picture, at the end of the room's list. It takes the place of a whole ground. */
export function withFlatPicture(room: RoomRecord, url: string): Lists {
  const { background2d, background } = flatPictures(room);
  if (background) return { background: [...background, { img: url, x: 0, y: 0 }] };
  const added: Background2D = { bg: url, x: 0, y: 0 };
  return { background2d: [...(background2d ?? []).filter(({ bg }) => !isGround(bg)), added] };
}
