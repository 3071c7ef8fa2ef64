import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { MeshoptEncoder } from 'meshoptimizer';
import { guests } from '../src/model/wardrobe/guests';
import type { Recipe } from '../src/model/wardrobe/recipe';
import { ROOT } from './kit/files';
import { dressed, readWardrobe } from './people/dressed';
import { clips, sampleClip } from './people/motions/clips';
import { writeFbx } from './people/motions/clips-fbx';
import { writeClips } from './people/motions/clips-glb';
import { neighbours } from './people/neighbours';
import { flowerSplat } from './places/splat';

type Draw = () => Promise<Uint8Array | string>;

const ASSETS = join(ROOT, 'assets');
const AVATARS = 'storage/avatars';

function once<T>(make: () => Promise<T>): () => Promise<T> {
  let made: Promise<T> | undefined;
  return () => (made ??= make());
}

const wardrobe = once(readWardrobe);
const motions = once(async () => new Map(clips.map((clip) => [clip.name, sampleClip(clip)])));

const wearers = (
  folder: string,
  recipes: Readonly<Record<string, Recipe>> | readonly Recipe[],
): [path: string, Draw][] =>
  Object.entries(recipes).flatMap(([id, recipe]) => {
    const file = `${AVATARS}/${folder}/${id}`;
    const draw = (detail: 'near' | 'far') => async () =>
      dressed((await wardrobe())[recipe.body], recipe, await readFile(join(ASSETS, `${file}.webp`)), detail);
    return [
      [`${file}.glb`, draw('near')],
      [`${file}-low.glb`, draw('far')],
    ];
  });

const motion =
  (name: string): Draw =>
  async () =>
    writeFbx((await motions()).get(name)!);

const copy =
  (from: string): Draw =>
  () =>
    readFile(join(ROOT, from));

/**
 * What plain code draws in a moment, by its path in `assets`. Nobody has to fetch it with the rest: it isn't stored, and
 * `drawAssets` (tools/setup.mjs) draws it before anything runs that may need it. Git leaves these files out, too.
 */
export const quickAssets: ReadonlyMap<string, Draw> = new Map([
  ...wearers('guests', { ...guests }),
  ...wearers('neighbours', neighbours),
  // Motions for our own pages in one file, and one text file each for the readers of that form.
  [`${AVATARS}/animations/clips.glb`, async () => writeClips([...(await motions()).values()])],
  [`${AVATARS}/animations/idle.fbx`, motion('stop')],
  [`${AVATARS}/animations/walk.fbx`, motion('walk')],
  [`${AVATARS}/animations/run.fbx`, motion('run')],
  [`${AVATARS}/animations/Sitting Idle.fbx`, motion('sit')],
  [`${AVATARS}/animations/dance.fbx`, motion('dance')],
  [`${AVATARS}/animations/sleep.fbx`, motion('sleep')],
  [`${AVATARS}/animations/wave.fbx`, motion('wave')],
  [`${AVATARS}/animation/Talking.fbx`, motion('talk')],
  ['public/rooms/flowers.splat', async () => flowerSplat()],
  // The same under a second name.
  [`${AVATARS}/baseAvatar/model.glb`, copy(`assets/${AVATARS}/people/leo.glb`)],
  [`${AVATARS}/baseAvatar/model-low.glb`, copy(`assets/${AVATARS}/people/leo-low.glb`)],
  [`${AVATARS}/baseAvatar/avatar2s.png`, copy(`assets/${AVATARS}/h0.png`)],
  ['public/characters/m0.png', copy(`assets/${AVATARS}/m0.png`)],
  ['storage/fonts/roboto.png', copy('assets/public/fonts/Roboto-msdf.png')],
  [
    'storage/fonts/roboto.json',
    async () => {
      const font = await readFile(join(ASSETS, 'public/fonts/Roboto-msdf.json'), 'utf8');
      return font.replace('Roboto-msdf.png', 'roboto.png');
    },
  ],
  // Reads models that people upload in the 3D library's packed form.
  ...['draco_wasm_wrapper.js', 'draco_decoder.wasm'].map((name): [string, Draw] => [
    `public/draco/${name}`,
    copy(`node_modules/three/examples/jsm/libs/draco/gltf/${name}`),
  ]),
]);

/** Draws those whose path begins like this. A platform that runs meanwhile never reads half a file. */
export async function drawQuick(start = ''): Promise<void> {
  await MeshoptEncoder.ready;
  for (const [path, draw] of quickAssets) {
    if (!path.startsWith(start)) continue;
    const file = join(ASSETS, path);
    await mkdir(dirname(file), { recursive: true });
    await writeFile(`${file}.${process.pid}`, await draw());
    await rename(`${file}.${process.pid}`, file);
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await drawQuick();
