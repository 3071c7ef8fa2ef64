/*
 * Draws a picture of 512 by 512 from a text and a number, and encodes it as PNG without an image
 * library. Words in the text choose the colours of sky and land, while a hash of both inputs
 * places the sun and shapes the hills. The colour of each pixel is worked out on its own, and png
 * gathers them into rows and wraps these in chunks.
 */
import { createHash } from 'node:crypto';
import { crc32, deflateSync } from 'node:zlib';

type Colour = readonly [red: number, green: number, blue: number];

const SIZE = 512;

/** Words that steer the colours; all others only make one picture differ from the next. */
const SKIES: [word: RegExp, high: Colour, low: Colour][] = [
  [/noite|noche|night|escur|dark|lua|moon/i, [14, 18, 54], [70, 62, 122]],
  [/sol|sun|dia|day|amarel|yellow|verão|summer/i, [92, 170, 240], [255, 226, 150]],
  [/mar|sea|azul|blue|água|agua|water/i, [40, 112, 200], [160, 220, 240]],
  [/verde|green|flor|mata|forest|bosque/i, [110, 190, 200], [226, 240, 196]],
  [/vermelh|roj|red|fogo|fuego|fire/i, [120, 28, 52], [252, 146, 84]],
];
const LANDS: [word: RegExp, land: Colour][] = [
  [/mar|sea|água|agua|water|lago|lake/i, [24, 74, 128]],
  [/neve|nieve|snow|inverno|invierno|winter/i, [214, 226, 240]],
  [/deserto|desierto|desert|areia|arena|sand/i, [206, 150, 92]],
];

/** A small landscape for a text. The same words and number always give the same one. */
export function paint(text: string, number: number): Buffer {
  const seed = createHash('sha256').update(`${number} ${text}`).digest();
  // Turns one byte of the hash into a share from 0 to 1. Each use has its own index, so that sun
  // and hills vary independently.
  const part = (at: number) => seed[at % seed.length]! / 255;
  const chance = SKIES[seed[0]! % SKIES.length]!;
  // The first match wins, and land is looked up separately: 'mar, noite' gets the night sky over
  // water.
  const [, high, low] = SKIES.find(([word]) => word.test(text)) ?? chance;
  const land = LANDS.find(([word]) => word.test(text))?.[1] ?? [42, 110, 92];
  const sun = { x: SIZE * (0.2 + 0.6 * part(1)), y: SIZE * (0.15 + 0.25 * part(2)), r: 26 + 30 * part(3) };
  // Later hills begin lower, at about 246, 312, 379 and 445 pixels, and take on more of the land's
  // colour.
  const hills = [0, 1, 2, 3].map((hill) => ({
    top: SIZE * (0.48 + hill * 0.13),
    wave: (x: number) =>
      Math.sin((x / SIZE) * (3 + 4 * part(4 + hill)) + 6 * part(8 + hill)) * 34 +
      Math.sin((x / SIZE) * (9 + 8 * part(12 + hill)) + 6 * part(16 + hill)) * 10,
    colour: mix(low, land, 0.35 + hill * 0.2),
  }));
  const pixel = (x: number, y: number): Colour => {
    // The last hill that covers a point is the nearest one, so it hides those behind it.
    const hill = hills.findLast(({ top, wave }) => y > top + wave(x));
    if (hill) return hill.colour;
    const sky = mix(high, low, y / (SIZE * 0.7));
    // This is 1 within the sun's disc and falls with distance: two radii away it is 0.5, which the
    // power below turns into about 0.33.
    const glow = sun.r / Math.max(sun.r, Math.hypot(x - sun.x, y - sun.y));
    return mix(sky, [255, 248, 226], glow ** 1.6);
  };
  return png(pixel);
}

const mix = (a: Colour, b: Colour, part: number): Colour => {
  // Callers may pass more than 1, as the sky does below 70 percent of the height; without the
  // limit colours could leave 0 to 255.
  const share = Math.min(1, Math.max(0, part));
  return [0, 1, 2].map((at) => Math.round(a[at]! + (b[at]! - a[at]!) * share)) as unknown as Colour;
};

function png(pixel: (x: number, y: number) => Colour): Buffer {
  // PNG puts a filter byte before each row; it stays 0, which means unfiltered. A row is 1537
  // bytes.
  const line = 1 + SIZE * 3;
  const rows = Buffer.alloc(line * SIZE);
  for (let y = 0; y < SIZE; y++) for (let x = 0; x < SIZE; x++) rows.set(pixel(x, y), y * line + 1 + x * 3);
  const head = Buffer.alloc(13);
  head.writeUInt32BE(SIZE, 0);
  head.writeUInt32BE(SIZE, 4);
  // Eight bits per channel, then colour type 2, which is RGB without transparency; this must agree
  // with three bytes per pixel in the rows.
  head.set([8, 2, 0, 0, 0], 8);
  const signature = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
  return Buffer.concat([
    signature,
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/**
 * The length counts only the data, but the checksum covers the name as well. An empty IEND
 * therefore has length 0 and takes 12 bytes.
 */
function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}
