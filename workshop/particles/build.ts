import sharp from 'sharp';
import { drawn, palettePng } from '../kit/draw';
import { publicFile, save, storedFile } from '../kit/files';
import { fields, fogged } from './fields';
import { shapes } from './shapes';
import { joined, sheets } from './sheets';

/** Clouds and fire come close to the eye. */
const LARGE = new Set(['cloud', 'flame', 'soft-smoke']);

async function write(name: string, picture: Buffer): Promise<void> {
  const bytes = await sharp(picture).webp({ quality: 82, alphaQuality: 88, effort: 6 }).toBuffer();
  await save(publicFile(`particles/textures/${name}.webp`), bytes);
}

/** What particles look like: the editor's pictures, and the two that stand in when a thing names none. */
export async function buildParticles(): Promise<void> {
  for (const [name, field] of Object.entries(fields))
    await write(name, await fogged(field, LARGE.has(name) ? 256 : 128));
  for (const [name, body] of Object.entries(shapes))
    await write(name, await drawn(64, 64, body, 128).png().toBuffer());
  for (const [name, cells] of Object.entries(sheets)) await write(name, await joined(await cells()));
  for (const [name, field] of [
    ['fire', fields['flame']!],
    ['smoke', fields['soft-smoke']!],
  ] as const) {
    await save(storedFile(`icons/${name}.png`), await palettePng(sharp(await fogged(field, 128))));
  }
}
