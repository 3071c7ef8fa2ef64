import { mkdir, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { placeFile } from './output/place-file';
import { spaceModel } from './output/room-files';
import { tileGrid } from './output/tiles-grid';
import { plaza } from './plaza';

const OUT = fileURLToPath(new URL('../../../assets/public/rooms/', import.meta.url));

export async function buildPlaces(): Promise<void> {
  const draft = process.env['PLACES_DRAFT'] === '1';
  const room = plaza();
  await mkdir(`${OUT}${room.id}`, { recursive: true });
  const grid = { bg: '', fg: '', ...tileGrid(room) };
  await writeFile(`${OUT}${room.id}/place.json`, JSON.stringify(placeFile(room, grid), null, 1));
  for (const space of room.spaces) {
    console.time(space.name);
    const model = await spaceModel(room, space, draft);
    console.timeEnd(space.name);
    await writeFile(`${OUT}${room.id}/${space.file}.glb`, model.bytes);
    console.log(room.id, space.file, model.bytes.length, model.meshes, model.triangles);
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildPlaces();
