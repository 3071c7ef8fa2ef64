import type { Text, TextStyle } from '../../core';
import { LARGEST, type Atlas, type Region } from './atlas';
import { DEFAULT_FONT, layoutText, type Layout } from './text-layout';

/** A drawn text: where its picture lies in the text's box, in scene units. */
export interface TextImage {
  readonly region: Region;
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
/** Texts remembered for one style before those no longer shown are forgotten. */
const MANY = 1000;

/** Draws texts into the atlas, each again only when it changes. Those that look alike share one drawing. */
export class TextImages {
  private readonly images = new WeakMap<Text, { image: TextImage; version: number }>();
  private readonly styles = new WeakMap<TextStyle, Map<string, TextImage>>();
  private readonly ruler = document.createElement('canvas').getContext('2d')!;

  constructor(private readonly atlas: Atlas) {}

  get(text: Text): TextImage {
    const known = this.images.get(text);
    if (known && !known.image.region.lost && known.version === text.version && sameBox(known.image, text)) {
      return known.image;
    }
    const image = this.find(text);
    this.images.set(text, { image, version: text.version });
    return image;
  }

  private find(text: Text): TextImage {
    let alike = this.styles.get(text.style);
    if (!alike) this.styles.set(text.style, (alike = new Map()));
    const key = `${text.width} ${text.height} ${text.text}`;
    const known = alike.get(key);
    if (known && !known.region.lost) return known;
    if (alike.size > MANY) alike.clear();
    const image = this.draw(text);
    alike.set(key, image);
    return image;
  }

  private draw(text: Text): TextImage {
    const { style } = text;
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
    );
    const { width: boxWidth, height: boxHeight } = layout;
    return { region, askedWidth: text.width, askedHeight: text.height, boxWidth, boxHeight, ...area };
  }
}

/**
 * A text as a picture of its own, for what hangs in the world without facing whoever looks.
 *
 * @returns The picture, and how large it is in scene units.
 */
export function textPicture(text: Text): { picture: HTMLCanvasElement; width: number; height: number } {
  const picture = document.createElement('canvas');
  const context = picture.getContext('2d')!;
  const { style } = text;
  context.font = style.font ?? DEFAULT_FONT;
  const layout = layoutText(text.text, style, text, (part) => context.measureText(part).width);
  const { width, height } = layout;
  const sharpness = Math.min(SHARPNESS, LARGEST / width, LARGEST / height);
  picture.width = Math.max(1, Math.ceil(width * sharpness));
  picture.height = Math.max(1, Math.ceil(height * sharpness));
  context.scale(sharpness, sharpness);
  drawText(context, layout, style);
  return { picture, width, height };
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
