/*
 * Holds pictures as data: each entry pairs the file it belongs in with a sharp picture drawn from
 * SVG. Plain drawings need nothing more, while composed ones also name a ready emoji and say how
 * large it is and where it lies on the ground. The small functions turn a few colours or a path
 * into such entries, and the three exported lists are what a builder walks through to save them.
 * The entries are made when the module loads; writing them is left to whoever imports the lists.
 */
import type { Sharp } from 'sharp';
import { drawn, INK } from '../kit/draw';
import { DEFAULT_WORLD, publicFile, storedFile } from '../kit/files';

export interface Drawing {
  file: string;
  picture: Sharp;
}

/** A ready drawing laid on a drawn ground. */
export interface Composed extends Drawing {
  /**
   * Hexadecimal code points of the emoji, joined by hyphens where there is more than one, as in
   * 1f5bc-fe0f.
   */
  letters: string;
  /**
   * Width in pixels to which the emoji is scaled. It has to fit within the ground, as sharp
   * refuses to lay a larger picture on a smaller one.
   */
  size: number;
  /**
   * Left and top count from the upper left corner of the ground, in its pixels. On the ground of
   * 320 by 240 an emoji of 176 is centred by (320 − 176) / 2 = 72.
   */
  left: number;
  top: number;
}

/**
 * Head and shoulders share one colour and are kept apart by a gap: the head ends at y = 37 and the
 * arc of the shoulders peaks at 41.
 */
const person = (ground: string, body: string) => `
  <rect width="64" height="64" fill="${ground}"/>
  <circle cx="32" cy="26" r="11" fill="${body}"/>
  <path d="M10 64V60a22 19 0 0 1 44 0v4z" fill="${body}"/>`;

/**
 * The sign has to be a path about the point 24, 24 in a square of 48. Both signs run from 15 to
 * 33, well inside the disc, which ends 3 units before the edge.
 */
const round = (ground: string, line: string, sign: string) => `
  <circle cx="24" cy="24" r="21" fill="${ground}"/>
  <path d="${sign}" fill="none" stroke="${line}" stroke-width="4.5" stroke-linecap="round"/>`;
const PLUS = 'M24 15v18M15 24h18';
const MINUS = 'M15 24h18';

/**
 * The body is written in units and comes out in pixels: 48 units at 96 pixels doubles each
 * measure. The path is taken as a public file, so a stored one has to be written out as an entry
 * of its own, like the last in the list.
 */
const page = (path: string, units: number, pixels: number, body: string): Drawing => ({
  file: publicFile(path),
  picture: drawn(units, units, body, pixels),
});

/** The way to the next place, as it lies on a disc in a panorama. */
const direction = `
  <defs><radialGradient id="g"><stop offset="0.55" stop-color="${INK.noite}" stop-opacity="0.62"/>
    <stop offset="1" stop-color="${INK.noite}" stop-opacity="0.36"/></radialGradient></defs>
  <circle cx="64" cy="64" r="60" fill="url(#g)"/>
  <circle cx="64" cy="64" r="57" fill="none" stroke="#fff" stroke-width="6"/>
  <g fill="none" stroke="#fff" stroke-width="11" stroke-linecap="round" stroke-linejoin="round">
    <path d="m40 60 24-24 24 24"/><path d="m40 88 24-24 24 24" opacity="0.55"/>
  </g>`;

export const drawings: Drawing[] = [
  page('game-ui/desk/g4421.png', 48, 96, round('#fff', INK.azul, PLUS)),
  page('game-ui/desk/g6501.png', 48, 96, round(INK.manga, INK.noite, PLUS)),
  page('game-ui/desk/g4415.png', 48, 96, round('#fff', INK.azul, MINUS)),
  page('game-ui/desk/g6631.png', 48, 96, round(INK.manga, INK.noite, MINUS)),
  page('images/invited.png', 64, 256, person('#ffe2a6', '#a86400')),
  // An empty place in a grid: dark on light screens, and hardly seen over a world.
  page(
    'avatars/black.png',
    64,
    64,
    `<rect width="64" height="64" rx="10" fill="${INK.noite}" opacity="0.14"/>`,
  ),
  page(
    'landingstyle/choose.png',
    64,
    192,
    `<rect x="3" y="3" width="58" height="58" rx="12" fill="#e9edf9" stroke="${INK.azul}" stroke-width="3" stroke-dasharray="6.5 5"/>
    <path d="M32 42V21m-9 8 9-9 9 9M21 46h22" fill="none" stroke="${INK.azul}" stroke-width="4.5" stroke-linecap="round" stroke-linejoin="round"/>`,
  ),
  { file: storedFile('icons/direction.png'), picture: drawn(128, 128, direction, 256) },
];

/**
 * The ground measures 128. The emoji covers 4 to 108 and the disc with the plus 82 to 126, so they
 * share a corner, and there the emoji lies on top because it is added last.
 */
const addTo = (path: string, letters: string): Composed => ({
  file: publicFile(path),
  letters,
  size: 104,
  left: 4,
  top: 4,
  picture: drawn(
    128,
    128,
    `<circle cx="104" cy="104" r="22" fill="${INK.azul}"/><path d="M104 93v22M93 104h22" stroke="#fff" stroke-width="6" stroke-linecap="round"/>`,
  ),
});

/** A drawing before a plain ground, and the sign of somebody on the air. */
export const badges: Composed[] = [
  addTo('game-ui/medias/13916632.png', '1f9e9'),
  addTo('game-ui/medias/12712143.png', '1f5bc-fe0f'),
  {
    file: publicFile('img/streamyard.png'),
    letters: '1f3a5',
    size: 176,
    left: 72,
    top: 46,
    picture: drawn(
      320,
      240,
      `<rect width="320" height="240" fill="${INK.noite}"/>
      <g fill="none" stroke="${INK.caju}" stroke-width="9" stroke-linecap="round">
        <path d="M262 60a84 84 0 0 1 0 120M58 180a84 84 0 0 1 0-120"/>
        <path d="M284 38a116 116 0 0 1 0 164M36 202a116 116 0 0 1 0-164" opacity="0.5"/>
      </g>`,
    ),
  },
];

/**
 * SVG paints in the order written, so the dashed border comes after the stripes and stays whole.
 * Four stripes at steps of 57 fill the 228 of the lawn, and each takes half a step, 28.5, which
 * leaves equal bands of the lighter green.
 */
const lawn = `<rect width="256" height="256" fill="#c9b48c"/>
  <rect x="14" y="14" width="228" height="228" rx="14" fill="#8dbb63"/>
  <g fill="#7dac55">${[0, 1, 2, 3].map((i) => `<rect x="${14 + i * 57}" y="14" width="28.5" height="228"/>`).join('')}</g>
  <rect x="14" y="14" width="228" height="228" rx="14" fill="none" stroke="#fff" stroke-width="5" stroke-dasharray="16 12"/>`;

/**
 * The border is two strokes on the same rectangle: an unbroken dark one, then dashes of 18 with
 * gaps of 18 through which the dark one shows. The other way round, the dashes would be hidden.
 */
const site = `<rect width="256" height="256" fill="#c9b48c"/>
  <rect x="14" y="14" width="228" height="228" rx="14" fill="#d9b77a"/>
  <path d="M30 190q60-30 110 4t92-14v42H30zM34 60q50-20 80 4t60 0v-26H34z" fill="#c79f5c" opacity="0.5"/>
  <rect x="17" y="17" width="222" height="222" rx="12" fill="none" stroke="${INK.noite}" stroke-width="10"/>
  <rect x="17" y="17" width="222" height="222" rx="12" fill="none" stroke="${INK.manga}" stroke-width="10" stroke-dasharray="18 18"/>`;

/**
 * The emoji is centred on a ground of 256: a size of 130 gives 63 on each side and the usual 150
 * gives 53. Keep the size even, since sharp takes only whole pixels for left and top.
 */
const plot = (path: string, ground: string, letters: string, size = 150): Composed => ({
  file: storedFile(path),
  letters,
  size,
  left: (256 - size) / 2,
  top: (256 - size) / 2,
  picture: drawn(256, 256, ground),
});

/** Plots of land, seen from above as they lie on the map. */
export const plots: Composed[] = [
  plot(`${DEFAULT_WORLD}/maps/trade.png`, lawn, '1f3f7-fe0f', 130),
  plot(`${DEFAULT_WORLD}/maps/construct.png`, site, '1f3d7-fe0f'),
  plot(`${DEFAULT_WORLD}/predios/terreno.png`, lawn, '1f333'),
  plot('gameImages/buildings/building.png', lawn, '1f3e2', 170),
];
