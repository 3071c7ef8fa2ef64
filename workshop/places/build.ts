/*
 * Turns descriptions of places into files, one place after another: first the JSON, then the
 * models, then the pictures, which need those models. One camera serves the whole run and is
 * closed at the end. The sheet comes last and shows every place, even when few were asked for.
 * Started from the command line, it takes names and flags from there.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { homes } from '../homes/homes';
import { places } from './all';
import { isDrawn, type Room } from './kit/room';
import { placeFile } from './output/place-file';
import { roomModels } from './output/room-files';
import { tileGrid } from './output/tiles-grid';
import { contactSheet, takePictures } from './pictures/album';
import { Camera } from './pictures/camera';

/**
 * Reckoned from this module, so the folder from which the build is started doesn't matter.
 * `folderOf` relies on the slash at the end.
 */
const OUT = fileURLToPath(new URL('../../assets/public/rooms/', import.meta.url));
const SHEET = fileURLToPath(new URL('../../docs/contact-places.jpg', import.meta.url));
const folderOf = (room: Room) => `${OUT}${room.id}/`;

export interface BuildOptions {
  /** Only these places; the others stay as they are. */
  names?: string[];
  /** Coarse light, in seconds instead of minutes. */
  draft?: boolean;
  /** Models only. */
  withoutPictures?: boolean;
  /** Leaves the sheet of all places as it is. */
  withoutSheet?: boolean;
}

/** Builds every place: models, `place.json`, panoramas, 2D floor and thumbnails. */
export async function buildPlaces({
  names = Object.keys(places),
  draft = false,
  withoutPictures = false,
  withoutSheet = false,
}: BuildOptions = {}): Promise<void> {
  // From here on, no camera means no pictures. It opens before anything is written, so a failure
  // here leaves the folders as they were.
  const camera = withoutPictures ? undefined : await Camera.open();
  await mkdir(OUT, { recursive: true });
  for (const name of names) {
    const describe = places[name];
    // Names are looked up one by one: places before a wrong name are already written when this
    // throws.
    if (!describe) throw new Error(`No place is called ${name}.`);
    const room = describe();
    const folder = folderOf(room);
    await mkdir(folder, { recursive: true });
    // One grid goes to both the JSON and the pictures, so the two agree; a room that isn't drawn
    // passes undefined.
    const grid = isDrawn(room) ? tileGrid(room) : undefined;
    await writeFile(`${folder}place.json`, `${JSON.stringify(placeFile(room, grid), null, 1)}\n`);
    const models = await roomModels(room, draft);
    // Models and spaces are matched by their index, so `roomModels` has to keep the order of
    // `room.spaces`.
    for (const [i, model] of models.files.entries()) {
      await writeFile(`${folder}${room.spaces[i]?.file}.glb`, model.bytes);
      console.log(
        `${name}/${room.spaces[i]?.file}: ${model.bytes.length} bytes, ${model.meshes} meshes, ${model.triangles} triangles`,
      );
    }
    for (const [i, model] of models.lean.entries())
      await writeFile(`${folder}${room.spaces[i]?.file}-lean.glb`, model.bytes);
    if (camera) await takePictures(camera, room, models, folder, grid);
  }
  if (!camera) return;
  const rooms = Object.values(places).map((describe) => describe());
  const drawn = [...rooms, ...Object.values(homes).map((describe) => describe())].filter(isDrawn);
  if (!withoutSheet) await contactSheet(camera, rooms, drawn, folderOf, SHEET);
  await camera.close();
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const flags = process.argv.slice(2);
  const names = flags.filter((word) => !word.startsWith('--'));
  // Without names this must be undefined and not an empty list: a default steps in for undefined
  // alone, and an empty list would build no place.
  await buildPlaces({
    names: names.length > 0 ? names : undefined,
    draft: flags.includes('--draft'),
    withoutPictures: flags.includes('--models'),
    withoutSheet: flags.includes('--no-sheet'),
  });
}
