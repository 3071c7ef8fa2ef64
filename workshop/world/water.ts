import sharp from 'sharp';
import { save, storedFile } from '../kit/files';
import { between, randomFrom } from '../places/kit/random';

const SIZE = 1024;
/** Ripples are soft: half the pixels show the same water. */
const STORED = 512;
const STEEP = 6;

interface Wave {
  /** Whole waves along each side, so that the picture repeats without a seam. */
  along: number;
  up: number;
  start: number;
  height: number;
}

/** Long swell and short ripples, most of them going one way. */
function sea(): Wave[] {
  const random = randomFrom(11);
  return Array.from({ length: 90 }, () => {
    const length = 5 * 26 ** random();
    const angle = between(random, -1.5, 1.5);
    const [along, up] = [Math.round(length * Math.cos(angle)), Math.round(length * Math.sin(angle))];
    return { along, up, start: random() * Math.PI * 2, height: 1 / (1 + Math.hypot(along, up)) ** 1.1 };
  });
}

/** Waves have wide troughs and narrow crests. */
const swell = (phase: number) => 2 * ((Math.sin(phase) + 1) / 2) ** 1.8;

function heights(): Float32Array {
  const waves = sea();
  const all = new Float32Array(SIZE * SIZE);
  for (let y = 0; y < SIZE; y++) {
    for (let x = 0; x < SIZE; x++) {
      let sum = 0;
      for (const { along, up, start, height } of waves) {
        sum += height * swell(((along * x + up * y) / SIZE) * Math.PI * 2 + start);
      }
      all[y * SIZE + x] = sum;
    }
  }
  return all;
}

/** How still water bends the light, as a picture that repeats in both directions. */
export async function buildWater(): Promise<void> {
  const height = heights();
  const at = (x: number, y: number) => height[((y + SIZE) % SIZE) * SIZE + ((x + SIZE) % SIZE)]!;
  const pixels = Buffer.alloc(SIZE * SIZE * 3);
  for (let y = 0; y < SIZE; y++) {
    for (let x = 0; x < SIZE; x++) {
      const [dx, dy] = [(at(x - 1, y) - at(x + 1, y)) * STEEP, (at(x, y + 1) - at(x, y - 1)) * STEEP];
      const length = Math.hypot(dx, dy, 1);
      [dx, dy, 1].forEach((value, i) => {
        pixels[(y * SIZE + x) * 3 + i] = Math.round(127.5 * (value / length + 1));
      });
    }
  }
  const picture = sharp(pixels, { raw: { width: SIZE, height: SIZE, channels: 3 } }).resize(STORED);
  const bytes = await picture.jpeg({ quality: 72, mozjpeg: true, chromaSubsampling: '4:4:4' }).toBuffer();
  await save(storedFile('baseTextures/waterNormals.jpg'), bytes);
}
