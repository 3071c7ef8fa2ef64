/*
 * Turns descriptions of rooms into files: a `place.json` for each room and a model for each of its
 * spaces. It works on the command line, or through `buildPlaces` from other code.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import type { Room } from './kit/room';
import { placeFile } from './output/place-file';
import { roomModels } from './output/room-files';
import { tileGrid } from './output/tiles-grid';
import { lounge } from './lounge';
import { plaza } from './plaza';
import { workshop } from './workshop';

const OUT = fileURLToPath(new URL('../../../assets/public/rooms/', import.meta.url));
/**
 * Functions, so that only the rooms asked for are described.
 */
const ROOMS: Record<string, () => Room> = { plaza, lounge, workshop };

/** Builds every place, or the named ones. A draft takes seconds and has coarse light. */
export async function buildPlaces(names: string[] = Object.keys(ROOMS), draft = false): Promise<void> {
  for (const name of names) {
    const describe = ROOMS[name];
    // Each name is looked up when its turn comes, so the places before an unknown one are already
    // written.
    if (!describe) throw new Error(`No place is called ${name}.`);
    const room = describe();
    const folder = `${OUT}${room.id}/`;
    await mkdir(folder, { recursive: true });
    const grid = { bg: '', fg: '', ...tileGrid(room) };
    await writeFile(`${folder}place.json`, JSON.stringify(placeFile(room, grid), null, 1));
    const models = await roomModels(room, draft);
    // Models are matched to spaces by their index, so they have to come in the order of
    // `room.spaces`.
    for (const [i, model] of models.entries()) {
      await writeFile(`${folder}${room.spaces[i]?.file}.glb`, model.bytes);
      console.log(`${name}/${room.spaces[i]?.file}: ${model.bytes.length} bytes, ${model.meshes} meshes, ${model.triangles} triangles`);
    }
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const names = process.argv.slice(2).filter((word) => !word.startsWith('--'));
  // `undefined`, unlike an empty list, brings in the default, which is all rooms.
  await buildPlaces(names.length > 0 ? names : undefined, process.argv.includes('--draft'));
}
