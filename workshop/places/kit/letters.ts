/*
 * Turns text into a solid by extruding glyph outlines from a typeface file and changing axes to
 * the kit's z-up measure. Parsed fonts are kept per face, so each file is read once.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { ExtrudeGeometry } from 'three';
import { FontLoader, type Font, type FontData } from 'three/addons/loaders/FontLoader.js';
import type { Solid } from './solid';

/**
 * An ES module has no `require`; this one is used to find font files inside the installed package.
 */
const require = createRequire(import.meta.url);
const FACES = {
  sans: 'typefaces/examples/fonts/droid/droid_sans_bold.typeface.json',
  serif: 'typefaces/examples/fonts/gentilis_bold.typeface.json',
};
const fonts = new Map<string, Font>();

function fontOf(face: keyof typeof FACES): Font {
  const known = fonts.get(face);
  if (known) return known;
  const data = JSON.parse(readFileSync(require.resolve(FACES[face]), 'utf8')) as FontData;
  const font = new FontLoader().parse(data);
  fonts.set(face, font);
  return font;
}

/** Solid letters, upright and facing −y, centred on the origin and standing on z 0. */
export function letters(
  text: string,
  height: number,
  face: keyof typeof FACES = 'sans',
  thick = 0.03,
): Solid {
  const shapes = fontOf(face).generateShapes(text, height * 1.35);
  const geometry = new ExtrudeGeometry(shapes, { depth: thick, bevelEnabled: false, curveSegments: 3 });
  geometry.computeBoundingBox();
  const box = geometry.boundingBox;
  const middle = box ? (box.min.x + box.max.x) / 2 : 0;
  const from = geometry.getAttribute('position');
  const position: number[] = [];
  // Height goes to z and the extrusion to −y, leaving the front at −`thick`. This is a pure
  // rotation, so triangles keep their winding.
  for (let i = 0; i < from.count; i++) position.push(from.getX(i) - middle, -from.getZ(i), from.getY(i));
  return { position, index: Array.from({ length: from.count }, (_, i) => i) };
}
