/*
 * Builds the chosen people, saves their models and puts pictures of them from four sides on one
 * sheet. The clips are written and loaded once, before the first person, since every picture poses
 * its model with one of them.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import sharp from 'sharp';
import { MeshoptEncoder, MeshoptSimplifier } from 'meshoptimizer';
import { clips, sampleClip } from './motions/clips';
import { writeClips } from './motions/clips-glb';
import { people } from './people';
import { buildPerson } from './look/person';
import { openStudio, Shot } from './render/studio';

/** `preview.ts body|face|low ID…`: builds people and shows them from some sides, one row each. */
const OUT = '/tmp/people';
const BACKGROUND = '#dfe6ee';

async function main() {
  const [mode = 'body', ...ids] = process.argv.slice(2);
  // The folder has to exist before the clips are written into it, and the encoder and simplifier
  // have to be ready before models are built.
  await Promise.all([MeshoptEncoder.ready, MeshoptSimplifier.ready, mkdir(OUT, { recursive: true })]);
  await writeFile(`${OUT}/clips.glb`, writeClips(clips.map(sampleClip)));
  const studio = await openStudio();
  await studio.loadClips(`${OUT}/clips.glb`);
  const [width, height] = mode === 'face' ? [560, 600] : [400, 780];
  const turns = mode === 'face' ? [0, 40, 90, 160] : [0, 35, 90, 180];
  const shots: Buffer[] = [];
  // No ids means everybody. An id that nobody has is passed over.
  const chosen = people.filter((p) => !ids.length || ids.includes(p.id));
  for (const person of chosen) {
    const start = Date.now();
    const built = await buildPerson(person);
    console.log(person.id, Date.now() - start, 'ms', built.triangles, built.high.length, built.low.length);
    const model = `${OUT}/${person.id}${mode === 'low' ? '-low' : ''}.glb`;
    await writeFile(model, mode === 'low' ? built.low : built.high);
    const k = person.build.size;
    // The face view moves up and down with the size of the person, so the head stays in the
    // picture. The body view is the same for all, so differences in height show.
    const view: Pick<Shot, 'eye' | 'target' | 'angle'> =
      mode === 'face'
        ? { eye: [0, 1.66 * k, 1.05], target: [0, 1.62 * k, 0], angle: 26 }
        : { eye: [0, 1.1, 4], target: [0, 0.92, 0], angle: 28 };
    for (const turn of turns)
      shots.push(await studio.shoot({ model, clip: 'stop', time: 1, turn, width, height, background: BACKGROUND, ground: mode !== 'face', ...view }));
  }
  // A row of faces is one person. Bodies stand up to 8 in a row, which is two people: three of
  // them make 12 pictures in 2 rows.
  const perRow = mode === 'face' ? 4 : Math.min(8, shots.length);
  const rows = Math.ceil(shots.length / perRow);
  await sharp({ create: { width: width * perRow, height: height * rows, channels: 3, background: BACKGROUND } })
    .composite(shots.map((input, i) => ({ input, left: (i % perRow) * width, top: Math.floor(i / perRow) * height })))
    .png()
    .toFile(`${OUT}/${mode}.png`);
  await studio.close();
}

void main();
