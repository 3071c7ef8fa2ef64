import { randomUUID } from 'node:crypto';
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { open, rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isGuest } from '../../src/model/ids';
import { Quota, whoAsked, type Payer } from '../fairness/quota';
import { checkRoom, type Store } from '../store';
import { HttpFault } from '../web/http';

export interface StoredFile {
  /** The name of the bytes on disk. It has nothing of the name that an uploader chose. */
  blob: string;
  size: number;
  type: string;
  /** The secret part of the download address. */
  token: string;
  created: number;
  updated: number;
  /** Who stored it; none for the server itself. */
  owner?: string;
  custom?: Record<string, string>;
  cacheControl?: string;
}

/** Whether a file may take the place of the one that is there when it has arrived. */
export type MayReplace = (present: StoredFile | undefined) => boolean;

/** What people stored: records by path in the database, bytes beside it in files with names of their own. */
export class FileRecords {
  private readonly table;
  private readonly folder: string;
  private readonly arriving: string;

  constructor(
    private readonly store: Store,
    dataDir: string,
    private readonly quota = new Quota(store),
  ) {
    this.table = store.table<StoredFile>('files');
    this.folder = join(dataDir, 'files');
    this.arriving = join(dataDir, 'arriving');
    // Uploads that a stop cut off begin anew.
    rmSync(this.arriving, { recursive: true, force: true });
    mkdirSync(this.folder, { recursive: true });
    mkdirSync(this.arriving, { recursive: true });
    quota.recount('files', (path) => {
      const file = this.table.get(path);
      return file ? sizeOf(file) : 0;
    });
    if (store.wasCutOff || quota.begins || quota.isDoubtful) this.sweep();
  }

  get(path: string): StoredFile | undefined {
    return this.table.get(path);
  }

  bytesOf(file: StoredFile): string {
    return join(this.folder, file.blob);
  }

  /** Throws when there is too little room on the disk for so many bytes more. */
  checkRoom(size: number): void {
    checkRoom(this.folder, size);
  }

  /** A place on disk for an upload that is under way. */
  async newArrival(bytes: Uint8Array | Blob = new Uint8Array()): Promise<string> {
    const place = join(this.arriving, randomUUID());
    // The browser's types don't know yet that a stream can be gone through.
    const pieces = bytes instanceof Blob ? (bytes.stream() as unknown as AsyncIterable<Uint8Array>) : bytes;
    await writeFile(place, pieces);
    return place;
  }

  /** Takes over the bytes that arrived at a place; a file that was there before goes. */
  async keep(
    path: string,
    arrival: string,
    about: Pick<StoredFile, 'size' | 'type' | 'owner' | 'custom' | 'cacheControl'>,
    mayReplace: MayReplace = () => true,
    payer = whoAsked(),
  ) {
    const now = Date.now();
    const blob = randomUUID();
    const file: StoredFile = { ...about, blob, token: randomUUID(), created: now, updated: now };
    let before: StoredFile | undefined;
    // At once: what comes beside it finds less room.
    this.weigh(path, file, payer);
    try {
      // What a record names is there after a power cut, too.
      await flushed(arrival);
      await rename(arrival, this.bytesOf(file));
      await this.store.soon(() => {
        before = this.get(path);
        // Somebody else's file may have come while this one was under way.
        if (!mayReplace(before)) throw new HttpFault(403, 'Permission denied.');
        this.table.putSync(path, file);
      });
    } catch (error) {
      this.weigh(path, this.get(path));
      await this.drop(file);
      throw error;
    }
    if (before) await this.drop(before);
    return file;
  }

  /** How many bytes more somebody may store. */
  roomFor(payer: Payer): number {
    return this.quota.room('files', payer);
  }

  private weigh(path: string, file: StoredFile | undefined, payer?: Payer): void {
    this.quota.note('files', [{ place: path, size: sizeOf(file) }], payer);
  }

  private drop(file: StoredFile): Promise<void> {
    return rm(this.bytesOf(file), { force: true });
  }

  async change(path: string, file: StoredFile, payer: Payer): Promise<void> {
    this.weigh(path, file, payer);
    await this.store.soon(() => this.table.putSync(path, { ...file, updated: Date.now() }));
  }

  async move(from: string, to: string): Promise<void> {
    let before: StoredFile | undefined;
    await this.store.soon(() => {
      const file = this.get(from);
      if (!file) throw new HttpFault(404, 'Not Found.');
      this.table.removeSync(from);
      before = this.get(to);
      this.table.putSync(to, file);
    });
    this.weigh(to, this.get(to), whoAsked());
    this.weigh(from, undefined);
    if (before) await this.drop(before);
  }

  async remove(path: string): Promise<void> {
    const file = this.get(path);
    if (!file) return;
    await this.store.soon(() => this.table.removeSync(path));
    this.weigh(path, this.get(path));
    await this.drop(file);
  }

  /** Paths that begin with a text, in order, after a given one. */
  paths(prefix: string, after = ''): Iterable<string> {
    const start = after > prefix ? after : prefix;
    return this.table
      .getKeys({ start, end: `${prefix}\uffff` })
      .filter((path) => path !== after && path.startsWith(prefix));
  }

  /** Bytes whose record was never written, because the server was killed between the two. */
  private sweep(): void {
    const known = new Set<string>();
    for (const { key, value } of this.table.getRange()) {
      known.add(value.blob);
      const { owner: uid } = value;
      const payer = { caller: uid === undefined ? uid : { uid, guest: isGuest(uid) }, machine: '' };
      if (uid !== undefined) this.quota.adopt('files', { place: key, size: sizeOf(value) }, payer);
    }
    for (const blob of readdirSync(this.folder)) if (!known.has(blob)) rmSync(join(this.folder, blob));
  }
}

async function flushed(path: string): Promise<void> {
  const file = await open(path);
  await file.datasync().finally(() => file.close());
}

/** What a file takes: what is said about an empty one is something, too. */
const sizeOf = (file: StoredFile | undefined): number => (file ? file.size + JSON.stringify(file).length : 0);
