import { mkdir } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { publicFile, save } from '../kit/files';
import { placeFile } from '../places/output/place-file';
import { roomModels } from '../places/output/room-files';
import { tileGrid } from '../places/output/tiles-grid';
import { floorPictures } from '../places/pictures/album';
import { Camera } from '../places/pictures/camera';
import { homes } from './homes';

/** Houses on plots: pictures for rooms of tiles, and where one can walk in them. There are no models. */
export async function buildHomes(names = Object.keys(homes)): Promise<void> {
  const camera = await Camera.open();
  for (const name of names) {
    const room = homes[name]!();
    const grid = tileGrid(room);
    const folder = publicFile(`rooms/${room.id}/`);
    await mkdir(folder, { recursive: true });
    const { cutaway } = await roomModels(room, false);
    await floorPictures(camera, room, cutaway!, grid, folder);
    const { floor } = placeFile(room, grid);
    await save(`${folder}floor.json`, `${JSON.stringify(floor, null, 1)}\n`);
  }
  await camera.close();
}

// Rooms can be named to draw them alone.
if (process.argv[1] === fileURLToPath(import.meta.url))
  await buildHomes(process.argv.length > 2 ? process.argv.slice(2) : undefined);
