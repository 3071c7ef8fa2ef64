import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import sharp from 'sharp';
import { openStudio, Shot } from './render/studio';

/**
 * Pictures of built models side by side, to look at while working on them:
 * `tsx preview.ts out.png people/leo.glb:walk:0.3:40 --near`
 * names a model under the storage's avatars, a clip, a time in seconds and the degrees it is turned.
 */
const ROOT = resolve(import.meta.dirname, '../../assets/storage/avatars');
const BACKGROUND = '#dfe6ee';
const PER_ROW = 4;

const VIEWS: Record<string, Pick<Shot, 'eye' | 'target' | 'angle' | 'width' | 'height'>> = {
  whole: { eye: [0, 1.2, 4], target: [0, 0.9, 0], angle: 27, width: 460, height: 720 },
  near: { eye: [0, 1.65, 4], target: [0, 1.56, 0], angle: 8, width: 460, height: 520 },
};

async function main() {
  const { positionals, values } = parseArgs({
    allowPositionals: true,
    options: {
      near: { type: 'boolean', default: false },
      /** Meshes to show, for the bodies that are dressed part by part. */
      only: { type: 'string' },
      /** Morph targets, as `eyeBlinkLeft=1,mouthOpen=0.5`. */
      morphs: { type: 'string', default: '' },
    },
  });
  const [out = 'preview.png', ...models] = positionals;
  const view = VIEWS[values.near ? 'near' : 'whole']!;
  const morphs = Object.fromEntries(
    values.morphs
      .split(',')
      .filter(Boolean)
      .map((each) => [each.split('=')[0]!, Number(each.split('=')[1])]),
  );
  const studio = await openStudio();
  await studio.loadClips(resolve(ROOT, 'animations/clips.glb'));
  const layers = [];
  for (const [i, each] of models.entries()) {
    const [file = '', clip = 'stop', time = '1', turn = '0'] = each.split(':');
    const input = await studio.shoot({
      ...view,
      model: resolve(ROOT, file),
      clip,
      time: Number(time),
      turn: Number(turn),
      background: BACKGROUND,
      ground: true,
      morphs,
      ...(values.only ? { only: values.only.split(',') } : {}),
    });
    layers.push({ input, left: (i % PER_ROW) * view.width, top: Math.floor(i / PER_ROW) * view.height });
  }
  const size = {
    width: Math.min(PER_ROW, models.length) * view.width,
    height: Math.ceil(models.length / PER_ROW) * view.height,
  };
  await sharp({ create: { ...size, channels: 3, background: BACKGROUND } })
    .composite(layers)
    .png()
    .toFile(out);
  await studio.close();
}

void main();
