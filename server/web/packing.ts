import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { readFile } from 'node:fs/promises';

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

async function pack(path: string, encoding: Encoding): Promise<Buffer> {
  const bytes = await readFile(path);
  // The best levels take seconds for a large script, while somebody waits.
  if (encoding === 'br') return brotli(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } });
  return zip(bytes, { level: 6 });
}
