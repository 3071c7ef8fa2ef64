/*
 * Photographs a person's head and shoulders without a background and lays the picture over a
 * gradient mixed from the given colour. The result is a square JPEG.
 */
import sharp from 'sharp';
import { mixHex } from '../../../src/model/wardrobe/colour';
import { Studio } from './studio';

const SIZE = 512;

const backdrop = (
  colour: string,
) => `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}">
  <defs><linearGradient id="g" x1="0" y1="0" x2="0.5" y2="1">
    <stop offset="0" stop-color="${mixHex(colour, '#ffffff', 0.62)}"/><stop offset="1" stop-color="${mixHex(colour, '#ffffff', 0.18)}"/>
  </linearGradient></defs>
  <rect width="${SIZE}" height="${SIZE}" fill="url(#g)"/>
  <circle cx="392" cy="128" r="150" fill="#fff" opacity="0.2"/>
  <circle cx="84" cy="420" r="190" fill="${colour}" opacity="0.16"/>
</svg>`;

/** Head and shoulders before a soft background, for use as a profile picture. */
export async function renderPortrait(
  studio: Studio,
  model: string,
  size: number,
  colour: string,
): Promise<Buffer> {
  // Eye and target heights grow with the person, so the face stays in the frame: at size 1.1 the
  // eye is at 1.815 instead of 1.65. No background is given, which leaves the surroundings
  // see-through for the backdrop.
  const shot = await studio.shoot({
    model,
    clip: 'stop',
    time: 2.6,
    turn: -14,
    width: SIZE * 2,
    height: SIZE * 2,
    eye: [0, 1.65 * size, 1.45],
    target: [0, 1.585 * size, 0],
    angle: 25,
  });
  // Shrunk by half to smooth the edges; PNG keeps the transparency for compositing.
  const person = await sharp(shot).resize(SIZE, SIZE).png().toBuffer();
  return sharp(Buffer.from(backdrop(colour)))
    .composite([{ input: person }])
    .flatten()
    .jpeg({ quality: 86, mozjpeg: true })
    .toBuffer();
}
