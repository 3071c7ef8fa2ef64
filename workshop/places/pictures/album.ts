import { readFile } from 'node:fs/promises';
import sharp, { type OverlayOptions, type Sharp } from 'sharp';
import { isDrawn, type DrawnRoom, type Room } from '../kit/room';
import type { RoomModels } from '../output/room-files';
import type { FloorFile } from '../../../src/model/place-file';
import { boundsOf } from '../output/place-file';
import type { Camera } from './camera';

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
  const thumbnail = await camera.view({ angle: 60, ...room.thumbnail, width: 960, height: 540 });
  await thumbnail
    .flatten({ background: '#ffffff' })
    .jpeg({ ...JPEG, quality: 84 })
    .toFile(`${folder}thumbnail.jpg`);
  for (const { id, at } of room.panoramas) {
    const whole = (await camera.panorama(at, 4096)).removeAlpha();
    await whole.clone().webp({ quality: 80, effort: 6 }).toFile(`${folder}${id}-4096.webp`);
    for (const width of [2048, 1024])
      await whole.clone().resize(width).jpeg(JPEG).toFile(`${folder}${id}-${width}.jpg`);
  }
  if (grid && isDrawn(room) && models.cutaway)
    await floorPictures(camera, room, models.cutaway, grid, folder);
}

export async function floorPictures(
  camera: Camera,
  room: DrawnRoom,
  cutaway: Uint8Array,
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
  const flat = (picture: Sharp) => picture.webp({ quality: 84, alphaQuality: 90, effort: 6 });
  await flat(await camera.floor(order)).toFile(`${folder}${grid.bg}`);
  await flat(await camera.floor({ ...order, above: HEADS })).toFile(`${folder}${grid.fg}`);
}

const CELL = { width: 640, height: 360 };
const GAP = 8;
const PAPER = '#f4efe6';

/** Three views of each room and its floor on tiles, if it has one. A row a room, taken from the files in its folder. */
export async function contactSheet(
  camera: Camera,
  rooms: readonly Room[],
  folderOf: (room: Room) => string,
  file: string,
) {
  const cells: OverlayOptions[] = [];
  for (const [row, room] of rooms.entries()) {
    const folder = folderOf(room);
    await camera.show(await Promise.all(room.spaces.map((space) => readFile(`${folder}${space.file}.glb`))));
    const pictures: Sharp[] = [];
    for (const view of room.views.slice(0, 3))
      pictures.push(await camera.view({ angle: 60, ...view, ...CELL }));
    if (isDrawn(room))
      pictures.push(sharp(`${folder}bg.webp`).resize({ ...CELL, fit: 'contain', background: PAPER }));
    for (const [column, picture] of pictures.entries()) {
      const [left, top] = [GAP + column * (CELL.width + GAP), GAP + row * (CELL.height + GAP)];
      cells.push({ input: await picture.png().toBuffer(), left, top });
    }
  }
  const size = { width: GAP + 4 * (CELL.width + GAP), height: GAP + rooms.length * (CELL.height + GAP) };
  const paper = sharp({ create: { ...size, channels: 3, background: PAPER } });
  await paper.composite(cells).jpeg(JPEG).toFile(file);
}
