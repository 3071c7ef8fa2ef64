/*
 * Loads Roboto in one of two weights and parses it.
 */
import { readFile } from 'node:fs/promises';
import opentype, { type Font } from 'opentype.js';
import { packaged } from '../kit/files';

export async function roboto(weight: 400 | 900): Promise<Font> {
  const file = await readFile(packaged('@fontsource/roboto', `files/roboto-latin-${weight}-normal.woff`));
  // A Buffer can be a view into a larger ArrayBuffer, so its own bytes are cut out.
  return opentype.parse(file.buffer.slice(file.byteOffset, file.byteOffset + file.byteLength) as ArrayBuffer);
}
