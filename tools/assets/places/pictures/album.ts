/*
 * Takes a room's pictures through the camera and saves them under the names that the place file
 * points to. The full models serve the thumbnail, the views and the panoramas; then the cutaway
 * model is shown for the two floor pictures. Up to three views and the floor come back as proofs,
 * which contactSheet lays out in a row per room.
 */
import { writeFile } from 'node:fs/promises';
import type { Sharp } from 'sharp';
import type { Room } from '../kit/room';
import type { RoomModels } from '../output/room-files';
import type { FloorFile } from '../output/place-file';
import { boundsOf } from '../output/place-file';
import type { Camera } from './camera';

/** People are no taller than this; what is higher may stand before them. */
const HEADS = 1.9;

/** Small pictures of one room for the contact sheet: three views and the floor. */
export type Proofs = Buffer[];

const JPEG = { quality: 80, mozjpeg: true } as const;

/** Takes every picture of a room and writes it into its folder. */
export async function takePictures(
  camera: Camera,
  room: Room,
  models: RoomModels,
  grid: FloorFile,
  folder: string,
): Promise<Proofs> {
  await camera.show(models.files.map(({ bytes }) => bytes));
  // Here 60 is a default that the room's own angle replaces; width and height come last, so the
  // room can't change them.
  const thumbnail = await camera.view({ angle: 60, ...room.thumbnail, width: 960, height: 540 });
  await thumbnail
    .flatten({ background: '#ffffff' })
    .jpeg({ ...JPEG, quality: 84 })
    .toFile(`${folder}thumbnail.jpg`);
  const proofs: Proofs = [];
  for (const view of room.views.slice(0, 3)) {
    proofs.push(await (await camera.view({ angle: 60, ...view, width: 800, height: 450 })).png().toBuffer());
  }
  // Must run before floorPictures, which swaps the full models for the cutaway.
  for (const { id, at } of room.panoramas) {
    // Rendered once at full width; each file is made from a clone, so the smaller ones don't
    // inherit JPEG losses.
    const whole = (await camera.panorama(at, 4096)).removeAlpha();
    await whole.clone().jpeg(JPEG).toFile(`${folder}${id}-4096.jpg`);
    for (const width of [2048, 1024])
      await whole.clone().resize(width).jpeg(JPEG).toFile(`${folder}${id}-${width}.jpg`);
  }
  proofs.push(await floorPictures(camera, room, models, grid, folder));
  return proofs;
}

async function floorPictures(
  camera: Camera,
  room: Room,
  { cutaway }: RoomModels,
  grid: FloorFile,
  folder: string,
) {
  await camera.show([cutaway]);
  const order = {
    bounds: boundsOf(room.spaces.slice(0, 1)),
    tileWidth: grid.tileWidth,
    lift: grid.originY,
    top: room.floorPicture.cut,
  };
  const flat = (picture: Sharp) => picture.png({ palette: true, colours: 256, dither: 0.6, effort: 9 });
  const back = await camera.floor(order);
  await flat(back.clone()).toFile(`${folder}${grid.bg}`);
  // Same order, so both pictures cover each other exactly; this one holds just what rises above
  // HEADS, to be laid over people.
  await flat(await camera.floor({ ...order, above: HEADS })).toFile(`${folder}${grid.fg}`);
  return back
    .resize(800, 450, { fit: 'contain', background: '#f4efe6' })
    .flatten({ background: '#f4efe6' })
    .png()
    .toBuffer();
}

/** All rooms on one sheet, a row each. */
export async function contactSheet(rows: Proofs[], file: string): Promise<void> {
  const { default: sharp } = await import('sharp');
  const [width, height, gap] = [640, 360, 8];
  const cells = await Promise.all(
    rows.flatMap((row, y) =>
      row.map(async (proof, x) => ({
        input: await sharp(proof).resize(width, height).toBuffer(),
        left: gap + x * (width + gap),
        top: gap + y * (height + gap),
      })),
    ),
  );
  // Four columns fit the three views and the floor of takePictures: 8 + 4 × 648 = 2600 pixels
  // wide. Two rooms make it 8 + 2 × 368 = 744 high.
  const size = { width: gap + 4 * (width + gap), height: gap + rows.length * (height + gap) };
  await writeFile(
    file,
    await sharp({ create: { ...size, channels: 3, background: '#f4efe6' } })
      .composite(cells)
      .jpeg({ quality: 80, mozjpeg: true })
      .toBuffer(),
  );
}
