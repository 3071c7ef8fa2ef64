import { readFile } from 'node:fs/promises';
import { chromium, type Page } from 'playwright-core';
import { publicFile } from '../kit/files';
import { filmInPieces } from './pieces';
import { webm } from './webm';

export interface Film {
  width: number;
  height: number;
  seconds: number;
  /** Where it begins in what is drawn, in seconds. */
  start?: number;
  /** A second. */
  pictures: number;
  bitsPerSecond?: number;
  /**
   * Instead, for films in which little moves: how coarse every picture may be, 0 to 63, however much that takes. Those that
   * show by themselves would be blurred otherwise.
   */
  coarseness?: number;
  /** It can be got into so often, in seconds. Each such moment weighs as much as a picture. */
  wholeEvery?: number;
  /** Pictures that are drawn with, by their path in the public folder. */
  from: readonly string[];
  /** Runs inside a browser: it knows nothing but what it is given. */
  draw(context: CanvasRenderingContext2D, images: readonly HTMLImageElement[], seconds: number): void;
}

const WHOLE_EVERY = 2;

/** Films what a function draws, picture by picture, however long each takes. */
export async function filmed(film: Film): Promise<Buffer> {
  const { pictures } = await packed(film, 'vp09.00.50.08');
  return webm(pictures, film);
}

/** The same for a broadcast, which devices play without a helper. */
export async function broadcast(film: Film): Promise<Buffer> {
  const { pictures, setup } = await packed(film, 'avc1.42001f');
  return filmInPieces(pictures, { ...film, setup });
}

async function packed({ from, draw, ...order }: Film, codec: string) {
  const images = await Promise.all(
    from.map(
      async (path) => `data:image/jpeg;base64,${(await readFile(publicFile(path))).toString('base64')}`,
    ),
  );
  return onPage(draw, async (page) => {
    const { packed, setup } = await page.evaluate(pack, { wholeEvery: WHOLE_EVERY, ...order, codec, images });
    const pictures = packed.map(({ text, ...one }) => ({ ...one, bytes: Buffer.from(text, 'base64') }));
    return { pictures, setup: Buffer.from(setup) };
  });
}

/** Single pictures of a film that needs no others. */
export function stillsOf(
  { draw, width, height, start = 0 }: Film,
  times: readonly number[],
): Promise<Buffer[]> {
  return onPage(draw, async (page) => {
    const pictures = await page.evaluate(still, { width, height, times: times.map((time) => start + time) });
    return pictures.map((data) => Buffer.from(data.slice(data.indexOf(',') + 1), 'base64'));
  });
}

/** Works on an empty page that knows the function. */
async function onPage<T>(draw: Film['draw'], work: (page: Page) => Promise<T>): Promise<T> {
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: ['--disable-background-networking'],
  });
  try {
    const page = await browser.newPage();
    // Only pages of a safe address may pack films.
    await page.route('**', (route) => route.fulfill({ contentType: 'text/html', body: '' }));
    await page.goto('http://localhost/');
    // The runner of these scripts marks functions with their names; the browser has no such helper.
    await page.evaluate('globalThis.__name = (made) => made');
    await page.evaluate(`globalThis.film = { ${draw.toString()} }`);
    return await work(page);
  } finally {
    await browser.close();
  }
}

type Order = Required<Pick<Film, 'wholeEvery'>> &
  Omit<Film, 'from' | 'draw'> & { codec: string; images: string[] };

/** Runs inside the browser. */
function still({ width, height, times }: { width: number; height: number; times: number[] }): string[] {
  const { draw } = (globalThis as unknown as { film: Pick<Film, 'draw'> }).film;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  return times.map((time) => {
    draw(context, [], time);
    return canvas.toDataURL('image/png');
  });
}

/** Runs inside the browser. */
async function pack({
  width,
  height,
  images,
  seconds,
  start = 0,
  pictures,
  bitsPerSecond,
  coarseness,
  codec,
  wholeEvery,
}: Order) {
  const { draw } = (globalThis as unknown as { film: Pick<Film, 'draw'> }).film;
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  const loaded = await Promise.all(
    images.map(async (src) => {
      const image = Object.assign(new Image(), { src });
      await image.decode();
      return image;
    }),
  );
  const packed: { time: number; isWhole: boolean; text: string }[] = [];
  /** What players have to know of the pictures beforehand. */
  let setup: number[] = [];
  const encoder = new VideoEncoder({
    output(chunk, about) {
      const description = about?.decoderConfig?.description;
      if (description) setup = [...new Uint8Array(description as ArrayBuffer)];
      const bytes = new Uint8Array(chunk.byteLength);
      chunk.copyTo(bytes);
      let text = '';
      for (const byte of bytes) text += String.fromCharCode(byte);
      packed.push({
        time: Math.round(chunk.timestamp / 1000),
        isWhole: chunk.type === 'key',
        text: btoa(text),
      });
    },
    error: (fault) => console.error(fault),
  });
  const rate = coarseness === undefined ? { bitrate: bitsPerSecond } : { bitrateMode: 'quantizer' as const };
  encoder.configure({ codec, width, height, framerate: pictures, ...rate });
  for (let at = 0; at < seconds * pictures; at += 1) {
    draw(context, loaded, start + at / pictures);
    const frame = new VideoFrame(canvas, { timestamp: (at * 1e6) / pictures });
    encoder.encode(frame, {
      keyFrame: at % (wholeEvery * pictures) === 0,
      ...(coarseness !== undefined && { vp9: { quantizer: coarseness } }),
    });
    frame.close();
    while (encoder.encodeQueueSize > 4) await new Promise((resolve) => setTimeout(resolve, 5));
  }
  await encoder.flush();
  return { packed, setup };
}
