import sharp from 'sharp';
import { Color } from 'three';

export type Rgb = readonly [red: number, green: number, blue: number];

/** A tile picture as it goes into the model file, with its mean colour (linear) for the light it throws back. */
export interface Tile {
  image: Uint8Array;
  mean: Rgb;
}

export const rgb = (hex: string): Rgb => {
  const value = Number.parseInt(hex.slice(1), 16);
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255];
};

export const mix = (a: Rgb, b: Rgb, share: number): Rgb => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

export const dim = (color: Rgb, factor: number): Rgb => [
  color[0] * factor,
  color[1] * factor,
  color[2] * factor,
];

/** Asks `paint` for the colour of every pixel; u runs right and v up, both from 0 to 1. */
export async function painted(
  width: number,
  height: number,
  paint: (u: number, v: number) => Rgb,
  quality = 78,
): Promise<Tile> {
  const pixels = Buffer.alloc(width * height * 3);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const color = paint((x + 0.5) / width, 1 - (y + 0.5) / height);
      for (let k = 0; k < 3; k++)
        pixels[(y * width + x) * 3 + k] = Math.max(0, Math.min(255, Math.round(color[k] as number)));
    }
  }
  const image = await sharp(pixels, { raw: { width, height, channels: 3 } })
    .webp({ quality, effort: 6 })
    .toBuffer();
  return { image, mean: meanOf(pixels, 3) };
}

/** Draws a picture from vector markup; its clear parts stay clear. */
export async function drawn(markup: string, quality = 82): Promise<Tile> {
  const picture = sharp(Buffer.from(markup)).ensureAlpha();
  const pixels = await picture.clone().raw().toBuffer();
  return {
    image: await picture.webp({ quality, effort: 6, alphaQuality: 90 }).toBuffer(),
    mean: meanOf(pixels, 4),
  };
}

function meanOf(pixels: Buffer, channels: number): Rgb {
  const sum = [0, 0, 0];
  let weight = 0;
  const color = new Color();
  for (let i = 0; i < pixels.length; i += channels * 7) {
    const solid = channels === 4 ? (pixels[i + 3] as number) / 255 : 1;
    color.setRGB(
      (pixels[i] as number) / 255,
      (pixels[i + 1] as number) / 255,
      (pixels[i + 2] as number) / 255,
      'srgb',
    );
    color.toArray().forEach((value, k) => (sum[k] = (sum[k] as number) + value * solid));
    weight += solid;
  }
  return [0, 1, 2].map((k) => (sum[k] as number) / Math.max(weight, 1)) as unknown as Rgb;
}
