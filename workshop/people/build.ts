/*
 * Builds the models, textures and pictures of people and saves them below the asset folders. The
 * steps hand their results on through files: models are saved first, and a studio later takes them
 * by path to make sheets, portraits and a contact picture. Order therefore matters, and each step
 * is awaited before the next begins. buildPeople runs the whole chain for other modules, while the
 * block at the end runs steps by name when this module is started as a script.
 */
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { MeshoptEncoder, MeshoptSimplifier } from 'meshoptimizer';
import sharp from 'sharp';
import { ROOT, save } from '../kit/files';
import { drawQuick } from '../quick';
import { paint } from './look/paint';
import { buildPerson, buildTalking } from './look/person';
import { buildFemale, buildMale } from './modular';
import { clips } from './motions/clips';
import { RUN, WALK } from './motions/gait';
import { makeSkeleton } from './rig/skeleton';
import { sizeOf } from '../../src/model/wardrobe/compose';
import { faceOf, printOf, type Recipe } from '../../src/model/wardrobe/recipe';
import { guests } from '../../src/model/wardrobe/guests';
import { neighbours } from './neighbours';
import { host, people } from './people';
import { renderContact } from './render/contact';
import { renderPortrait } from './render/portraits';
import { renderSheet, sheetOf } from './render/sheets';
import { openStudio } from './render/studio';
import { makeWardrobe, writeParts } from './wardrobe';

const STORAGE = join(ROOT, 'assets/storage/avatars');
const PUBLIC = join(ROOT, 'assets/public');

/**
 * Keeps three decimals, so 0.98765 becomes 0.988, which is a millimetre for lengths.
 */
const round = (value: number) => Math.round(value * 1000) / 1000;

/** Figures in both levels of detail, and the list that pages choose from. */
async function buildFigures() {
  const list = [];
  for (const person of people) {
    const { high, low } = await buildPerson(person);
    const file = `people/${person.id}.glb`;
    const lowFile = `people/${person.id}-low.glb`;
    await save(join(STORAGE, file), high);
    await save(join(STORAGE, lowFile), low);
    // Skeleton and gait are measured on a figure of size 1, so hip height and both speeds are
    // multiplied by the person's size. At size 0.95 the walking speed is 95% of WALK.speed; a
    // wrong factor would make the feet slide.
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
  // Written after the loop, so a figure that fails to build leaves the former list in place.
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
  // The parts must be on disk before this, because readWardrobe loads the creator files rather
  // than taking the wardrobe from memory.
  await buildGuests();
  await buildNeighbours();
}

const buildGuests = () => dress('guests', Object.entries(guests));
const buildNeighbours = () => dress('neighbours', Object.entries(neighbours));

/** People from the wardrobe: faces, sheets of poses and portraits. Their models are put together where they are needed. */
async function dress(folder: string, people: readonly [id: string, recipe: Recipe][]) {
  // Every texture of the folder is saved before drawQuick runs once for the whole folder.
  for (const [id, recipe] of people)
    await save(join(STORAGE, `${folder}/${id}.webp`), await paint(faceOf(recipe), printOf(recipe)));
  await drawQuick(`storage/avatars/${folder}/`);
  const studio = await openStudio();
  // The studio is closed even when a picture fails; the error still reaches the caller.
  try {
    await studio.loadClips(join(STORAGE, 'animations/clips.glb'));
    for (const [id, recipe] of people) {
      const model = join(STORAGE, `${folder}/${id}.glb`);
      await save(join(STORAGE, `${folder}/${id}.png`), await sheetOf(await renderSheet(studio, model), 1024));
      const portrait = await renderPortrait(studio, model, sizeOf(recipe), recipe.topColour);
      // Resized to 256 pixels wide, with the height following in proportion, and encoded here;
      // photograph saves its portraits just as renderPortrait returns them.
      await save(
        join(PUBLIC, `people/${folder}/${id}.jpg`),
        await sharp(portrait).resize(256).jpeg().toBuffer(),
      );
    }
  } finally {
    await studio.close();
  }
}

/** Everything that is photographed from the finished figures. */
async function photograph() {
  const studio = await openStudio();
  try {
    await studio.loadClips(join(STORAGE, 'animations/clips.glb'));
    // Each sex is counted by itself in the order of the list: M, F, M gives h0.png, m0.png and
    // h1.png. Reordering people changes which figure a default sheet shows.
    const count = { M: 0, F: 0 };
    for (const person of people) {
      const model = join(STORAGE, `people/${person.id}.glb`);
      const { sex, size } = person.build;
      const sheet = await renderSheet(studio, model);
      const small = await sheetOf(sheet, 1024);
      // Names of the default sheets: h for men, m for women.
      await save(join(STORAGE, `${sex === 'M' ? 'h' : 'm'}${count[sex]++}.png`), small);
      await save(
        join(PUBLIC, `people/${person.id}.jpg`),
        await renderPortrait(studio, model, size, person.backdrop),
      );
    }
    // The host gets a portrait but no sheet. Her model comes from buildSpecial, which has to run
    // before this.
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
  // Encoder and simplifier are WebAssembly and can't be called until these promises resolve.
  await Promise.all([MeshoptEncoder.ready, MeshoptSimplifier.ready]);
  await drawQuick('storage/avatars/animation');
  await buildFigures();
  await buildSpecial();
  await buildWardrobe();
  await photograph();
}

// True only when Node was started with this module, so importing buildPeople doesn't set off a
// build. The path is turned into a URL to be comparable with import.meta.url.
if (process.argv[1] && import.meta.url === pathToFileURL(process.argv[1]).href) {
  // Parts to build: all of them without arguments.
  const steps = {
    clips: () => drawQuick('storage/avatars/animation'),
    figures: buildFigures,
    special: buildSpecial,
    wardrobe: buildWardrobe,
    // Dresses the guests from the creator parts already saved, without writing those parts again.
    guests: () => buildGuests(),
    neighbours: () => buildNeighbours(),
    photos: photograph,
  };
  const wanted = process.argv.slice(2) as (keyof typeof steps)[];
  await Promise.all([MeshoptEncoder.ready, MeshoptSimplifier.ready]);
  // Steps run one at a time in the order typed, so "photos figures" would photograph the earlier
  // models. Without arguments the order of the keys above counts.
  for (const step of wanted.length ? wanted : (Object.keys(steps) as (keyof typeof steps)[]))
    await steps[step]();
}
