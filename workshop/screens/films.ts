/*
 * Describes short looping animations as data and hands them one at a time to `shoot`. A film has a
 * fixed size, a frame count, a delay and a still ground, plus functions of `moment`, which runs
 * through one loop as a fraction. `lay` gives finished pictures to place, such as emoji or photos,
 * while `draw` gives SVG text for what is simply drawn. The motion is built from sines and eased
 * ramps, chosen so that the end of a loop meets its start.
 */
import sharp from 'sharp';
import { INK, mark } from '../kit/draw';
import { publicFile, storedFile } from '../kit/files';
import { place, shoot, type Film } from './film';

const SIDE = 400;
/**
 * One full swing per loop: 0 at both moment 0 and moment 1, so the jump back to the first frame
 * does not show.
 */
const wave = (moment: number) => Math.sin(moment * 2 * Math.PI);
/**
 * Slow at both ends: 0 gives 0, 0.5 gives 0.5 and 1 gives 1. Nothing is clamped here, and an input
 * of 2 would give -4, so callers that stretch the time limit it to 0..1 first.
 */
const ease = (t: number) => t * t * (3 - 2 * t);
const ground = (width: number, height: number, colour: string = INK.azul) =>
  `<rect width="${width}" height="${height}" fill="${colour}"/>`;

/** Dots that light up one after the other. */
const dots = (x: number, y: number, moment: number) =>
  [0, 1, 2]
    .map((i) => {
      // Each dot trails the one before it by 0.16 of a loop, and the negative half of the sine is
      // cut to 0. At moment 0.25 dot 0 is at 1, dot 1 at about 0.54 and dot 2 at 0, so two are
      // coloured and the third rests.
      const lit = Math.max(0, Math.sin((moment - i * 0.16) * 2 * Math.PI));
      return `<circle cx="${x + (i - 1) * 26}" cy="${y - 6 * lit}" r="6" fill="${lit > 0.35 ? INK.manga : '#8fa3ee'}"/>`;
    })
    .join('');

/** The platform's mark while something is on its way. */
const opening: Film = {
  width: 480,
  height: 270,
  frames: 20,
  delay: 70,
  ground: ground(480, 270),
  draw: (moment) =>
    `<g transform="translate(160 ${34 + 3 * wave(moment)}) scale(5)">${mark}</g>${dots(240, 226, moment)}`,
};

const CLOUD = 'M124 262a58 58 0 0 1-6-115 88 88 0 0 1 168-18 66 66 0 0 1 4 133z';

/** Something goes up into a cloud. */
const uploading: Film = {
  width: SIDE,
  height: SIDE,
  frames: 20,
  delay: 60,
  ground: ground(SIDE, SIDE),
  draw: (moment) => {
    // Falls from 70 to -40, which moves the arrow's centre from y 280 up to y 170.
    const rise = 70 - 110 * ease(moment);
    // Fades in during the first fifth and out during the last: moment 0.1 gives 0.50. The arrow is
    // invisible at both ends, which hides its leap back to the bottom.
    const seen = Math.min(1, moment * 5, (1 - moment) * 5).toFixed(2);
    return `<path d="${CLOUD}" fill="#fff"/>
      <g transform="translate(200 ${210 + rise})" opacity="${seen}" fill="none" stroke="${INK.manga}" stroke-width="20" stroke-linecap="round" stroke-linejoin="round">
        <path d="M0 36v-72M-30-8 0-38 30-8"/></g>${dots(200, 340, moment)}`;
  },
};

/** A parcel goes from one hand to the other. */
const transfer: Film = {
  width: SIDE,
  height: 260,
  frames: 24,
  delay: 60,
  ground: `${ground(SIDE, 260)}<path d="M96 150q104-130 208 0" fill="none" stroke="#8fa3ee" stroke-width="6" stroke-linecap="round" stroke-dasharray="1 17"/>`,
  lay: async (moment) => {
    // The parcel arrives at about moment 0.74 and then rests in the right hand until the loop
    // ends. Without the limit `ease` would carry on past 1 and move it away again.
    const way = ease(Math.min(1, moment * 1.35));
    return [
      await place('1faf4', 104, 84, 196),
      await place('1faf3', 104, 316, 196),
      await place('1f381', 76, 88 + 224 * way, 146 - 4 * 66 * way * (1 - way)),
    ];
  },
  // All that moves here is placed by `lay`, so there is no SVG to add.
  draw: () => '',
};

/**
 * `dest-in` keeps the photo only where the rounded rectangle is opaque. The output has to be PNG,
 * because sharp would otherwise keep the source's JPEG format and lose the clear corners.
 */
const face = (person: string, width: number, height: number) =>
  sharp(publicFile(`people/${person}.jpg`))
    .resize(width, height)
    .composite([
      {
        input: Buffer.from(
          `<svg width="${width}" height="${height}"><rect width="${width}" height="${height}" rx="14"/></svg>`,
        ),
        blend: 'dest-in',
      },
    ])
    .png()
    .toBuffer();

/**
 * Top left corners of the two photos, shared by `lay` and `draw` so that the bright frame fits
 * exactly around a face.
 */
const TILES: [x: number, y: number][] = [
  [26, 24],
  [206, 24],
];

/** People who see each other; whoever speaks has a bright frame. */
const meeting: Film = {
  width: 400,
  height: 230,
  frames: 16,
  delay: 110,
  ground: ground(400, 230, INK.noite),
  lay: async () => [
    { input: await face('noor', 168, 168), left: TILES[0]![0], top: TILES[0]![1] },
    { input: await face('leo', 168, 168), left: TILES[1]![0], top: TILES[1]![1] },
  ],
  draw: (moment) => {
    // The left person speaks for the first half of the loop, the right one from 0.5 on.
    const [x, y] = TILES[moment < 0.5 ? 0 : 1]!;
    // Between 8 and 21 pixels high. The sine makes two whole turns per loop, so the bars close
    // smoothly, and the shift of 1.3 per bar keeps them from moving in step.
    const loud = (i: number) => 8 + 13 * Math.abs(Math.sin(moment * 4 * Math.PI + i * 1.3));
    // The bars are centred on y 211, below the photos, which end at 192.
    const bars = [0, 1, 2, 3]
      .map(
        (i) =>
          `<path d="M${x + 66 + i * 12} ${211 - loud(i) / 2}v${loud(i)}" stroke="${INK.manga}" stroke-width="6" stroke-linecap="round"/>`,
      )
      .join('');
    return `<rect x="${x}" y="${y}" width="168" height="168" rx="14" fill="none" stroke="${INK.manga}" stroke-width="6"/>${bars}`;
  },
};

/** Sound that comes from left and right. */
const headphones: Film = {
  width: 400,
  height: 230,
  frames: 16,
  delay: 80,
  ground: ground(400, 230, INK.noite),
  lay: async () => [await place('1f3a7', 150, 200, 115)],
  draw: (moment) =>
    [0, 1, 2]
      .map((i) => {
        // The opacity never drops below 0.25, so resting arcs stay faintly visible. The lag of
        // 0.15 per arc lets the light travel outwards.
        const lit = (0.25 + 0.75 * Math.max(0, Math.sin((moment - i * 0.15) * 2 * Math.PI))).toFixed(2);
        const [reach, half] = [100 + i * 26, 26 + i * 14];
        // `side` mirrors the arc about x 200. For i = 0 the right one starts at x 300 and runs
        // from y 89 to 141, bulging outwards.
        const arc = (side: 1 | -1) =>
          `<path d="M${200 + side * reach} ${115 - half}q${side * half * 0.7} ${half} 0 ${half * 2}"/>`;
        return `<g fill="none" stroke="${INK.manga}" stroke-width="8" stroke-linecap="round" opacity="${lit}">${arc(1)}${arc(-1)}</g>`;
      })
      .join(''),
};

/** A phone is turned on its side: the world gets wide. */
const rotate: Film = {
  width: 400,
  height: 230,
  frames: 24,
  delay: 80,
  ground: ground(400, 230, INK.noite),
  draw: (moment) => {
    // `there` climbs from 0 to 1 between moments 1/6 and 1/2, `back` between 2/3 and 1. Their
    // difference holds the phone at -90 degrees in between and returns it to 0 for the next loop.
    const there = ease(Math.min(1, Math.max(0, moment * 3 - 0.5)));
    const back = ease(Math.min(1, Math.max(0, moment * 3 - 2)));
    const turn = -90 * (there - back);
    // Only the first group turns. The letter shape sits in a group of its own at the same centre,
    // so it stays upright while the phone rotates beneath it.
    return `<g transform="translate(200 115) rotate(${turn})">
        <rect x="-48" y="-88" width="96" height="176" rx="16" fill="#fff"/>
        <rect x="-40" y="-76" width="80" height="152" rx="6" fill="#8ec5f5"/>
      </g>
      <g transform="translate(200 115)">
        <path d="M-34 34v-22a11 11 0 0 1 22 0v22m0-22a11 11 0 0 1 22 0v22" transform="translate(12 -17)" fill="none" stroke="${INK.azul}" stroke-width="9" stroke-linecap="round"/>
      </g>
      <g fill="none" stroke="${INK.manga}" stroke-width="8" stroke-linecap="round" stroke-linejoin="round">
        <path d="M322 62a96 96 0 0 1 0 106M322 62l-2 22M322 62l20 10"/><path d="M78 168a96 96 0 0 1 0-106M78 168l2-22M78 168l-20-10"/>
      </g>`;
  },
};

/**
 * `uploading` is listed twice because it is wanted under two file names.
 */
const films: [file: string, film: Film][] = [
  [publicFile('loadingmovie.gif'), opening],
  [publicFile('images/uploading.gif'), uploading],
  [publicFile('images/LOADING2.webp'), uploading],
  [storedFile('gameImages/transfer.gif'), transfer],
  [publicFile('gifs/videoconf.gif'), meeting],
  [publicFile('gifs/headphone.gif'), headphones],
  [publicFile('gifs/rotate.gif'), rotate],
];

export async function makeFilms(): Promise<void> {
  // One film after the other; if one fails, those after it are not made.
  for (const [file, film] of films) await shoot(file, film);
}
