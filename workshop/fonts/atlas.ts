/*
 * Draws each character as a small picture of distances to its outline, packs these into one
 * texture of fixed width, and describes where each lies and how far the pen moves after it. Every
 * letter is first drawn at 0, 0; packing then writes its real place into the same object, so the
 * layers and the description have to be made after that. Sizes, offsets and kernings are in pixels
 * at the drawing size.
 */
import type { Font, Glyph } from 'opentype.js';
import sharp from 'sharp';
import { distances } from './distance';
import { outline } from './outline';

const SIZE = 40;
/** Pixels between the darkest and the brightest value around an edge. */
const RANGE = 4;
/**
 * Values stop changing RANGE / 2 = 2 pixels away from an edge, so a margin of 3 leaves room for
 * the whole slope within the letter's own picture.
 */
const EDGE = RANGE / 2 + 1;
const WIDTH = 512;

export interface Letter {
  id: number;
  char: string;
  width: number;
  height: number;
  xoffset: number;
  yoffset: number;
  xadvance: number;
  x: number;
  y: number;
  page: 0;
  chnl: 15;
}

interface Drawn {
  letter: Letter;
  pixels: Buffer;
}

function draw(glyph: Glyph, char: string, font: Font, base: number): Drawn {
  const path = glyph.getPath(0, 0, SIZE);
  const box = path.getBoundingBox();
  const empty = path.commands.length === 0;
  const [left, top] = empty ? [0, 0] : [Math.floor(box.x1) - EDGE, Math.floor(box.y1) - EDGE];
  const width = empty ? 0 : Math.ceil(box.x2) + EDGE - left;
  const height = empty ? 0 : Math.ceil(box.y2) + EDGE - top;
  const pixels = Buffer.alloc(width * height * 3);
  const pieces = outline(path);
  for (let i = 0; i < width * height; i++) {
    const sides = distances(pieces, left + (i % width) + 0.5, top + Math.floor(i / width) + 0.5);
    sides.forEach((side, channel) => {
      // The edge itself gives 0.5, stored as 128; one pixel inside gives 0.75, stored as 191; from
      // two pixels on it stays at 255 inside and 0 outside.
      pixels[i * 3 + channel] = Math.round(255 * Math.min(1, Math.max(0, 0.5 + side / RANGE)));
    });
  }
  const advance = ((glyph.advanceWidth ?? 0) * SIZE) / font.unitsPerEm;
  // In the path y runs downwards from the baseline, so top is negative above it: a base of 37 and
  // a top of -32 put the picture 5 pixels below the line's top.
  const place = { width, height, xoffset: left, yoffset: base + top, xadvance: advance, x: 0, y: 0 };
  return { letter: { id: char.codePointAt(0)!, char, ...place, page: 0, chnl: 15 }, pixels };
}

/** Places the letters in rows, the tall ones first, and gives the height that they need. */
function pack(letters: Letter[]): number {
  let [x, y, row] = [1, 1, 0];
  for (const letter of [...letters].sort((a, b) => b.height - a.height || a.id - b.id)) {
    // A letter 30 wide still fits at x = 481, as 481 + 30 + 1 is 512; at 482 it starts a new row
    // below the tallest letter of this one.
    if (x + letter.width + 1 > WIDTH) [x, y, row] = [1, y + row + 1, 0];
    [letter.x, letter.y] = [x, y];
    x += letter.width + 1;
    row = Math.max(row, letter.height);
  }
  return 2 ** Math.ceil(Math.log2(y + row + 1));
}

/** A font as distances from its outlines, which stay sharp however near one comes, and its description. */
export async function atlas(font: Font, chars: readonly string[]) {
  const base = Math.round((font.ascender * SIZE) / font.unitsPerEm);
  const lineHeight = Math.round(((font.ascender - font.descender) * SIZE) / font.unitsPerEm);
  const drawn = chars.map((char) => draw(font.charToGlyph(char), char, font, base));
  const letters = drawn.map(({ letter }) => letter);
  const height = pack(letters);
  // Blanks such as the space have no pixels to lay in, yet stay in the description for their
  // advance.
  const layers = drawn.flatMap(({ letter, pixels }) =>
    letter.width
      ? [
          {
            input: pixels,
            raw: { width: letter.width, height: letter.height, channels: 3 as const },
            left: letter.x,
            top: letter.y,
          },
        ]
      : [],
  );
  const image = await sharp({ create: { width: WIDTH, height, channels: 3, background: '#000' } })
    .composite(layers)
    .png({ compressionLevel: 9 })
    .toBuffer();
  const description = {
    chars: letters,
    info: {
      face: 'Roboto',
      size: SIZE,
      bold: 0,
      italic: 0,
      charset: chars,
      unicode: 1,
      stretchH: 100,
      smooth: 1,
      aa: 1,
      padding: [0, 0, 0, 0],
      spacing: [1, 1],
      outline: 0,
    },
    common: {
      lineHeight,
      base,
      scaleW: WIDTH,
      scaleH: height,
      pages: 1,
      packed: 0,
      alphaChnl: 0,
      redChnl: 0,
      greenChnl: 0,
      blueChnl: 0,
    },
    distanceField: { fieldType: 'msdf', distanceRange: RANGE },
    kernings: kernings(font, chars),
  };
  return { image, description };
}

function kernings(font: Font, chars: readonly string[]) {
  const letters = chars.filter((char) => /[A-Za-zÀ-ÿ.,]/u.test(char));
  return letters.flatMap((first) =>
    letters.flatMap((second) => {
      const amount =
        (font.getKerningValue(font.charToGlyph(first), font.charToGlyph(second)) * SIZE) / font.unitsPerEm;
      // Order matters, so both AV and VA are asked for. At 2048 units per em, -10 units are -0.20
      // pixels and are dropped, while -20 are kept as -0.39.
      return Math.abs(amount) < 0.3
        ? []
        : [{ first: first.codePointAt(0), second: second.codePointAt(0), amount: Number(amount.toFixed(2)) }];
    }),
  );
}
