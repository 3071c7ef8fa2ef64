import type { Text, TextStyle } from '../../core';
import { LARGEST, type Atlas, type Region } from './atlas';
import { DEFAULT_FONT, layoutText, type Layout } from './text-layout';

/** A drawn text: where its picture lies in the text's box, in scene units. */
export interface TextImage {
  readonly region: Region;
  readonly version: number;
  /** The size that was asked for, and the one that came of it. */
  readonly askedWidth: number;
  readonly askedHeight: number;
  readonly boxWidth: number;
  readonly boxHeight: number;
  readonly width: number;
  readonly height: number;
  readonly x: number;
  readonly y: number;
}

/** Pixels drawn for one of the text's own, so that it stays sharp when seen from near. */
const SHARPNESS = 2;

/** Draws texts into the atlas, each again only when it changes. */
export class TextImages {
  private readonly images = new WeakMap<Text, TextImage>();
  private readonly ruler = document.createElement('canvas').getContext('2d')!;

  constructor(private readonly atlas: Atlas) {}

  get(text: Text): TextImage {
    const image = this.images.get(text);
    if (image && !image.region.lost && image.version === text.version && sameBox(image, text)) return image;
    const drawn = this.draw(text, image?.region);
    this.images.set(text, drawn);
    return drawn;
  }

  private draw(text: Text, last?: Region): TextImage {
    const { style, version } = text;
    const { ruler } = this;
    ruler.font = style.font ?? DEFAULT_FONT;
    const layout = layoutText(text.text, style, text, (part) => ruler.measureText(part).width);
    const area = inkArea(layout, style);
    const sharpness = Math.min(SHARPNESS, LARGEST / area.width, LARGEST / area.height);
    const region = this.atlas.draw(
      Math.max(1, area.width * sharpness),
      Math.max(1, area.height * sharpness),
      (context) => {
        context.scale(sharpness, sharpness);
        context.translate(-area.x, -area.y);
        drawText(context, layout, style);
      },
      last,
    );
    const { width: boxWidth, height: boxHeight } = layout;
    return {
      region,
      version,
      askedWidth: text.width,
      askedHeight: text.height,
      boxWidth,
      boxHeight,
      ...area,
    };
  }
}

const sameBox = (image: TextImage, text: Text) =>
  image.askedWidth === text.width && image.askedHeight === text.height;

/** Only what there is to see takes room: the box with its background, or the lines. */
function inkArea({ lines, width, height, lineHeight }: Layout, style: TextStyle) {
  if (style.backgroundColour) return { x: 0, y: 0, width, height };
  const edge = (style.strokeWidth ?? 0) + 2;
  let left = Math.min(...lines.map(({ x }) => x)) - edge;
  let right = Math.max(...lines.map((line) => line.x + line.width)) + edge;
  let top = lines[0]!.y - lineHeight / 2 - edge;
  let bottom = lines[lines.length - 1]!.y + lineHeight / 2 + edge;
  if (!style.overflow) {
    left = Math.min(Math.max(left, 0), width);
    right = Math.max(Math.min(right, width), left);
    top = Math.min(Math.max(top, 0), height);
    bottom = Math.max(Math.min(bottom, height), top);
  }
  return { x: left, y: top, width: right - left, height: bottom - top };
}

function drawText(
  context: CanvasRenderingContext2D,
  { lines, width, height }: Layout,
  style: TextStyle,
): void {
  if (style.backgroundColour) {
    context.fillStyle = style.backgroundColour;
    context.beginPath();
    context.roundRect(0, 0, width, height, style.radius ?? 0);
    context.fill();
  }
  if (!style.overflow) {
    context.beginPath();
    context.rect(0, 0, width, height);
    context.clip();
  }
  context.font = style.font ?? DEFAULT_FONT;
  context.textBaseline = 'middle';
  context.lineJoin = 'round';
  context.fillStyle = style.colour ?? '#FFFFFF';
  for (const { text, x, y } of lines) {
    if (style.strokeWidth) {
      context.strokeStyle = style.strokeColour ?? '#000000';
      // Half of the line lies under the letters.
      context.lineWidth = style.strokeWidth * 2;
      context.strokeText(text, x, y);
    }
    context.fillText(text, x, y);
  }
}
