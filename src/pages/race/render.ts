/*
 * Paints the parts of a frame from numbers that are already projected, and keeps no state between
 * calls. A road segment is built from polygons with fog over them; the player's car is a sprite
 * with a picture chosen by steering and slope. Sprites come from cut-out copies, picked by the
 * size at which they appear. Later calls cover earlier ones, so the caller decides what stands in
 * front.
 */
import type { Pieces } from './pieces';
import { FOG, SPRITES, type Box, type ColourSet } from './sheets';

type Canvas = CanvasRenderingContext2D;

const BOUNCE = 1.5;

/** What a frame is made of. */
export const Render = {
  polygon(
    ctx: Canvas,
    x1: number,
    y1: number,
    x2: number,
    y2: number,
    x3: number,
    y3: number,
    x4: number,
    y4: number,
    color: string,
  ): void {
    // The corners go round the shape in order; with two of them swapped its sides would cross.
    ctx.fillStyle = color;
    ctx.beginPath();
    ctx.moveTo(x1, y1);
    ctx.lineTo(x2, y2);
    ctx.lineTo(x3, y3);
    ctx.lineTo(x4, y4);
    ctx.closePath();
    ctx.fill();
  },

  /** A strip of road between its near edge (1) and its far one (2), with the grass beside it. */
  segment(
    ctx: Canvas,
    width: number,
    lanes: number,
    x1: number,
    y1: number,
    w1: number,
    x2: number,
    y2: number,
    w2: number,
    fog: number,
    color: ColourSet,
  ): void {
    const r1 = Render.rumbleWidth(w1, lanes);
    const r2 = Render.rumbleWidth(w2, lanes);
    ctx.fillStyle = color.grass;
    // Needs y1 below y2 on the canvas. The grass fills the whole width, so it has to come before
    // rumble and road, and the fog after all of them.
    ctx.fillRect(0, y2, width, y1 - y2);
    Render.polygon(ctx, x1 - w1 - r1, y1, x1 - w1, y1, x2 - w2, y2, x2 - w2 - r2, y2, color.rumble);
    Render.polygon(ctx, x1 + w1 + r1, y1, x1 + w1, y1, x2 + w2, y2, x2 + w2 + r2, y2, color.rumble);
    Render.polygon(ctx, x1 - w1, y1, x1 + w1, y1, x2 + w2, y2, x2 - w2, y2, color.road);
    Render.fog(ctx, 0, y2, width, y1 - y2, fog);
  },

  /** Half of the layer is in sight. Where it ends it begins again, with one pixel over the seam. */
  background(
    ctx: Canvas,
    image: CanvasImageSource,
    width: number,
    height: number,
    layer: Box,
    rotation: number,
    offset: number,
  ): void {
    const imageW = layer.w / 2;
    const sourceX = layer.x + Math.floor(layer.w * rotation);
    // What is left of the layer from sourceX on. With a layer 1280 wide and a rotation of 0.75,
    // 320 of the 640 pixels in sight are left: they fill half of the canvas, and the start of the
    // layer fills the rest. Up to a rotation of 0.5 one piece is enough.
    const sourceW = Math.min(imageW, layer.x + layer.w - sourceX);
    const destW = Math.floor(width * (sourceW / imageW));
    ctx.drawImage(image, sourceX, layer.y, sourceW, layer.h, 0, offset, destW, height);
    if (sourceW === imageW) return;
    const [restW, rest] = [imageW - sourceW, width - destW];
    ctx.drawImage(image, layer.x, layer.y, restW, layer.h, destW - 1, offset, rest, height);
  },

  /** Stands at a point of the road, as large as it is far. What lies below `clipY`, a hill hides. */
  sprite(
    ctx: Canvas,
    width: number,
    _height: number,
    _resolution: number,
    roadWidth: number,
    sheet: Pieces,
    rect: Box,
    scale: number,
    destX: number,
    destY: number,
    offsetX = 0,
    offsetY = 0,
    clipY?: number,
  ): void {
    // Canvas pixels to each pixel of the rectangle; Pieces chooses its copy by the same number.
    const size = ((scale * width) / 2) * (SPRITES.SCALE * roadWidth);
    const destW = rect.w * size;
    const destH = rect.h * size;
    const x = destX + destW * offsetX;
    const y = destY + destH * offsetY;
    const clipH = clipY === undefined ? 0 : Math.max(0, y + destH - clipY);
    // Also leaves when the scale is 0 or negative, before the division by destH and before a copy
    // is cut for nothing.
    if (clipH >= destH) return;
    // The source is cut in the same proportion as the target. If 30 of 100 canvas pixels are
    // hidden, a rectangle 170 high shows its upper 119, drawn 70 high.
    const shown = rect.h - (rect.h * clipH) / destH;
    const { image, density } = sheet.of(rect, size);
    ctx.drawImage(image, 0, 0, rect.w * density, shown * density, x, y, destW, destH - clipH);
  },

  player(
    ctx: Canvas,
    width: number,
    height: number,
    resolution: number,
    roadWidth: number,
    sheet: Pieces,
    speedPercent: number,
    scale: number,
    destX: number,
    destY: number,
    steer: number,
    updown: number,
  ): void {
    // Up to 1.5 pixels up or down at top speed on a canvas 480 high, 2.4 on one 768 high, and none
    // at rest.
    const bounce = BOUNCE * Math.random() * speedPercent * resolution * (Math.random() < 0.5 ? -1 : 1);
    const rect = playerSprite(steer, updown > 0);
    const y = destY + bounce;
    // No clip line is given, so hills never cut the player's car.
    Render.sprite(ctx, width, height, resolution, roadWidth, sheet, rect, scale, destX, y, -0.5, -1);
  },

  fog(ctx: Canvas, x: number, y: number, width: number, height: number, fog: number): void {
    if (fog >= 1) return;
    ctx.globalAlpha = 1 - fog;
    ctx.fillStyle = FOG;
    ctx.fillRect(x, y, width, height);
    // Put back, or whatever is drawn next would be transparent too.
    ctx.globalAlpha = 1;
  },

  rumbleWidth: (projectedRoadWidth: number, lanes: number): number =>
    projectedRoadWidth / Math.max(6, 2 * lanes),
};

/**
 * Only the sign of steer counts. Level and falling road share the same pictures.
 */
function playerSprite(steer: number, uphill: boolean): Box {
  if (steer < 0) return uphill ? SPRITES.PLAYER_UPHILL_LEFT : SPRITES.PLAYER_LEFT;
  if (steer > 0) return uphill ? SPRITES.PLAYER_UPHILL_RIGHT : SPRITES.PLAYER_RIGHT;
  return uphill ? SPRITES.PLAYER_UPHILL_STRAIGHT : SPRITES.PLAYER_STRAIGHT;
}
