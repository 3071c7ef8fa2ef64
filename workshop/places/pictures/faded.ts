import sharp from 'sharp';
import { publicFile, save } from '../../kit/files';

/** What somebody photographed on the first day. */
const PHOTOS = ['plaza/fountain', 'workshop/benches', 'lounge/stage'];
const WIDE = 4096;

/** Panoramas as they look after years in a drawer: brown, pale, and not quite sharp. */
export async function fadePhotos(): Promise<void> {
  for (const photo of PHOTOS) {
    const faded = sharp(publicFile(`rooms/${photo}-4096.webp`))
      .resize(WIDE)
      .recomb([
        [0.5, 0.52, 0.1],
        [0.34, 0.54, 0.1],
        [0.2, 0.4, 0.18],
      ])
      .linear(0.84, 26)
      .blur(0.6);
    await save(
      publicFile(`rooms/first-day/${photo.replace('/', '-')}.webp`),
      await faded.webp({ quality: 62, effort: 6 }).toBuffer(),
    );
  }
}
