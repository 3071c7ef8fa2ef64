/*
 * Writes the pictures as WebP and the sounds as MP3 under `party/`, each named after its key.
 */
import type { Sharp } from 'sharp';
import { publicFile, save } from '../kit/files';
import { mp3 } from '../sounds/files';
import { recorded } from '../sounds/tone';
import { drawBall, drawCup, drawTable } from './cups';
import { recordings } from './sounds';
import { drawPointer, drawRing } from './wheel';

/** What the party's games are played with. */
export async function buildParty(): Promise<void> {
  const pictures: Record<string, Sharp> = {
    ring: drawRing(),
    pointer: drawPointer(),
    cup: drawCup(),
    ball: drawBall(),
    table: drawTable(),
  };
  // Sharp renders only when `toBuffer` is called, so the loop works on one picture at a time.
  for (const [name, picture] of Object.entries(pictures))
    await save(publicFile(`party/${name}.webp`), await picture.webp({ quality: 86, effort: 6 }).toBuffer());
  for (const [name, { sound, seconds, peak }] of Object.entries(recordings))
    await save(publicFile(`party/${name}.mp3`), await mp3(recorded(sound, seconds, peak), 64));
}
