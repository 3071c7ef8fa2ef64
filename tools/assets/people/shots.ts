/*
 * Takes a picture for each description on the command line and lays them out on one sheet, at most
 * four in a row. It writes no clips itself, so `/tmp/people/clips.glb` has to be there already.
 */
import sharp from 'sharp';
import { openStudio } from './render/studio';
/** shots.ts OUT WxH "id clip time turn eyeY targetY angle dist" … */
async function main() {
  const [out = '', size = '600x900', ...specs] = process.argv.slice(2);
  const [w, h] = size.split('x').map(Number) as [number, number];
  const s = await openStudio();
  await s.loadClips('/tmp/people/clips.glb');
  const shots = [];
  for (const spec of specs) {
    // Split at single spaces. Without a distance it is 4. A `-` for `only` shows everything and
    // keeps the place for the morphs, where `a=0.5,b=1` sets two of them.
    const [id, clip, time, turn, ey, ty, angle, dist, only, morphs] = spec.split(' ');
    // An id with a slash in front is the path of a model file.
    const model = id!.startsWith('/') ? id! : `/work/main/assets/storage/avatars/people/${id}.glb`;
    shots.push(await s.shoot({ model, clip: clip!, time: Number(time), turn: Number(turn), width: w, height: h, eye: [0, Number(ey), Number(dist ?? 4)], target: [0, Number(ty), 0], angle: Number(angle), background: '#dfe6ee', ground: true, ...(only && only !== '-' ? { only: only.split(',') } : {}), morphs: Object.fromEntries((morphs ?? '').split(',').filter(Boolean).map((m) => [m.split('=')[0]!, Number(m.split('=')[1])])) }));
  }
  const per = Math.min(shots.length, 4);
  await sharp({ create: { width: w * per, height: h * Math.ceil(shots.length / per), channels: 3, background: '#dfe6ee' } })
    .composite(shots.map((input, i) => ({ input, left: (i % per) * w, top: Math.floor(i / per) * h }))).png().toFile(out);
  await s.close();
}
void main();
