import { copyFile, mkdir } from 'node:fs/promises';
import { dirname } from 'node:path';
import sharp from 'sharp';
import { palettePng } from '../kit/draw';
import { emojiDrawing, publicFile, save, storedFile } from '../kit/files';
import { buildBrand } from './brand';
import { badges, drawings, plots } from './drawings';

/** Things of the screens that are shown as a ready drawing. */
const emojis: Record<string, string> = {
  'game-ui/bag/bag.png': '1f392',
  'game-ui/desk/g31611.png': '1f4dd',
  'game-ui/desk/g31611B.png': '1f4d8',
  'game-ui/desk/g31611C.png': '1f9ee',
  'game-ui/desk/g31611D.png': '1f4ca',
  'game-ui/desk/g31611E.png': '1f3a8',
};

/** Pictures that others have made already, under the addresses where they are looked for too. */
const copies: [from: string, to: string][] = [
  [storedFile('avatars/h1.png'), publicFile('characters/h1.png')],
  [storedFile('avatars/h0.png'), storedFile('userprofile/-1654005415331/avatar/avatar.png')],
];

/** Icons of the screens, stand-ins for pictures that are missing, and the platform's own icons. */
export async function buildIcons(): Promise<void> {
  for (const [path, letters] of Object.entries(emojis)) {
    await save(publicFile(path), await palettePng(sharp(emojiDrawing(letters)).resize(128)));
  }
  for (const { file, picture, letters, size, left, top } of [...badges, ...plots]) {
    const ground = await picture.png().toBuffer();
    const thing = await sharp(emojiDrawing(letters)).resize(size).toBuffer();
    await save(file, await palettePng(sharp(ground).composite([{ input: thing, left, top }])));
  }
  for (const { file, picture } of drawings) await save(file, await palettePng(picture));
  const barman = sharp(publicFile('people/rui.jpg')).resize(256);
  await save(publicFile('game/barman.png'), await palettePng(barman, 160));
  for (const [from, to] of copies) {
    await mkdir(dirname(to), { recursive: true });
    await copyFile(from, to);
  }
  await buildBrand();
}
