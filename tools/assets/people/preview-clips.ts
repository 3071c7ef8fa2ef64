/*
 * Samples all clips, writes them into one file and takes pictures of the chosen ones at even
 * times. The studio reads that file, so it has to be written first.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import sharp from 'sharp';
import { MeshoptEncoder } from 'meshoptimizer';
import { clips, sampleClip } from './motions/clips';
import { writeClips } from './motions/clips-glb';
import { openStudio } from './render/studio';

/** `preview-clips.ts MODEL.glb CLIP COUNT TURN`: one clip as a row of pictures. */
async function main() {
  // CLIP may be several names with commas between them, which gives a row for each. A fifth word
  // zooms: 2 halves the angle from 31 to 15.5.
  const [model = '', name = 'walk', count = '8', turn = '90', zoom = '1'] = process.argv.slice(2);
  await MeshoptEncoder.ready;
  const all = clips.map(sampleClip);
  for (const c of all) console.log(c.name, 'missed', Math.max(...c.frames.map((f) => f.missed)).toFixed(4));
  await mkdir('/tmp/people', { recursive: true });
  await writeFile('/tmp/people/clips.glb', writeClips(all));
  const studio = await openStudio();
  console.log(await studio.loadClips('/tmp/people/clips.glb'));
  const n = Number(count);
  // Whole pixels only: 8 pictures are 300 wide each, and 7 are 342.
  const [w, h] = [Math.floor(2400 / n), 520];
  const shots: Buffer[] = [];
  const names = name.split(',');
  for (const each of names) {
    const clip = clips.find((c) => c.name === each)!;
    for (let i = 0; i < n; i++) {
      // Divided by n, not by n - 1, so the end of the clip isn't shown: the last of 8 pictures is
      // at 7/8 of it.
      const time = (clip.duration * i) / n;
      shots.push(await studio.shoot({ model, clip: each, time, turn: Number(turn), width: w, height: h, eye: [0, 1.0, 4], target: [0, 0.9, 0], angle: 31 / Number(zoom), background: '#dfe6ee', ground: true }));
    }
  }
  await sharp({ create: { width: w * n, height: h * names.length, channels: 3, background: '#dfe6ee' } })
    .composite(shots.map((input, i) => ({ input, left: (i % n) * w, top: Math.floor(i / n) * h })))
    .png()
    .toFile('/tmp/people/clip.png');
  await studio.close();
}

void main();
