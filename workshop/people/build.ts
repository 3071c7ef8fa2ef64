import { copyFile, mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { MeshoptEncoder, MeshoptSimplifier } from 'meshoptimizer';
import sharp from 'sharp';
import { buildPerson, buildTalking } from './look/person';
import { buildFemale, buildMale } from './modular';
import { clips, sampleClip } from './motions/clips';
import { RUN, WALK } from './motions/gait';
import { makeSkeleton } from './rig/skeleton';
import { writeFbx } from './motions/clips-fbx';
import { writeClips } from './motions/clips-glb';
import { sizeOf } from '../../src/model/wardrobe/compose';
import type { Recipe } from '../../src/model/wardrobe/recipe';
import { guests } from '../../src/model/wardrobe/guests';
import { neighbours } from './neighbours';
import { host, people } from './people';
import { renderContact } from './render/contact';
import { renderPortrait } from './render/portraits';
import { renderSheet, sheetOf } from './render/sheets';
import { openStudio } from './render/studio';
import { makeWardrobe, writeParts, writePerson } from './wardrobe';

const ROOT = join(dirname(fileURLToPath(import.meta.url)), '../..');
const STORAGE = join(ROOT, 'assets/storage/avatars');
const PUBLIC = join(ROOT, 'assets/public');

const MOTION_FILES: Record<string, string> = {
  stop: 'animations/idle.fbx',
  walk: 'animations/walk.fbx',
  run: 'animations/run.fbx',
  sit: 'animations/Sitting Idle.fbx',
  dance: 'animations/dance.fbx',
  sleep: 'animations/sleep.fbx',
  wave: 'animations/wave.fbx',
  talk: 'animation/Talking.fbx',
};

const round = (value: number) => Math.round(value * 1000) / 1000;

/** The path itself, once its folder exists. */
async function made(path: string) {
  await mkdir(dirname(path), { recursive: true });
  return path;
}

async function save(path: string, content: Uint8Array | string) {
  await writeFile(await made(path), content);
}

/** Figures in both levels of detail, and the list that pages choose from. */
async function buildFigures() {
  const list = [];
  for (const person of people) {
    const { high, low } = await buildPerson(person);
    const file = `people/${person.id}.glb`;
    const lowFile = `people/${person.id}-low.glb`;
    await save(join(STORAGE, file), high);
    await save(join(STORAGE, lowFile), low);
    if (person === people[0]) {
      await save(join(STORAGE, 'baseAvatar/model.glb'), high);
      await save(join(STORAGE, 'baseAvatar/model-low.glb'), low);
    }
    list.push({
      id: person.id,
      name: person.name,
      sex: person.build.sex,
      file: `avatars/${file}`,
      low: `avatars/${lowFile}`,
      thumbnail: `/assets/people/${person.id}.jpg`,
      // Metres, and metres a second at which the feet of the clips stay where they are.
      hips: round(makeSkeleton()[0]!.head.y * person.build.size),
      walkSpeed: round(WALK.speed * person.build.size),
      runSpeed: round(RUN.speed * person.build.size),
    });
  }
  await save(join(STORAGE, 'people/people.json'), `${JSON.stringify(list, null, 2)}\n`);
}

/** Bodies for the avatar maker, and the host whose face moves. */
async function buildSpecial() {
  await save(join(STORAGE, 'baseAvatar/male.glb'), await buildMale());
  await save(join(STORAGE, 'baseAvatar/female.glb'), await buildFemale());
  await save(join(STORAGE, 'people/host.glb'), await buildTalking(host));
}

/** What people dress in where they make their own figure, and the guests, who are dressed from it. */
async function buildWardrobe() {
  const wardrobe = makeWardrobe();
  for (const file of ['M', 'F', 'all'] as const)
    await save(join(PUBLIC, `creator/${file}.glb`), writeParts(wardrobe, file));
  await buildGuests(wardrobe);
  await buildNeighbours(wardrobe);
}

const buildGuests = (wardrobe = makeWardrobe()) => dress('guests', Object.entries(guests), wardrobe);

const buildNeighbours = (wardrobe = makeWardrobe()) =>
  dress('neighbours', Object.entries(neighbours), wardrobe);

/** People from the wardrobe: their models, sheets of poses and portraits. */
async function dress(
  folder: string,
  people: readonly [id: string, recipe: Recipe][],
  wardrobe: ReturnType<typeof makeWardrobe>,
) {
  const studio = await openStudio();
  try {
    await studio.loadClips(join(STORAGE, 'animations/clips.glb'));
    for (const [id, recipe] of people) {
      const { near, far } = await writePerson(wardrobe, recipe);
      const model = join(STORAGE, `${folder}/${id}.glb`);
      await save(model, near);
      await save(join(STORAGE, `${folder}/${id}-low.glb`), far);
      await save(join(STORAGE, `${folder}/${id}.png`), await sheetOf(await renderSheet(studio, model), 1024));
      const portrait = await renderPortrait(studio, model, sizeOf(recipe), recipe.topColour);
      await save(
        join(PUBLIC, `people/${folder}/${id}.jpg`),
        await sharp(portrait).resize(256).jpeg().toBuffer(),
      );
    }
  } finally {
    await studio.close();
  }
}

/** Motions for our own pages in one file, and one text file each for the readers of that form. */
async function buildClips() {
  const sampled = new Map(clips.map((clip) => [clip.name, sampleClip(clip)]));
  await save(join(STORAGE, 'animations/clips.glb'), writeClips([...sampled.values()]));
  for (const [name, file] of Object.entries(MOTION_FILES))
    await save(join(STORAGE, file), writeFbx(sampled.get(name)!));
}

/** Everything that is photographed from the finished figures. */
async function photograph() {
  const studio = await openStudio();
  try {
    await studio.loadClips(join(STORAGE, 'animations/clips.glb'));
    const count = { M: 0, F: 0 };
    for (const person of people) {
      const model = join(STORAGE, `people/${person.id}.glb`);
      const { sex, size } = person.build;
      const sheet = await renderSheet(studio, model);
      const small = await sheetOf(sheet, 1024);
      // Names of the default sheets: h for men, m for women.
      await save(join(STORAGE, `${sex === 'M' ? 'h' : 'm'}${count[sex]++}.png`), small);
      if (person === people[0]) await save(join(STORAGE, 'baseAvatar/avatar2s.png'), small);
      await save(
        join(PUBLIC, `people/${person.id}.jpg`),
        await renderPortrait(studio, model, size, person.backdrop),
      );
    }
    await copyFile(join(STORAGE, 'm0.png'), await made(join(PUBLIC, 'characters/m0.png')));
    const hostModel = join(STORAGE, 'people/host.glb');
    await save(
      join(PUBLIC, 'people/host.jpg'),
      await renderPortrait(studio, hostModel, host.build.size, host.backdrop),
    );
    const models = people.map((person) => join(STORAGE, `people/${person.id}.glb`));
    await save(join(ROOT, 'docs/contact-people.jpg'), await renderContact(studio, models, clips));
  } finally {
    await studio.close();
  }
}

export async function buildPeople() {
  await Promise.all([MeshoptEncoder.ready, MeshoptSimplifier.ready]);
  await buildClips();
  await buildFigures();
  await buildSpecial();
  await buildWardrobe();
  await photograph();
}

if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  // Parts to build: all of them without arguments.
  const steps = {
    clips: buildClips,
    figures: buildFigures,
    special: buildSpecial,
    wardrobe: buildWardrobe,
    guests: () => buildGuests(),
    neighbours: () => buildNeighbours(),
    photos: photograph,
  };
  const wanted = process.argv.slice(2) as (keyof typeof steps)[];
  await Promise.all([MeshoptEncoder.ready, MeshoptSimplifier.ready]);
  for (const step of wanted.length ? wanted : (Object.keys(steps) as (keyof typeof steps)[]))
    await steps[step]();
}
