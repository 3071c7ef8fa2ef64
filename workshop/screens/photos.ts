/*
 * Takes still pictures of furnished rooms and stores them as backgrounds. The list pairs a target
 * file with a full order for the camera: the place, the viewpoint, the angle and the figures in
 * view. `takePhotos` opens one camera for the whole list, shrinks what it returns and picks the
 * encoding from the file's ending.
 */
import sharp from 'sharp';
import { palettePng } from '../kit/draw';
import { DEFAULT_WORLD, publicFile, save, storedFile } from '../kit/files';
import { openSiteCamera } from '../site/camera';
import { figure } from '../site/figure';
import type { Picture } from '../site/page';

/**
 * Spread into the entries below. The width counts twice: it is part of the camera's order and also
 * the final width of the saved file.
 */
const wide = { width: 1600, height: 900 };
/** They stand alone in a dark page while the world is read. */
const small = { width: 800, height: 450 };

/** Pictures shown while one waits, and behind meetings. */
const photos: [file: string, picture: Picture][] = [
  [
    publicFile('cell/388104.jpg'),
    {
      ...wide,
      name: 'cover',
      place: 'plaza',
      from: [-9.5, 10.5, 1.7],
      to: [4, -8, 3.4],
      angle: 54,
      figures: [
        figure('amara', 'walk', 0.3, -7.7, 5.4, -2.6),
        figure('leo', 'walk', 0.8, -7, 6, -2.45),
        figure('sofia', 'sit', 0.9, -4.83, 5.466, 0.785),
        figure('malik', 'talk', 0.6, 2.6, 4.4, -1.9),
        figure('ingrid', 'stop', 0.4, 1.5, 4.1, 1.3),
        figure('noor', 'walk', 0.2, -8.6, -1.5, 1.2),
      ],
    },
  ],
  [
    storedFile('gameImages/backgrounds/loading1.png'),
    {
      ...small,
      name: 'loading1',
      place: 'plaza',
      from: [3, -9.6, 1.5],
      to: [6.9, -17, 1.4],
      angle: 50,
      figures: [
        figure('noor', 'sit', 0.3, 4.957, -12.82, 1.9),
        figure('kenji', 'sit', 0.8, 6.112, -13.047, -2.289),
        figure('rui', 'sit', 0.5, 9.213, -11.841, 0.606),
      ],
    },
  ],
  [
    storedFile('gameImages/backgrounds/loading2.png'),
    {
      ...small,
      name: 'loading2',
      place: 'lounge',
      from: [-2.2, 2.6, 1.55],
      to: [0.6, -6, 1.7],
      angle: 52,
      figures: [
        figure('maya', 'talk', 0.6, 0.4, -5.4, Math.PI, 0.4),
        figure('bruno', 'sit', 0.3, -2.8, 0.01, 0),
        figure('amara', 'sit', 0.7, -0.5, 0.09, 0),
        figure('leo', 'sit', 1.1, -1, -1.16, 0),
      ],
    },
  ],
  [
    storedFile('gameImages/backgrounds/loading3.png'),
    {
      ...small,
      name: 'loading3',
      place: 'workshop',
      from: [-0.6, 2.2, 1.6],
      to: [3.6, -3, 1.15],
      angle: 54,
      figures: [
        figure('sofia', 'talk', 0.6, 2.9, -2.1, Math.PI),
        figure('malik', 'stop', 0.3, 4.6, -1.2, -1.9),
      ],
    },
  ],
  [
    storedFile('gameImages/backgrounds/loading4.png'),
    {
      ...small,
      name: 'loading4',
      place: 'lounge',
      from: [2.6, 1.5, 1.5],
      to: [6.8, 5.6, 1],
      angle: 54,
      figures: [
        figure('ingrid', 'sit', 0.5, 5.18, 5.25, 0),
        figure('rui', 'sit', 0.9, 6.62, 5.25, 0),
        figure('noor', 'sit', 0.2, 8, 3.98, -1.571),
      ],
    },
  ],
  [
    storedFile('gameImages/backgrounds/loading5.png'),
    {
      ...small,
      name: 'loading5',
      place: 'plaza',
      from: [6.5, 9.5, 1.5],
      to: [-1, 0, 2.3],
      angle: 50,
      figures: [figure('kenji', 'wave', 0.9, 3.6, 6.4, 2.6), figure('maya', 'dance', 0.7, 1.6, 6.2, 2.4)],
    },
  ],
  [
    storedFile('gameImages/backgrounds/tela fundo reuniao.jpeg'),
    {
      ...wide,
      name: 'meeting',
      place: 'lounge',
      from: [-1.4, 4.4, 1.7],
      to: [0, -7, 1.9],
      angle: 62,
      figures: [],
    },
  ],
  [
    storedFile(`${DEFAULT_WORLD}/roomBackground/meeting.jpg`),
    {
      ...wide,
      name: 'table',
      place: 'meeting',
      from: [-3.4, 4, 2.7],
      to: [0.5, -1.2, 0.6],
      angle: 60,
      figures: [],
    },
  ],
];

/**
 * Works through the list in order with a single camera, so the browser behind it starts only once.
 * A new picture needs no more than a new entry in `photos`.
 */
export async function takePhotos(): Promise<void> {
  const camera = await openSiteCamera();
  for (const [file, picture] of photos) {
    // The camera delivers twice the ordered size, so this halves it: a `wide` picture comes in
    // 3200 pixels across and leaves at 1600. Shrinking smooths the edges, and the height follows
    // in proportion.
    const photo = sharp(await camera.take(picture)).resize(picture.width);
    // Only names that end in `.png` get a palette; the rest, here `.jpg` and `.jpeg`, become JPEG.
    // A file with another ending would receive JPEG bytes too. Both branches give a promise, which
    // is awaited when saving.
    const bytes = file.endsWith('.png')
      ? palettePng(photo)
      : photo.jpeg({ quality: 78, mozjpeg: true }).toBuffer();
    await save(file, await bytes);
  }
  // Closing shuts down the browser, so it has to come after the last `take`.
  await camera.close();
}
