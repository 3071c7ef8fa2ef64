import { readFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import { publicFile, save } from '../kit/files';

const SIZE = { width: 640, height: 360 };
const SECONDS = 12;
const PICTURES = ['rooms/plaza/thumbnail.jpg', 'rooms/lounge/thumbnail.jpg', 'rooms/workshop/thumbnail.jpg'];

/** A short film for the screens of the demo world: a walk through its places. Takes as long as it lasts. */
export async function buildFilms(): Promise<void> {
  const pictures = await Promise.all(
    PICTURES.map(
      async (path) => `data:image/jpeg;base64,${(await readFile(publicFile(path))).toString('base64')}`,
    ),
  );
  const browser = await chromium.launch({
    executablePath: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
    args: ['--disable-background-networking'],
  });
  try {
    const page = await browser.newPage();
    // The runner of these scripts marks functions with their names; the browser has no such helper.
    await page.evaluate('globalThis.__name = (made) => made');
    const film = await page.evaluate(record, { ...SIZE, pictures, seconds: SECONDS });
    await save(publicFile('films/places.webm'), Buffer.from(film, 'base64'));
  } finally {
    await browser.close();
  }
}

interface Order {
  width: number;
  height: number;
  pictures: string[];
  seconds: number;
}

/** Runs inside the browser: each picture drifts by and gives way to the next. The end fades into the beginning. */
async function record({ width, height, pictures, seconds }: Order): Promise<string> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d')!;
  const images = await Promise.all(
    pictures.map(async (src) => {
      const image = Object.assign(new Image(), { src });
      await image.decode();
      return image;
    }),
  );
  const show = (image: HTMLImageElement, part: number, opacity: number, leftwards: boolean) => {
    const scale = Math.max(width / image.width, height / image.height) * (1.12 + part * 0.1);
    const spare = image.width * scale - width;
    context.globalAlpha = opacity;
    context.drawImage(
      image,
      -spare * (leftwards ? 1 - part : part),
      (height - image.height * scale) / 2,
      image.width * scale,
      image.height * scale,
    );
  };
  const recorder = new MediaRecorder(canvas.captureStream(24), {
    mimeType: 'video/webm;codecs=vp8',
    videoBitsPerSecond: 700_000,
  });
  const pieces: Blob[] = [];
  recorder.ondataavailable = ({ data }) => pieces.push(data);
  const done = new Promise((resolve) => (recorder.onstop = resolve));
  const began = performance.now();
  const each = seconds / images.length;
  recorder.start();
  await new Promise<void>((resolve) => {
    const draw = () => {
      const time = (performance.now() - began) / 1000;
      const at = Math.floor(time / each) % images.length;
      const part = (time % each) / each;
      show(images[at]!, part, 1, at % 2 === 0);
      const next = (at + 1) % images.length;
      if (part > 0.85) show(images[next]!, 0, (part - 0.85) / 0.15, next % 2 === 0);
      if (time < seconds) requestAnimationFrame(draw);
      else resolve();
    };
    draw();
  });
  recorder.stop();
  await done;
  const bytes = new Uint8Array(await new Blob(pieces).arrayBuffer());
  let text = '';
  for (const byte of bytes) text += String.fromCharCode(byte);
  return btoa(text);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildFilms();
