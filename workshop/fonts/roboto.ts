/*
 * Loads a weight of the font from its installed package and sets lines of text as path data, with
 * the baseline at y = 0 and the letters above it at negative y.
 */
import { readFile } from 'node:fs/promises';
import opentype, { type Font, type Path } from 'opentype.js';
import { packaged } from '../kit/files';

export async function roboto(weight: 400 | 900): Promise<Font> {
  const file = await readFile(packaged('@fontsource/roboto', `files/roboto-latin-${weight}-normal.woff`));
  // A Buffer can be a window into a larger block of memory; the slice hands the parser just the
  // file's own bytes.
  return opentype.parse(file.buffer.slice(file.byteOffset, file.byteOffset + file.byteLength) as ArrayBuffer);
}

const drawn = (path: Path) =>
  path.commands
    .map((command) => {
      const { type, ...at } = { x1: undefined, y1: undefined, x: undefined, y: undefined, ...command };
      const values = [at.x1, at.y1, at.x, at.y].filter((value) => value !== undefined);
      return `${type}${values.map((value) => value.toFixed(2)).join(' ')}`;
    })
    .join('');

/** A line of text as outlines, for pictures that must not depend on a machine's own fonts. */
export function written(font: Font, text: string, size: number): { path: string; width: number } {
  const scale = size / font.unitsPerEm;
  const glyphs = [...text].map((char) => font.charToGlyph(char));
  let [path, pen] = ['', 0];
  glyphs.forEach((glyph, i) => {
    path += drawn(glyph.getPath(pen, 0, size));
    const next = glyphs[i + 1];
    // At 1000 units per em and size 20, an advance of 600 with a kerning of -50 moves the pen by
    // 11. The last glyph has no kerning.
    pen += ((glyph.advanceWidth ?? 0) + (next ? font.getKerningValue(glyph, next) : 0)) * scale;
  });
  return { path, width: pen };
}
