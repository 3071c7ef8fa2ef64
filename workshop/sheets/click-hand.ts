import sharp from 'sharp';
import { drawn, palettePng, sheet, svg } from '../kit/draw';
import { DEFAULT_WORLD, emojiDrawing, save, storedFile } from '../kit/files';

const SIZE = 96;
const COLUMNS = 5;
const ROWS = 6;
/** The pictures of one tap; the sheet's other cells stay free. */
const FRAMES = 14;

const ease = (t: number) => t * t * (3 - 2 * t);

/** How far the finger is down, from 0 to 1: down quickly, a moment's rest, up slowly. */
function pressed(frame: number): number {
  if (frame < 3) return ease(frame / 3);
  if (frame < 5) return 1;
  return ease(Math.max(0, 1 - (frame - 5) / 5));
}

/** The wave that a tap sends out from the finger's tip. */
function ripple(frame: number): string {
  const age = (frame - 3) / 8;
  if (age < 0 || age > 1) return '';
  const radius = 8 + 20 * Math.sqrt(age);
  return `<circle cx="44" cy="30" r="${radius}" fill="none" stroke="#fff" stroke-width="${6 * (1 - age) + 1}" stroke-opacity="${1 - age}"/>`;
}

async function tap(frame: number): Promise<Buffer> {
  const down = pressed(frame);
  const size = Math.round(66 - 6 * down);
  const hand = await sharp(emojiDrawing('1f446')).resize(size).toBuffer();
  const place = { left: Math.round(48 - size / 2), top: Math.round(28 - 4 * down) };
  return drawn(SIZE, SIZE, '')
    .composite([{ input: svg(SIZE, SIZE, ripple(frame)) }, { input: hand, ...place }])
    .png()
    .toBuffer();
}

/** A hand that taps, beside the name of a thing that can be clicked. */
export async function buildClickHand(): Promise<void> {
  const empty = await drawn(SIZE, SIZE, '').png().toBuffer();
  const cells = Array.from({ length: COLUMNS * ROWS }, (_, i) => (i < FRAMES ? tap(i) : empty));
  const file = storedFile(`${DEFAULT_WORLD}/clickme.png`);
  await save(file, await palettePng(await sheet(await Promise.all(cells), COLUMNS, SIZE, SIZE)));
}
