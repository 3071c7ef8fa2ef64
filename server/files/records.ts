import { randomUUID } from 'node:crypto';
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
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
  /** Bytes by the one who stored them. */
  private readonly weights = new Map<string, number>();

  constructor(
    private readonly store: Store,
    dataDir: string,
  ) {
    this.table = store.table<StoredFile>('files');
    this.folder = join(dataDir, 'files');
    this.arriving = join(dataDir, 'arriving');
    // Uploads that a stop cut off begin anew.
    rmSync(this.arriving, { recursive: true, force: true });
    mkdirSync(this.folder, { recursive: true });
    mkdirSync(this.arriving, { recursive: true });
    this.sweep();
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
  async newArrival(bytes: Uint8Array = new Uint8Array()): Promise<string> {
    const place = join(this.arriving, randomUUID());
    await writeFile(place, bytes);
    return place;
  }

  /** Takes over the bytes that arrived at a place; a file that was there before goes. */
  async keep(
    path: string,
    arrival: string,
    about: Pick<StoredFile, 'size' | 'type' | 'owner' | 'custom' | 'cacheControl'>,
    mayReplace: MayReplace = () => true,
  ) {
    const now = Date.now();
    const blob = randomUUID();
    const file: StoredFile = { ...about, blob, token: randomUUID(), created: now, updated: now };
    let before: StoredFile | undefined;
    // At once: what its owner sends beside it finds less room.
    this.weigh(file, 1);
    try {
      await rename(arrival, this.bytesOf(file));
      await this.store.soon(() => {
        before = this.get(path);
        // Somebody else's file may have come while this one was under way.
        if (!mayReplace(before)) throw new HttpFault(403, 'Permission denied.');
        this.table.putSync(path, file);
      });
    } catch (error) {
      await this.drop(file);
      throw error;
    }
    if (before) await this.drop(before);
    return file;
  }

  /** How many bytes somebody has stored. */
  weightOf(uid: string): number {
    return this.weights.get(uid) ?? 0;
  }

  private weigh({ owner, size }: StoredFile, sign: 1 | -1): void {
    if (owner !== undefined) this.weights.set(owner, this.weightOf(owner) + sign * size);
  }

  private async drop(file: StoredFile): Promise<void> {
    this.weigh(file, -1);
    await rm(this.bytesOf(file), { force: true });
  }

  async change(path: string, file: StoredFile): Promise<void> {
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
    if (before) await this.drop(before);
  }

  async remove(path: string): Promise<void> {
    const file = this.get(path);
    if (!file) return;
    await this.store.soon(() => this.table.removeSync(path));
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
    for (const { value } of this.table.getRange()) {
      known.add(value.blob);
      this.weigh(value, 1);
    }
    for (const blob of readdirSync(this.folder)) if (!known.has(blob)) rmSync(join(this.folder, blob));
  }
}
