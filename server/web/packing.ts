import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { readFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';

const brotli = promisify(brotliCompress);
const zip = promisify(gzip);

export type Encoding = 'br' | 'gzip';

export function encodingFor(accepted: string | undefined): Encoding | undefined {
  if (/\bbr\b/.test(accepted ?? '')) return 'br';
  return /\bgzip\b/.test(accepted ?? '') ? 'gzip' : undefined;
}

const room = 64 * 2 ** 20;

/** Compresses each file once and keeps the result, the most recently used ones first. */
export class Packed {
  private readonly packs = new Map<string, Promise<Buffer>>();
  private size = 0;

  /** `state` changes with the file's content. */
  async get(path: string, state: string, encoding: Encoding): Promise<Buffer> {
    const key = `${path} ${state} ${encoding}`;
    const known = this.packs.get(key);
    if (known) {
      this.packs.delete(key);
      this.packs.set(key, known);
      return known;
    }
    const packing = pack(path, encoding);
    this.packs.set(key, packing);
    packing.then(
      (bytes) => this.makeRoom(bytes.length),
      () => this.packs.delete(key),
    );
    return packing;
  }

  private async makeRoom(added: number): Promise<void> {
    this.size += added;
    for (const [key, pack] of this.packs) {
      if (this.size <= room) return;
      this.packs.delete(key);
      this.size -= (await pack.catch(() => Buffer.alloc(0))).length;
    }
  }
}

/** The best level takes seconds for a large script. */
const LEVELS = { quick: 6, best: 11 };

export const press = (bytes: Buffer, level: keyof typeof LEVELS): Promise<Buffer> =>
  brotli(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: LEVELS[level] } });

/** Where a build leaves a script that it has packed already (`tools/pages/pack.ts`). */
export const packBeside = (path: string): string => join(dirname(path), `.${basename(path)}.br`);

async function pack(path: string, encoding: Encoding): Promise<Buffer> {
  if (encoding === 'gzip') return zip(await readFile(path), { level: 6 });
  return readFile(packBeside(path)).catch(async () => press(await readFile(path), 'quick'));
}
