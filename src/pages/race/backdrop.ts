import { hillSpeed, skySpeed, treeSpeed, type Race } from './race';
import { Render } from './render';
import { BACKGROUND, type Box, type Sheet } from './sheets';

interface Layer {
  readonly box: Box;
  readonly speed: number;
  readonly offset: (race: Race) => number;
}

/** From far to near. */
const layers: readonly Layer[] = [
  { box: BACKGROUND.SKY, speed: skySpeed, offset: ({ skyOffset }) => skyOffset },
  { box: BACKGROUND.HILLS, speed: hillSpeed, offset: ({ hillOffset }) => hillOffset },
  { box: BACKGROUND.TREES, speed: treeSpeed, offset: ({ treeOffset }) => treeOffset },
];

/**
 * What lies behind the road. Most of a frame would go into stretching it, so each layer is kept in the size in which it
 * is seen, and only what shows over the land is drawn.
 */
export class Backdrop {
  private stretched: readonly HTMLCanvasElement[] = [];
  private box: Box = { x: 0, y: 0, w: 0, h: 0 };
  private topLine: Box = this.box;

  constructor(
    private readonly race: Race,
    private readonly sheet: Sheet,
  ) {}

  /** Down to the line where the land begins. */
  draw(ctx: CanvasRenderingContext2D, playerY: number, horizon: number): void {
    const { width, height, resolution } = this.race.settings;
    if (this.box.w !== 2 * width || this.box.h !== height) this.stretch(width, height);
    ctx.save();
    ctx.beginPath();
    ctx.rect(0, 0, width, horizon);
    ctx.clip();
    // On high ground the sky lies lower: its topmost line goes on above it.
    const [sky] = layers;
    const gap = Math.round(resolution * sky!.speed * playerY);
    if (gap > 0)
      Render.background(ctx, this.stretched[0]!, width, gap, this.topLine, sky!.offset(this.race), 0);
    for (const [i, { speed, offset }] of layers.entries()) {
      const shift = Math.round(resolution * speed * playerY);
      Render.background(ctx, this.stretched[i]!, width, height, this.box, offset(this.race), shift);
    }
    ctx.restore();
  }

  /** Half of a layer fills the canvas. */
  private stretch(width: number, height: number): void {
    this.box = { x: 0, y: 0, w: 2 * width, h: height };
    this.topLine = { ...this.box, h: 1 };
    const { image, density } = this.sheet;
    this.stretched = layers.map(({ box }) => {
      const canvas = document.createElement('canvas');
      Object.assign(canvas, { width: 2 * width, height });
      const [x, y, w, h] = [box.x, box.y, box.w, box.h].map((value) => value * density) as [
        number,
        number,
        number,
        number,
      ];
      canvas.getContext('2d')!.drawImage(image, x, y, w, h, 0, 0, 2 * width, height);
      return canvas;
    });
  }
}
