/*
 * Writes the font files: a distance texture with its description, and outlines for solid letters.
 * One list of characters, cut down to what the font holds, serves both, so the two cover the same
 * text.
 */
import type { Font } from 'opentype.js';
import { publicFile, save, storedFile } from '../kit/files';
import { drawQuick } from '../quick';
import { atlas } from './atlas';
import { outlinesFile } from './outlines-file';
import { roboto } from './roboto';

/** All that the western languages write, as far as the font has it. */
function letters(font: Font): string[] {
  const codes = [
    ...Array.from({ length: 0x17f - 0x1f }, (_, i) => 0x20 + i),
    0x2013,
    0x2014,
    0x2018,
    0x2019,
    0x201c,
    0x201d,
    0x2022,
    0x2026,
    0x20ac,
  ];
  // Index 0 is the glyph for missing characters; without this filter control codes and gaps in the
  // range would each get its empty box.
  return codes.map((code) => String.fromCodePoint(code)).filter((char) => font.charToGlyphIndex(char) > 0);
}

/** Fonts for letters that stand in the world. */
export async function buildFonts(): Promise<void> {
  const font = await roboto(400);
  const chars = letters(font);
  const { image, description } = await atlas(font, chars);
  await save(publicFile('fonts/Roboto-msdf.png'), image);
  await save(
    publicFile('fonts/Roboto-msdf.json'),
    JSON.stringify({ pages: ['Roboto-msdf.png'], ...description }),
  );
  await drawQuick('storage/fonts/');
  await save(storedFile('fonts/Roboto_Regular.json'), outlinesFile(font, chars));
}
