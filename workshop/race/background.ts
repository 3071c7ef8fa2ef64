/*
 * Draws the sky, hills and trees as SVG text and saves them stacked on one PNG sheet. The drawing
 * functions return bare shapes in a shared space of 1280 by 480, and the final function puts them
 * into boxes on the sheet. Shapes near a side are repeated beyond the other so that a layer can
 * scroll round without a seam. Chance comes from generators with fixed seeds, so adding or
 * reordering calls to one changes what is drawn after it.
 */
import { drawn, palettePng } from '../kit/draw';
import { publicFile, save } from '../kit/files';
import { between, pick, randomFrom } from '../places/kit/random';
import { cloudNoise } from '../places/textures/noise';

export const LAYER = [1280, 480] as const;
const [WIDTH, HEIGHT] = LAYER;
/** Half of it fills a screen. */
const SHARP = 2;
/** Where each layer lies on the sheet. Each one comes round: its right side goes on at its left. */
const LAYERS = { hills: 5, sky: 495, trees: 985 };

/** A wavy edge from side to side, filled down to the layer's foot. */
function ridge(base: number, high: number, cells: number, seed: number, colour: string): string {
  // 161 points at steps of 8 reach from 0 to 1280. The remainder turns the last position, 160 /
  // 160, back into 0, so both ends get the same height and the edge joins itself.
  const points = Array.from({ length: 161 }, (_, i) => {
    const y = base - high * cloudNoise((i / 160) % 1, 0.5, cells, 3, seed);
    return `${i * 8} ${y.toFixed(1)}`;
  });
  return `<path d="M0 ${HEIGHT}L${points.join('L')}L${WIDTH} ${HEIGHT}z" fill="${colour}"/>`;
}

/** Draws a thing again on the other side where it crosses the edge. */
const around = (x: number, reach: number, thing: (x: number) => string) =>
  thing(x) + (x < reach ? thing(x + WIDTH) : '') + (x > WIDTH - reach ? thing(x - WIDTH) : '');

function clouds(): string {
  const random = randomFrom(5);
  return Array.from({ length: 9 }, (_, i) => {
    const [x, y, size] = [
      (i + between(random, 0.1, 0.9)) * (WIDTH / 9),
      between(random, 50, 190),
      between(random, 0.6, 1.3),
    ];
    // Made once, before `around` may draw the cloud twice. Asking for chance inside the callback
    // would give the two halves different shapes.
    const puffs = [-46, -16, 18, 48]
      .map((dx) => [dx, between(random, 15, 27)] as const)
      .map(([dx, r]) => `<circle cx="${dx}" cy="${(-r * 0.55).toFixed(1)}" r="${r.toFixed(1)}"/>`)
      .join('');
    // A puff reaches at most 48 + 27 = 75 from the middle, or 97.5 at scale 1.3, so a reach of 110
    // catches whatever crosses a side.
    return around(
      x,
      110,
      (at) =>
        `<g transform="translate(${at.toFixed(1)} ${y.toFixed(1)}) scale(${size.toFixed(2)})" fill="#fff" opacity="0.85">${puffs}<rect x="-66" y="-16" width="134" height="17" rx="8.5"/></g>`,
    );
  }).join('');
}

const WALLS = ['#f2c48d', '#e9a07c', '#f5dfb5', '#b9cfa5', '#a9c9d8', '#e8b4a0'];

/** The old town on its hill. */
function town(): string {
  const random = randomFrom(21);
  let [x, houses] = [360, ''];
  while (x < 620) {
    const [width, height] = [between(random, 20, 34), between(random, 30, 62)];
    // The ground is highest at x = 490, where the foot is 246; at 360 it is 253.8. Walls go 30
    // below the foot, and the nearest ridge is painted over them later.
    const foot = 246 + Math.abs(x - 490) * 0.06;
    // Shares of the wall's height, counted down from its top: with foot 246 and height 50, the
    // rows begin at 213 and 228.
    const windows = [0.3, 0.6]
      .flatMap((up) =>
        [0.25, 0.62].map(
          (along) =>
            `<rect x="${(x + width * along).toFixed(1)}" y="${(foot - height * (1 - up) + 2).toFixed(1)}" width="4" height="6"/>`,
        ),
      )
      .join('');
    houses += `<rect x="${x.toFixed(1)}" y="${(foot - height).toFixed(1)}" width="${width.toFixed(1)}" height="${height + 30}" fill="${pick(random, WALLS)}"/>
      <path d="M${(x - 2).toFixed(1)} ${(foot - height).toFixed(1)}l${(width / 2 + 2).toFixed(1)}-9 ${(width / 2 + 2).toFixed(1)} 9z" fill="#c4553a"/><g fill="#5a6f86" opacity="0.8">${windows}</g>`;
    x += width;
  }
  return `${houses}<rect x="484" y="150" width="20" height="110" fill="#f7e6c4"/><path d="M481 152l13-24 13 24z" fill="#c4553a"/><circle cx="494" cy="168" r="6" fill="#fff" stroke="#5a6f86" stroke-width="2"/>`;
}

function wood(): string {
  const random = randomFrom(33);
  return Array.from({ length: 70 }, (_, i) => {
    const [x, r] = [(i + random() * 0.8) * (WIDTH / 70), between(random, 13, 30)];
    // A crown's lower end lies below 262, so the ground that starts at 256 covers it and leaves no
    // gap.
    const y = 262 - r * between(random, 0.2, 1);
    const colour = pick(random, ['#1f7a34', '#26893c', '#186a2b', '#2f9445']);
    return around(
      x,
      40,
      (at) =>
        `<ellipse cx="${at.toFixed(1)}" cy="${y.toFixed(1)}" rx="${r.toFixed(1)}" ry="${(r * 1.15).toFixed(1)}" fill="${colour}"/>`,
    );
  }).join('');
}

/**
 * The sky needs a gradient with the id `sky` in the document around it; whoever uses these
 * drawings must define it.
 */
export const layers: Record<keyof typeof LAYERS, () => string> = {
  sky: () => `<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#sky)"/>${clouds()}`,
  hills: () =>
    ridge(228, 130, 5, 4, '#9fc3cf') +
    ridge(246, 90, 7, 8, '#82b295') +
    town() +
    ridge(282, 50, 9, 15, '#5e9d63'),
  trees: () => `${wood()}<rect y="256" width="${WIDTH}" height="224" fill="#12611f"/>`,
};

/** What lies behind the race track: the sky, the hills before it, and the trees before them. */
export async function drawRaceBackground(): Promise<void> {
  // A nested svg cuts off what goes past its box, so the repeated shapes don't spill into the next
  // layer.
  const body = Object.entries(LAYERS).map(
    ([name, top]) =>
      `<svg x="5" y="${top}" width="${WIDTH}" height="${HEIGHT}">${layers[name as keyof typeof LAYERS]()}</svg>`,
  );
  const sky = `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#3f9be8"/><stop offset="0.55" stop-color="#cdeafb"/></linearGradient>`;
  const [width, height] = [WIDTH + 10, HEIGHT * 3 + 30];
  const picture = drawn(width, height, `<defs>${sky}</defs>${body.join('')}`, width * SHARP);
  await save(publicFile(`race/images/background@${SHARP}x.png`), await palettePng(picture));
}
