/** A rectangle of a sheet, in its pixels. */
export interface Box {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

/** A picture as it was loaded. */
export interface Sheet {
  readonly image: CanvasImageSource;
  /** Pixels to each one of the rectangles below: a name that ends in `@3x` has three. */
  readonly density: number;
}

export const sheetOf = (image: HTMLImageElement): Sheet => ({
  image,
  density: Number(/@(\d)x\.\w+$/.exec(image.src)?.[1] ?? 1),
});

const box = (x: number, y: number, w: number, h: number): Box => ({ x, y, w, h });

export interface ColourSet {
  readonly road: string;
  readonly grass: string;
  readonly rumble: string;
}

export const COLORS = {
  LIGHT: { road: '#6B6B6B', grass: '#10AA10', rumble: '#555555' },
  DARK: { road: '#696969', grass: '#009A00', rumble: '#BBBBBB' },
  START: { road: 'purple', grass: 'white', rumble: 'white' },
  FINISH: { road: 'black', grass: 'black', rumble: 'black' },
} as const satisfies Record<string, ColourSet>;

export const FOG = '#005108';

/** The layers behind the road, on the sheet that a room names first. */
export const BACKGROUND = {
  HILLS: box(5, 5, 1280, 480),
  SKY: box(5, 495, 1280, 480),
  TREES: box(5, 985, 1280, 480),
} as const;

const things = {
  PODIUM: box(1205, 1, 282, 312),
  SIGNAL: box(530, 1160, 200, 300),
  BILLBOARD01: box(625, 375, 300, 170),
  BILLBOARD02: box(245, 1262, 215, 220),
  BILLBOARD03: box(5, 1262, 230, 220),
  BILLBOARD04: box(1205, 310, 268, 170),
  BILLBOARD05: box(5, 897, 298, 190),
  BILLBOARD06: box(488, 555, 298, 190),
  BILLBOARD07: box(313, 897, 298, 190),
  BILLBOARD08: box(230, 5, 385, 265),
  BILLBOARD09: box(150, 555, 328, 282),
  PNEUS: box(5, 1097, 240, 155),
  BANDEIRAS: box(929, 897, 235, 118),
  TRUCK: box(1383, 550, 80, 36),
  CAR03: box(1383, 665, 80, 36),
  CAR02: box(1383, 772, 80, 36),
  CAR04: box(1383, 833, 80, 36),
  CAR01: box(1383, 906, 80, 36),
  PLAYER_UPHILL_LEFT: box(1383, 961, 80, 45),
  PLAYER_UPHILL_STRAIGHT: box(1295, 1018, 80, 45),
  PLAYER_UPHILL_RIGHT: box(1385, 1018, 80, 45),
  PLAYER_LEFT: box(995, 480, 80, 41),
  PLAYER_STRAIGHT: box(1085, 480, 80, 41),
  PLAYER_RIGHT: box(995, 531, 80, 41),
} as const;

/** Cars and all that stands beside the road, on the sheet that a room names second. */
export const SPRITES = {
  ...things,
  /** Halves of the road's width in each pixel: the player's car takes 0.3 of them. */
  SCALE: 0.3 / things.PLAYER_STRAIGHT.w,
  BILLBOARDS: [
    things.BILLBOARD01,
    things.BILLBOARD02,
    things.BILLBOARD03,
    things.BILLBOARD04,
    things.BILLBOARD05,
    things.BILLBOARD06,
    things.BILLBOARD07,
    things.BILLBOARD08,
    things.BILLBOARD09,
  ],
  PLANTS: [things.PNEUS, things.BANDEIRAS],
  CARS: [things.CAR01, things.CAR02, things.CAR03, things.CAR04, things.CAR02, things.TRUCK],
} as const;

/** How wide a thing is, in halves of the road's width. */
export const widthOf = ({ w }: Box): number => w * SPRITES.SCALE;
