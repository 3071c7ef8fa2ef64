/*
 * Takes the pictures of a room through the camera and writes them into its folder, and lays views
 * of many rooms on one sheet. The camera keeps one scene at a time, so what was shown last decides
 * what each shot contains. Several pictures are made from files written a step earlier, such as
 * the lean forms and the detail cut from the floor, so the order of steps matters.
 */
import { readFile } from 'node:fs/promises';
import sharp, { type OverlayOptions, type Sharp } from 'sharp';
import { isDrawn, type DrawnRoom, type Room, type Viewpoint } from '../kit/room';
import type { RoomModels } from '../output/room-files';
import type { FloorFile } from '../../../src/model/place-file';
import { boundsOf } from '../output/place-file';
import type { Camera } from './camera';
import { leanFloors, leanPhoto } from './lean';

/** People are no taller than this; what is higher may stand before them. */
const HEADS = 1.9;

const JPEG = { quality: 80, mozjpeg: true } as const;

/** Takes every picture of a room and writes it into its folder. */
export async function takePictures(
  camera: Camera,
  room: Room,
  models: RoomModels,
  folder: string,
  grid?: FloorFile,
): Promise<void> {
  await camera.show(models.files.map(({ bytes }) => bytes));
  // The angle is a default that the room's thumbnail may replace; the size comes last and cannot
  // be replaced.
  const thumbnail = await camera.view({ angle: 60, ...room.thumbnail, width: 960, height: 540 });
  // JPEG has no transparency, so the empty background has to become white here.
  await thumbnail
    .flatten({ background: '#ffffff' })
    .jpeg({ ...JPEG, quality: 84 })
    .toFile(`${folder}thumbnail.jpg`);
  await leanPhoto(folder, 'thumbnail');
  await takePanoramas(camera, room.panoramas, folder);
  // Comes after thumbnail and panoramas, because it replaces the shown room by the cutaway.
  if (grid && isDrawn(room) && models.cutaway)
    await floorPictures(camera, room, models.cutaway, grid, folder);
  // Reads bg.webp from the folder. When the floor pictures were not taken in this run, that file
  // must be there already.
  if (room.floorPicture?.detail) await takeDetail(room.floorPicture.detail, folder);
}

/** The room from above, as small as its picture from the ground. */
export async function takeDetail(detail: readonly [number, number, number], folder: string): Promise<void> {
  const floor = sharp(`${folder}bg.webp`);
  const whole = (await floor.metadata()).width;
  // All three numbers are parts of the picture's width, the top too. With a width of 2000, [0.25,
  // 0.1, 0.5] gives left 500, top 200 and width 1000, and the height becomes 563. The cut must lie
  // inside the picture, or sharp throws.
  const [left, top, width] = detail.map((part) => Math.round(part * whole)) as [number, number, number];
  await floor
    .extract({ left, top, width, height: Math.round((width * 9) / 16) })
    .resize(960, 540)
    .flatten({ background: '#ffffff' })
    .jpeg({ ...JPEG, quality: 84 })
    .toFile(`${folder}above.jpg`);
  await leanPhoto(folder, 'above');
}

/** All around from each point, in three sizes. The camera shows the room already. */
export async function takePanoramas(
  camera: Camera,
  points: readonly Viewpoint[],
  folder: string,
): Promise<void> {
  for (const { id, at } of points) {
    const whole = (await camera.panorama(at, 4096)).removeAlpha();
    // Each size is written from a clone, so the panorama is drawn only once. Only the largest is
    // WebP; fadePhotos reads files with this ending.
    await whole.clone().webp({ quality: 74, effort: 6 }).toFile(`${folder}${id}-4096.webp`);
    for (const width of [2048, 1024])
      await whole.clone().resize(width).jpeg(JPEG).toFile(`${folder}${id}-${width}.jpg`);
  }
}

export async function floorPictures(
  camera: Camera,
  room: DrawnRoom,
  cutaway: Uint8Array,
  grid: FloorFile,
  folder: string,
) {
  await camera.show([cutaway]);
  // These values must agree with the grid: the same bounds as in tileGrid, its tile width, and its
  // origin as lift. Otherwise tiles and picture drift apart.
  const order = {
    bounds: boundsOf(room.spaces.slice(0, 1)),
    tileWidth: grid.tileWidth,
    lift: grid.originY,
    top: room.floorPicture.cut,
  };
  const flat = (picture: Sharp) => picture.webp({ quality: 76, alphaQuality: 90, effort: 6 });
  await flat(await camera.floor(order)).toFile(`${folder}${grid.bg}`);
  // The same frame as the background, holding only what is higher than a head, so that it can be
  // laid over people at the same origin.
  await flat(await camera.floor({ ...order, above: HEADS })).toFile(`${folder}${grid.fg}`);
  await leanFloors(folder);
}

const CELL = { width: 480, height: 270 };
const COLUMNS = 5;
const GAP = 6;
const PAPER = '#f4efe6';

/**
 * All places beside each other, so that one sees which could be mistaken: two views of each from the files in its
 * folder, then the floors of those that are shown on tiles.
 */
export async function contactSheet(
  camera: Camera,
  rooms: readonly Room[],
  drawn: readonly DrawnRoom[],
  folderOf: (room: Room) => string,
  file: string,
) {
  const pictures: Sharp[] = [];
  for (const room of rooms) {
    const folder = folderOf(room);
    // Loads the written model files, so every room must have been saved before. Each room replaces
    // the last one, which is why the views are taken in turn and not at once.
    await camera.show(await Promise.all(room.spaces.map((space) => readFile(`${folder}${space.file}.glb`))));
    for (const view of room.views.slice(0, 2))
      pictures.push(await camera.view({ angle: 60, ...view, ...CELL }));
  }
  for (const room of drawn)
    pictures.push(sharp(`${folderOf(room)}bg.webp`).resize({ ...CELL, fit: 'contain', background: PAPER }));
  // Cells fill the sheet row by row. The picture with nth 7 falls in column 2 of row 1: left is 6
  // + 2 × 486 = 978, top is 6 + 276 = 282.
  const cells = await Promise.all(
    pictures.map(async (picture, nth): Promise<OverlayOptions> => ({
      input: await picture.png().toBuffer(),
      left: GAP + (nth % COLUMNS) * (CELL.width + GAP),
      top: GAP + Math.floor(nth / COLUMNS) * (CELL.height + GAP),
    })),
  );
  const rows = Math.ceil(cells.length / COLUMNS);
  // One gap before the first cell and one after each: the width is 6 + 5 × 486 = 2436, and twelve
  // pictures need three rows, 834 high.
  const size = { width: GAP + COLUMNS * (CELL.width + GAP), height: GAP + rows * (CELL.height + GAP) };
  const paper = sharp({ create: { ...size, channels: 3, background: PAPER } });
  await paper
    .composite(cells)
    .jpeg({ ...JPEG, quality: 72 })
    .toFile(file);
}
