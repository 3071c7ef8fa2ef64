/*
 * Produces the website's pictures: the default profile picture first, then three series taken with
 * one shared camera. Each take is shrunk to its ordered width and written as WebP or AVIF. The
 * camera is opened once and closed after the last series, so the helpers borrow it and must not
 * close it.
 */
import { mkdir } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { openSiteCamera, type SiteCamera } from './camera';
import { companyPictures } from './companies';
import { pictures } from './pictures';
import { roomPictures } from './rooms';
import { drawProfilePicture } from './profile-picture';

const at = (path: string) => fileURLToPath(new URL(`../../assets/${path}`, import.meta.url));

/** The front page's pictures, taken inside the finished rooms with people in them, and the default profile picture. */
export async function buildSitePictures(): Promise<void> {
  // sharp does not create folders when it writes, so they must exist first. With `recursive` a
  // folder that is already there is no error.
  await mkdir(at('public/site'), { recursive: true });
  await mkdir(at('public/landingstyle'), { recursive: true });
  await drawProfilePicture(at('public/landingstyle/profile.png'));
  const camera = await openSiteCamera();
  for (const picture of pictures) {
    const bytes = await camera.take(picture);
    await sharp(bytes)
      .resize(picture.width)
      .webp({ quality: 80, effort: 6 })
      .toFile(at(`public/site/${picture.name}.webp`));
    // Gets the bytes as taken, before shrinking, so the upright cut has more pixels to draw on.
    if (picture.name === 'plaza') await cutForPhones(bytes);
  }
  await takeCompanyPictures(camera);
  await takeRoomPictures(camera);
  await camera.close();
}

async function takeRoomPictures(camera: SiteCamera): Promise<void> {
  for (const picture of roomPictures)
    await sharp(await camera.take(picture))
      .resize(picture.width)
      .webp({ quality: 80, effort: 6 })
      .toFile(at(`public/${picture.name}.webp`));
}

/** Phones get the banners at half their size. */
async function takeCompanyPictures(camera: SiteCamera): Promise<void> {
  await mkdir(at('public/companies'), { recursive: true });
  for (const picture of companyPictures) {
    const bytes = await camera.take(picture);
    const file = (ending: string) => at(`public/companies/${picture.name}${ending}.avif`);
    await sharp(bytes).resize(picture.width).avif({ quality: 46, effort: 6 }).toFile(file(''));
    // Only wide pictures get a second file: a width of 1600 gives one of 1600 and a `-small` one
    // of 800, both from the same take.
    if (picture.width > 1000)
      await sharp(bytes)
        .resize(picture.width / 2)
        .avif({ quality: 48, effort: 6 })
        .toFile(file('-small'));
  }
}

/** Screens held upright show only the middle: they get that alone, and sharper. */
async function cutForPhones(plaza: Buffer): Promise<void> {
  const { width, height } = await sharp(plaza).metadata();
  // Gives a cut of 2 to 3, taken from the centre. From 3200 by 1800 it is 1200 wide, starting at x
  // 1000, and ends up 960 by 1440.
  const middle = Math.round((height * 2) / 3);
  await sharp(plaza)
    .extract({ left: Math.round((width - middle) / 2), top: 0, width: middle, height })
    .resize(960)
    .webp({ quality: 76, effort: 6 })
    .toFile(at('public/site/plaza-tall.webp'));
}

// Runs the build only when this module is started directly, not when it is imported.
if (process.argv[1] === fileURLToPath(import.meta.url)) await buildSitePictures();
