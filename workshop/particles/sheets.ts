/*
 * Makes particle pictures that hold ten cells each. A function in `sheets` yields the cells as
 * separate PNG buffers, some drawn as SVG and some worked out point by point through `fogged`;
 * `joined` then lays them out by their place in the array. Every cell has to be `SIZE` pixels
 * square, for `joined` counts its places in that measure.
 */
import sharp from 'sharp';
import { roboto, written } from '../fonts/roboto';
import { drawn } from '../kit/draw';
import { between, randomFrom, type Random } from '../places/kit/random';
import { fogged, type Field } from './fields';
import { toon } from './shapes';

/** Every sheet has five columns and two rows. */
const CELLS = Array.from({ length: 10 }, (_, i) => i);
const SIZE = 128;

const polygon = (points: [x: number, y: number][]) =>
  points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join(' ');

async function digits(dress: (path: string) => string): Promise<string[]> {
  const font = await roboto(900);
  return CELLS.map((digit) => {
    const { path, width } = written(font, String(digit), 62);
    // Centred by its own width: a digit 36 units wide starts at 14. All stand on the same line, at
    // 54.
    return dress(`<path transform="translate(${32 - width / 2} 54)" d="${path}"/>`);
  });
}

/** Slips of paper as they turn in the air. */
function slip(random: Random, index: number): string {
  const turn = between(random, 0, 180);
  const [width, height] = [between(random, 18, 26), between(random, 12, 44)];
  const slant = between(random, -8, 8);
  // Cells 2, 5 and 8 get the curl; of the others, even ones get the slanted sheet and odd ones the
  // ellipse. The random numbers are taken before this choice, so another shape here doesn't shift
  // the slips that follow.
  const shape = [
    `<polygon points="${polygon([
      [32 - width / 2 + slant, 32 - height / 2],
      [32 + width / 2 + slant, 32 - height / 2],
      [32 + width / 2 - slant, 32 + height / 2],
      [32 - width / 2 - slant, 32 + height / 2],
    ])}"/>`,
    `<ellipse cx="32" cy="32" rx="${width * 0.75}" ry="${height * 0.55}"/>`,
    `<path d="M18 12q18 8 8 20t8 20l10-4q-14-8-6-18t-8-22z"/>`,
  ][index % 3 === 2 ? 2 : index % 2]!;
  return `<g transform="rotate(${turn.toFixed(0)} 32 32)">${shape}</g>`;
}

/** A broken stone: a few planes, each with its own light. */
function rock(random: Random): string {
  const corners = 7 + Math.floor(random() * 3);
  const outline = Array.from({ length: corners }, (_, i): [number, number] => {
    // A corner strays by at most a quarter of its share of the circle, so neighbours stay at least
    // half a share apart and keep their order.
    const angle = ((i + between(random, -0.25, 0.25)) / corners) * Math.PI * 2;
    const reach = between(random, 20, 28);
    return [32 + reach * Math.cos(angle), 32 + reach * 0.86 * Math.sin(angle)];
  });
  const top: [number, number] = [32 + between(random, -6, 6), 26 + between(random, -5, 5)];
  return outline
    .map((corner, i) => {
      const next = outline[(i + 1) % corners]!;
      const facing = Math.sin(
        Math.atan2((corner[1] + next[1]) / 2 - 32, (corner[0] + next[0]) / 2 - 32) + 0.6,
      );
      // From 244 for planes at the upper left to 112 for those at the lower right.
      const grey = Math.round(178 - 66 * facing);
      const colour = `rgb(${grey},${grey},${grey})`;
      return `<polygon points="${polygon([top, corner, next])}" fill="${colour}" stroke="${colour}" stroke-width="0.8" stroke-linejoin="round"/>`;
    })
    .join('');
}

/** A spark that bursts into a ring of lights and fades. */
const burst = (frame: number): Field => {
  const age = frame / 9;
  // The root makes the ring start fast and slow down: 0.08 in frame 0, 0.35 in frame 1, 0.61 in
  // frame 4 and 0.88 in frame 9.
  const front = 0.08 + 0.8 * Math.sqrt(age);
  return (x, y) => {
    const [r, angle] = [Math.hypot(x, y), Math.atan2(y, x)];
    const ring = Math.exp(-(((r - front) / (0.05 + 0.05 * age)) ** 2)) * (1 - age) * 0.7;
    const beads = Math.abs(Math.cos(angle * 6 + Math.floor(r * 6) * 0.5)) ** 18;
    const trail = beads * Math.exp(-(((r - front * 0.86) / 0.1) ** 2)) * (1.15 - age);
    // Gone from frame 6 on, where the last factor has reached 0.
    const flash = Math.exp(-((r / (0.34 - 0.2 * age)) ** 2)) * Math.max(0, 1 - age * 1.6);
    // Fades out over the last eighth. Beyond the circle this is negative, which `fogged` cuts to
    // 0.
    return (ring + trail + flash) * Math.min(1, (1 - r) * 8);
  };
};

const draw = (bodies: string[]) =>
  Promise.all(bodies.map((body) => drawn(64, 64, body, SIZE).png().toBuffer()));
const white = (shape: string) => `<g fill="#fff">${shape}</g>`;

export const sheets: Record<string, () => Promise<Buffer[]>> = {
  numbers: async () => draw(await digits(white)),
  'numbers-toon': async () => draw(await digits(toon)),
  confetti: () => draw(papers(white)),
  'confetti-toon': () => draw(papers(toon)),
  'magic-explosion': () => Promise.all(CELLS.map((frame) => fogged(burst(frame), SIZE))),
  rocks: () => draw(CELLS.map((i) => rock(randomFrom(40 + i)))),
};

function papers(dress: (shape: string) => string): string[] {
  // The ten slips take from one source in turn, so their order matters. Each rock has a source of
  // its own.
  const random = randomFrom(7);
  return CELLS.map((i) => dress(slip(random, i)));
}

export const joined = (cells: Buffer[]) =>
  sharp({ create: { width: SIZE * 5, height: SIZE * 2, channels: 4, background: '#fff0' } })
    .composite(cells.map((input, i) => ({ input, left: (i % 5) * SIZE, top: Math.floor(i / 5) * SIZE })))
    .png()
    .toBuffer();
