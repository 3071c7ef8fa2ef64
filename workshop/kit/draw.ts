import sharp, { type Sharp } from 'sharp';

/** The platform's colours. */
export const INK = {
  azul: '#1f3fd1',
  azulDeep: '#16309f',
  noite: '#0b1533',
  manga: '#ffb61e',
  caju: '#c9341c',
  mata: '#0b7a53',
  mist: '#c9d6fb',
} as const;

/** A drawing of `width` by `height` units, as the picture library takes it. */
export const svg = (width: number, height: number, body: string) =>
  Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body}</svg>`,
  );

/** Draws the same units at another size in pixels. */
export const drawn = (width: number, height: number, body: string, pixels = width): Sharp =>
  sharp(svg(width, height, body), { density: (72 * pixels) / width });

/** A small file for drawings with few colours. Less `dither` leaves plain surfaces plain. */
export const palettePng = (picture: Sharp, colours = 256, dither = 1): Promise<Buffer> =>
  picture.png({ palette: true, colours, dither, effort: 10, compressionLevel: 9 }).toBuffer();

/** The platform's mark on a ground of 32 units, as in its logo. */
export const mark = `
  <path d="M17.6 26.2V17a2.9 2.9 0 0 1 5.8 0v9.2z" fill="${INK.manga}"/>
  <path d="M7 25.5V17a4.5 4.5 0 0 1 9 0v8.5M16 17a4.5 4.5 0 0 1 9 0v8.5" fill="none" stroke="#fff" stroke-width="3.4" stroke-linecap="round"/>
  <path d="M15.2 8.6 18 5.4" fill="none" stroke="${INK.manga}" stroke-width="3" stroke-linecap="round"/>`;

/** Equal pictures side by side, row after row. */
export async function sheet(
  cells: readonly Buffer[],
  columns: number,
  width: number,
  height: number,
): Promise<Sharp> {
  const rows = Math.ceil(cells.length / columns);
  const size = { width: width * columns, height: height * rows };
  const layers = cells.map((input, i) => ({
    input,
    left: (i % columns) * width,
    top: Math.floor(i / columns) * height,
  }));
  const joined = await sharp({ create: { ...size, channels: 4, background: '#0000' } })
    .composite(layers)
    .png()
    .toBuffer();
  return sharp(joined);
}
