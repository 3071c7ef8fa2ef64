/*
 * Puts the race's things and roadside boards on one sheet and saves it with a reduced palette.
 * Things and the boards' posts are one SVG in sheet units, drawn three times as large. The boards'
 * faces are made apart, already in the enlarged pixels, and laid over that picture. Both ways read
 * the same boxes, so a board's post and face move together.
 */
import sharp from 'sharp';
import { drawn, INK, mark, palettePng, svg } from '../kit/draw';
import { emojiDrawing, publicFile, save } from '../kit/files';
import { car, paints, truck } from './car';
import { flags, podium, signal, tyres } from './things';

/** Near the camera things stand several times as large as on the sheet: each of its pixels is drawn as so many. */
const SHARP = 3;

/**
 * In sheet units, before `SHARP`. The race finds things by these numbers, so a box can't move here
 * alone.
 */
type Box = readonly [x: number, y: number, width: number, height: number];

/** Where the race looks for each thing on the sheet. */
const things: [box: Box, body: string][] = [
  [[1205, 1, 282, 309], podium],
  [[530, 1160, 200, 300], signal],
  [[5, 1097, 240, 155], tyres],
  [[929, 897, 235, 118], flags],
  [[1383, 550, 80, 36], truck],
  [[1383, 665, 80, 36], car(36, paints.caju)],
  [[1383, 772, 80, 36], car(36, paints.menta, 0, INK.manga)],
  [[1383, 833, 80, 36], car(36, paints.uva)],
  [[1383, 906, 80, 36], car(36, paints.nuvem, 0, INK.caju)],
  [[1383, 961, 80, 45], car(45, paints.manga, -1)],
  [[1295, 1018, 80, 45], car(45, paints.manga)],
  [[1385, 1018, 80, 45], car(45, paints.manga, 1)],
  [[995, 480, 80, 41], car(41, paints.manga, -1)],
  [[1085, 480, 80, 41], car(41, paints.manga)],
  [[995, 531, 80, 41], car(41, paints.manga, 1)],
];

/**
 * `photo` wins over `emoji`, and then `ground` isn't used; with neither, the board shows `mark`.
 */
interface Board {
  box: Box;
  /** A finished picture, or an emoji's letters on a plain ground. */
  photo?: string;
  emoji?: string;
  ground?: string;
}

const boards: Board[] = [
  { box: [625, 375, 300, 170], photo: 'rooms/plaza/thumbnail.jpg' },
  { box: [245, 1262, 215, 220], ground: INK.azul },
  { box: [5, 1262, 230, 220], emoji: '2615', ground: '#f7d9a8' },
  { box: [1205, 314, 268, 166], emoji: '1f3b8', ground: '#ffb61e' },
  { box: [5, 897, 298, 190], photo: 'rooms/lounge/thumbnail.jpg' },
  { box: [488, 555, 298, 190], photo: 'rooms/workshop/thumbnail.jpg' },
  { box: [313, 897, 298, 190], emoji: '1f366', ground: '#a7dcd4' },
  { box: [230, 5, 385, 265], photo: 'cell/388104.jpg' },
  { box: [150, 555, 328, 282], emoji: '1f389', ground: '#f4a3b5' },
];

/**
 * The lowest part of a board's box, left free for the posts; the panel takes the height above it.
 */
const LEGS = 34;
const FRAME = 7;

/**
 * The posts begin 4 units above the panel's lower edge, and the panel is painted over their tops.
 */
const posts = ([x, y, width, height]: Box) => `
  <g fill="#4a5568"><rect x="${x + width * 0.22}" y="${y + height - LEGS - 4}" width="12" height="${LEGS + 4}"/>
  <rect x="${x + width * 0.78 - 12}" y="${y + height - LEGS - 4}" width="12" height="${LEGS + 4}"/></g>
  <rect x="${x}" y="${y}" width="${width}" height="${height - LEGS}" rx="8" fill="${INK.noite}"/>`;

async function board({ box, photo, emoji, ground = '#fff' }: Board) {
  const [x, y, width, height] = box.map((value) => value * SHARP) as [number, number, number, number];
  // What the frame leaves free, in enlarged pixels: a box of 300 by 170 gives 858 by 366.
  const size = { width: width - 2 * FRAME * SHARP, height: height - (LEGS + 2 * FRAME) * SHARP };
  const place = { left: x + FRAME * SHARP, top: y + FRAME * SHARP };
  // Resizing to both measures fills the face and crops what is too long, without stretching. The
  // photo must be there already, or the whole sheet fails.
  if (photo) return [{ input: await sharp(publicFile(photo)).resize(size).png().toBuffer(), ...place }];
  const side = Math.round(Math.min(size.width, size.height) * 0.82);
  // Halves would not do, as sharp takes whole pixels for a layer's place: for the box at 5, 1262
  // the left side comes to 148.5 and becomes 149.
  const middle = {
    left: Math.round(place.left + (size.width - side) / 2),
    top: Math.round(place.top + (size.height - side) / 2),
  };
  const sign = emoji
    ? await sharp(emojiDrawing(emoji)).resize(side).toBuffer()
    : svg(side, side, `<g transform="scale(${side / 32})">${mark}</g>`);
  return [
    { input: svg(size.width, size.height, `<rect width="100%" height="100%" fill="${ground}"/>`), ...place },
    { input: sign, ...middle },
  ];
}

/** Cars, boards and all that stands beside the race track. */
export async function drawRaceSprites(): Promise<void> {
  const nested = things.map(
    ([[x, y, width, height], body]) =>
      `<svg x="${x}" y="${y}" width="${width}" height="${height}">${body}</svg>`,
  );
  // The boxes reach 1487 to the right and 1482 down; one placed further out needs a larger sheet.
  const [width, height] = [1490, 1485];
  const body = nested.join('') + boards.map(({ box }) => posts(box)).join('');
  // `Promise.all` keeps the order of the boards, and flattening keeps each ground before its sign,
  // which would otherwise be hidden.
  const layers = (await Promise.all(boards.map(board))).flat();
  const joined = await drawn(width, height, body, width * SHARP)
    .composite(layers)
    .png()
    .toBuffer();
  await save(publicFile(`race/images/sprites@${SHARP}x.png`), await palettePng(sharp(joined), 256, 0.35));
}
