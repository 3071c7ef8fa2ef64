import sharp, { type OverlayOptions } from 'sharp';
import { drawn, svg } from '../kit/draw';
import { emojiDrawing, save } from '../kit/files';

export interface Film {
  width: number;
  height: number;
  frames: number;
  /** Milliseconds that each picture stays. */
  delay: number;
  /** The drawing at a moment from 0 to 1. What comes after the end is the beginning. */
  draw(moment: number): string;
  /** Ready pictures between the ground and the drawing. */
  lay?(moment: number): Promise<OverlayOptions[]>;
  ground?: string;
}

/** Writes a drawn film that runs for ever; the file's ending decides on its form. */
export async function shoot(file: string, film: Film): Promise<void> {
  const { width, height, frames, delay } = film;
  const pictures = await Promise.all(
    Array.from({ length: frames }, async (_, i) => {
      const moment = i / frames;
      const layers = [
        ...((await film.lay?.(moment)) ?? []),
        { input: svg(width, height, film.draw(moment)) },
      ];
      return drawn(width, height, film.ground ?? '')
        .composite(layers)
        .png()
        .toBuffer();
    }),
  );
  const strip = sharp(pictures, { join: { animated: true } });
  const times = { delay: Array.from({ length: frames }, () => delay), loop: 0 };
  const bytes = file.endsWith('.webp')
    ? strip.webp({ ...times, quality: 80, effort: 6, minSize: true })
    : strip.gif({ ...times, effort: 10, colours: 96, dither: 0, interFrameMaxError: 4 });
  await save(file, await bytes.toBuffer());
}

/** A ready drawing with its middle at a point, turned by some degrees. */
export const place = async (letters: string, size: number, x: number, y: number, turn = 0) => {
  let picture = sharp(emojiDrawing(letters)).resize(size);
  if (turn) picture = sharp(await picture.png().toBuffer()).rotate(turn, { background: '#0000' });
  const { data, info } = await picture.png().toBuffer({ resolveWithObject: true });
  return { input: data, left: Math.round(x - info.width / 2), top: Math.round(y - info.height / 2) };
};
