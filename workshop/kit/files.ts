import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = fileURLToPath(new URL('../../', import.meta.url));

/** The world that the platform opens by default; its folder in the file storage holds what all 2D rooms share. */
export const DEFAULT_WORLD = 'events/1592880902713';

/** Served at `/assets/` and the path. */
export const publicFile = (path: string) => join(ROOT, 'assets/public', path);

/** Answers at the file storage's address for the path. */
export const storedFile = (path: string) => join(ROOT, 'assets/storage', path);

export async function save(file: string, bytes: Uint8Array | string): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  await writeFile(file, bytes);
}

/** A file of an installed package. */
export const packaged = (name: string, path: string) => join(ROOT, 'workshop/node_modules', name, path);

/** The drawing of an emoji, by the letters that it is filed under. */
export const emojiDrawing = (letters: string) =>
  packaged('@lobehub/fluent-emoji-3d', `assets/${letters}.webp`);
