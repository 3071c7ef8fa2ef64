import { CanvasTexture, SRGBColorSpace, type Texture } from 'three';

/** So few pixels that nothing but light and colour is left of the world. */
const COARSE = 20;
const FINE = 320;
const NIGHT = 'rgb(11 21 51 / 52%)';

/** The last picture as seen through frosted glass. To be called right after it was drawn: then it is gone. */
export function frostOf(picture: HTMLCanvasElement): Texture {
  const part = picture.height / picture.width;
  const coarse = scaled(picture, COARSE, Math.max(4, Math.round(COARSE * part)));
  const fine = scaled(coarse, FINE, Math.round(FINE * part));
  const context = fine.getContext('2d')!;
  context.fillStyle = NIGHT;
  context.fillRect(0, 0, fine.width, fine.height);
  const texture = new CanvasTexture(fine);
  texture.colorSpace = SRGBColorSpace;
  return texture;
}

/** Step by step, each half or twice the one before: at once most pixels would not count. */
function scaled(from: HTMLCanvasElement, width: number, height: number): HTMLCanvasElement {
  let at = from;
  while (at.width !== width) {
    const next = document.createElement('canvas');
    const near = (now: number, wanted: number) =>
      now > wanted ? Math.max(wanted, Math.ceil(now / 2)) : Math.min(wanted, now * 2);
    next.width = near(at.width, width);
    next.height = next.width === width ? height : near(at.height, height);
    const context = next.getContext('2d')!;
    context.imageSmoothingQuality = 'high';
    context.drawImage(at, 0, 0, next.width, next.height);
    at = next;
  }
  return at;
}
