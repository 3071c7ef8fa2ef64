/*
 * Fills the folder of the demo world's items with flat pictures and 3D models. Pictures are copied
 * from an installed package under readable names, and two more are recoloured from the same
 * source. Each model function draws into a Place of its own, which thingModel turns into the bytes
 * of a model file and packed handles before they are written. The folder has to exist before
 * anything is written, so buildItems makes it first. Run directly, the module builds everything or
 * just the models named as arguments; when imported, it leaves the start to the caller.
 */
import { copyFile, mkdir, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';
import { Place } from '../places/kit/place';
import { thingModel } from './model-file';
import { packed } from './packed';
import { basin, deck, duck, lantern, radio, smokeMachine } from './models/attractions';
import { crate, plank, stool } from './models/carpentry';
import { barrelAndCandle, benchAndTools, seaAndLight, shieldAndSwords, sofaAndLamp } from './models/glimpses';
import {
  balloon,
  cap,
  hammer,
  ladder,
  lever,
  leverBox,
  loft,
  pole,
  rack,
  sideTable,
  slingshot,
  tray,
} from './models/handles';
import { cinemaDoor, domeSeats, paperLantern, television } from './models/cinema';
import { lanternArch } from './models/market';
import { cupTable, partyWheel } from './models/party';
import { brazier, cup, doorMat, doorway, noticeBoard } from './models/plaza';
import { gardenTap, rope } from './models/pulls';
import { raceCar, raceGate } from './models/race';
import { guitar, postcard, sack, tomato } from './models/small';
import { bell, umbrella } from './models/story';

/**
 * Counted from this module and not from the working directory, so the build can be started from
 * anywhere.
 */
const OUT = fileURLToPath(new URL('../../assets/public/items/', import.meta.url));
/**
 * Asks Node where the package lies, since the folder depends on how packages are installed. This
 * runs while the module loads: without the package even a run for a single model stops here.
 */
const DRAWINGS = join(
  dirname(createRequire(import.meta.url).resolve('@lobehub/fluent-emoji-3d/package.json')),
  'assets',
);

/** The demo world's things, by the letters that the drawings are filed under. */
const pictures = {
  ball: '26bd',
  basket: '1f9fa',
  bell: '1f514',
  beans: '1fad8',
  books: '1f4da',
  cake: '1f370',
  camera: '1f4f7',
  chair: '1fa91',
  coffee: '2615',
  coin: '1fa99',
  corn: '1f33d',
  croissant: '1f950',
  cube: '1f4e6',
  dice: '1f3b2',
  document: '1f4c4',
  door: '1f6aa',
  duck: '1f986',
  file: '1f4ce',
  flag: '1f3c1',
  gift: '1f381',
  guitar: '1f3b8',
  hammer: '1f528',
  hat: '1f9e2',
  headphones: '1f3a7',
  herb: '1f33f',
  house: '1f3e1',
  key: '1f511',
  lamp: '1fa94',
  map: '1f5fa-fe0f',
  medal: '1f3c5',
  mirrorball: '1faa9',
  note: '1f4dd',
  palette: '1f3a8',
  picture: '1f5bc-fe0f',
  'paper-light': '1f3ee',
  plant: '1fab4',
  popcorn: '1f37f',
  postcard: '1f48c',
  scarf: '1f9e3',
  seeds: '1f331',
  shirt: '1f455',
  shoes: '1f45f',
  soda: '1f964',
  sunflower: '1f33b',
  target: '1f3af',
  ticket: '1f39f-fe0f',
  tomato: '1f345',
  wood: '1fab5',
} as const;

/** Things that stand in rooms. At yaw 0 they look to −y. */
export const models: Record<string, (place: Place) => void> = {
  'balloon-red': (place) => balloon(place, '#d8432f'),
  'balloon-teal': (place) => balloon(place, '#3f8f8c'),
  'balloon-yellow': (place) => balloon(place, '#f2b632'),
  basin,
  board: noticeBoard,
  'bell-green': (place) => bell(place, '#3f8f6c'),
  'bell-red': (place) => bell(place, '#c4573f'),
  'bell-yellow': (place) => bell(place, '#f2b632'),
  brazier,
  // Inside the arrow the name still means the imported function, as the key of an object makes no
  // variable. So this does not call itself.
  cap: (place) => cap(place, '#d8432f', '#b23322'),
  'cap-blue': (place) => cap(place, '#39b1eb', '#1f8fd0'),
  'cinema-door': (place) => cinemaDoor(place, '#a33b3b'),
  'crew-door': (place) => cinemaDoor(place, '#2f8f83'),
  crate,
  cup,
  'cup-table': cupTable,
  deck,
  'dome-seats': domeSeats,
  'door-blue': (place) => doorway(place, '#3c5a8f', barrelAndCandle),
  'door-green': (place) => doorway(place, '#3f8f8c', benchAndTools),
  'door-red': (place) => doorway(place, '#b9433a', shieldAndSwords),
  'door-sea': (place) => doorway(place, '#2fa3b8', seaAndLight),
  'door-yellow': (place) => doorway(place, '#e9ad45', sofaAndLamp),
  duck,
  'garden-tap': gardenTap,
  guitar,
  hammer,
  ladder,
  lever,
  'lever-box': leverBox,
  loft,
  lantern,
  'lantern-arch': lanternArch,
  mat: doorMat,
  'paper-lantern': paperLantern,
  'party-wheel': partyWheel,
  plank,
  pole,
  postcard,
  'race-car': raceCar,
  'race-gate': raceGate,
  rack,
  radio,
  rope,
  sack,
  'side-table': sideTable,
  slingshot,
  'smoke-machine': smokeMachine,
  stool,
  television,
  tomato,
  umbrella,
  tray,
};

/**
 * A fresh Place for each name keeps the parts of one model out of the next. Files are written one
 * after another, so a name that is not in the table ends the run with a TypeError while the models
 * before it are already on disk. Nothing here makes the folder.
 */
async function buildModels(names = Object.keys(models)): Promise<void> {
  for (const name of names) {
    const place = new Place();
    models[name]!(place);
    await writeFile(join(OUT, `${name}.glb`), await packed(await thingModel(name, place)));
  }
}

/** Drawings in the colours of their models. */
async function dyePictures(): Promise<void> {
  // In the matrix below each row mixes one new channel from the old red, green and blue. A blue of
  // 40, 140, 230 becomes about 219, 35, 29, a strong red, while white becomes 242, 191, 153 and
  // stays light.
  const drawing = (letters: string) => sharp(join(DRAWINGS, `${letters}.webp`));
  const dyed = {
    // Violet, and the one that everybody looks for is yellow.
    umbrella: drawing('2602-fe0f').modulate({ hue: 138, brightness: 2, saturation: 1.25 }),
    // There is a blue one, too. Light parts stay light in red.
    cap: drawing('1f9e2').recomb([
      [0, 0, 0.95],
      [0.7, 0.05, 0],
      [0.55, 0.05, 0],
    ]),
  };
  for (const [name, picture] of Object.entries(dyed))
    await picture.webp({ quality: 90 }).toFile(join(OUT, `${name}.webp`));
}

export async function buildItems(): Promise<void> {
  await mkdir(OUT, { recursive: true });
  for (const [name, letters] of Object.entries(pictures)) {
    // The bytes go over unchanged, and a file from an earlier run is overwritten: 26bd.webp ends
    // up as ball.webp.
    await copyFile(join(DRAWINGS, `${letters}.webp`), join(OUT, `${name}.webp`));
  }
  // Runs after the copies, so a name in both lists would end up with the dyed picture. The hat
  // keeps the plain version of the drawing that is dyed for the cap.
  await dyePictures();
  await buildModels();
}

// Models can be named to build them alone.
if (process.argv[1] === fileURLToPath(import.meta.url))
  await (process.argv.length > 2 ? buildModels(process.argv.slice(2)) : buildItems());
