import { CanvasTexture, LinearFilter, SRGBColorSpace, Texture } from 'three';
import { untilLoaded } from '../../backend/server-back';

/** Fetches a 360-degree picture. It is unpacked beside the page's own work, so that looking about stays smooth. */
export async function loadPanorama(url: string): Promise<Texture> {
  const load = /dds/i.test(url.slice(1)) ? loadCompressed : loadPicture;
  const texture = await untilLoaded(() => load(url));
  texture.colorSpace = SRGBColorSpace;
  return texture;
}

async function loadPicture(url: string): Promise<Texture> {
  const answer = await fetch(url);
  if (!answer.ok) throw new Error(`${url} answered ${answer.status}.`);
  const picture = await createImageBitmap(await answer.blob(), { imageOrientation: 'flipY' });
  const texture = new Texture(picture);
  texture.flipY = false;
  // Seen from inside it is never small: smaller copies would only blur its poles and its seam.
  texture.generateMipmaps = false;
  texture.minFilter = LinearFilter;
  texture.needsUpdate = true;
  texture.addEventListener('dispose', () => picture.close());
  return texture;
}

async function loadCompressed(url: string): Promise<Texture> {
  const { DDSLoader } = await import('three/examples/jsm/loaders/DDSLoader.js');
  return new DDSLoader().loadAsync(url);
}

/** Sky, horizon and ground, for where there is neither picture nor film. */
export function plainWorld(): Texture {
  const canvas = Object.assign(document.createElement('canvas'), { width: 2, height: 256 });
  const context = canvas.getContext('2d')!;
  const colours = context.createLinearGradient(0, 0, 0, canvas.height);
  const stops = [
    [0, '#5b9bd0'],
    [0.48, '#dcebf2'],
    [0.51, '#e3d6bf'],
    [1, '#b79f7c'],
  ] as const;
  for (const [at, colour] of stops) colours.addColorStop(at, colour);
  context.fillStyle = colours;
  context.fillRect(0, 0, canvas.width, canvas.height);
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  return texture;
}
