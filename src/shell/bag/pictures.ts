/** Loaded pictures by address, or whatever else one calls them; shared by all screens. */
type Cache = Record<string, HTMLImageElement>;

/** What can be seen of a pixel. */
export const SEEN = 64;

const loading = new Map<string, Promise<HTMLImageElement>>();

/** Loads a picture once for the life of the page, so that a canvas with it can still be saved. */
export function pictureAt(address: string, cache: Cache): Promise<HTMLImageElement> {
  const before = cache[address] ? Promise.resolve(cache[address]) : loading.get(address);
  if (before) return before;
  const picture = new Image();
  picture.crossOrigin = 'anonymous';
  picture.src = address;
  const loaded = picture
    .decode()
    .then(() => (cache[address] = picture))
    .finally(() => loading.delete(address));
  loading.set(address, loaded);
  return loaded;
}

/** The picture with a colour laid over it, mixed in by the colour's alpha; what is transparent stays so. */
export function tinted(picture: HTMLImageElement, colour = ''): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.width = picture.naturalWidth;
  canvas.height = picture.naturalHeight;
  const context = canvas.getContext('2d')!;
  context.drawImage(picture, 0, 0);
  if (!colour) return canvas;
  context.globalCompositeOperation = 'source-atop';
  context.fillStyle = colour;
  context.fillRect(0, 0, canvas.width, canvas.height);
  return canvas;
}

/** How much of a picture's height is empty before anything is seen in it. */
export function blankAbove(picture: HTMLCanvasElement): number {
  const { width, height } = picture;
  const { data } = picture.getContext('2d')!.getImageData(0, 0, width, height);
  for (let at = 3; at < data.length; at += 4)
    if (data[at]! >= SEEN) return Math.floor(at / 4 / width) / height;
  return 0;
}

/** The colour that one remembers a picture by: strong ones count more than greys. As `#rrggbb`. */
export function colourOf(picture: HTMLCanvasElement): string {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 24;
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  context.drawImage(picture, 0, 0, 24, 24);
  const { data } = context.getImageData(0, 0, 24, 24);
  const sum = [0, 0, 0];
  let whole = 0;
  for (let at = 0; at < data.length; at += 4) {
    const [r, g, b, alpha] = data.subarray(at, at + 4) as unknown as [number, number, number, number];
    const weight = (alpha / 255) * (0.05 + ((Math.max(r, g, b) - Math.min(r, g, b)) / 255) ** 2);
    [r, g, b].forEach((part, i) => (sum[i]! += part * weight));
    whole += weight;
  }
  const hex = (part: number) =>
    Math.round(part / (whole || 1))
      .toString(16)
      .padStart(2, '0');
  return `#${sum.map(hex).join('')}`;
}

export const pngOf = (canvas: HTMLCanvasElement): Promise<Blob> =>
  new Promise((resolve, reject) =>
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('The picture is empty.'))), 'image/png'),
  );
