/*
 * Writes a font as JSON outlines on a grid of 1000 units per em, one entry for each character with
 * its advance, its extent and its drawing commands. It reads the glyph's own path, which is in
 * font units with y upwards, so scaling is all that the points need.
 */
import type { Font, Glyph } from 'opentype.js';

const RESOLUTION = 1000;

/** Draws the glyph's outline in the words of the 3D library: an end point comes before its curve's control point. */
function outlineOf(glyph: Glyph, scale: number): string {
  const at = (...values: number[]) => values.map((value) => Math.round(value * scale)).join(' ');
  return glyph.path.commands
    .map((command) => {
      if (command.type === 'M') return `m ${at(command.x, command.y)}`;
      if (command.type === 'L') return `l ${at(command.x, command.y)}`;
      if (command.type === 'Q') return `q ${at(command.x, command.y, command.x1, command.y1)}`;
      // Closing commands end up here; the filter drops the empty strings, which would otherwise
      // leave stray spaces between the commands.
      return '';
    })
    .filter(Boolean)
    .join(' ');
}

/** A font as outlines, from which the 3D library makes solid letters. */
export function outlinesFile(font: Font, chars: readonly string[]): string {
  // In a font of 2048 units per em, an advance of 1024 becomes 500.
  const scale = RESOLUTION / font.unitsPerEm;
  const glyphs = Object.fromEntries(
    chars.map((char) => {
      const glyph = font.charToGlyph(char);
      const { x1, x2 } = glyph.getBoundingBox();
      const [ha, x_min, x_max] = [glyph.advanceWidth ?? 0, x1, x2].map((value) => Math.round(value * scale));
      return [char, { ha, x_min, x_max, o: outlineOf(glyph, scale) }];
    }),
  );
  // A value that the head table lacks becomes NaN, which JSON writes as null.
  const bound = (name: string) => Math.round(Number(Reflect.get(font.tables['head'] ?? {}, name)) * scale);
  return JSON.stringify({
    glyphs,
    familyName: 'Roboto',
    ascender: Math.round(font.ascender * scale),
    descender: Math.round(font.descender * scale),
    underlinePosition: -100,
    underlineThickness: 50,
    boundingBox: { yMin: bound('yMin'), xMin: bound('xMin'), yMax: bound('yMax'), xMax: bound('xMax') },
    resolution: RESOLUTION,
    original_font_information: { format: 0, fontFamily: 'Roboto', fontSubfamily: 'Regular' },
  });
}
