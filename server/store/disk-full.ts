import { statfsSync } from 'node:fs';
import { refusals } from '../../src/model/refusals';
import { HttpFault } from '../web/fault';

/** Thrown when a write found no room. What was stored before is whole. People's pages show the message. */
export class DiskFull extends HttpFault {
  override readonly reason = 'noRoom';

  constructor() {
    super(507, refusals.noRoom);
  }
}

/** For what is good to have and no reason to turn somebody away. */
export function ifThereIsRoom(write: () => void): void {
  try {
    write();
  } catch (error) {
    if (!(error instanceof DiskFull)) throw error;
  }
}

const leastRoom = 4 * 1024 * 1024;

/** Asked after a failed write: the database's own reasons differ by where in a page the room ended. */
export function isFull(folder: string): boolean {
  const { bavail, bsize } = statfsSync(folder);
  return bavail * bsize < leastRoom;
}

/** Files end before the disk does: records, which are small, still find room then. No disk needs more than so many bytes. */
const KEPT_FREE = { part: 0.1, bytes: 2 ** 30 };

let wasLow = false;

/** Throws when a file of that size would leave too little room for everything else. */
export function checkRoom(folder: string, size: number): void {
  const { bavail, bsize, blocks } = statfsSync(folder);
  const kept = Math.min(KEPT_FREE.part * blocks * bsize, KEPT_FREE.bytes);
  const isLow = bavail * bsize < kept;
  if (isLow && !wasLow)
    console.error(`\n  The disk with ${folder} is nearly full: no files are taken until there is room.\n`);
  wasLow = isLow;
  if (bavail * bsize - size < kept) throw new DiskFull();
}

/**
 * What is known of a data folder's disk. The database prints a line of its own for each write that finds no room, so
 * after the first one it isn't asked again before there is some.
 */
export class Disk {
  private isFull = false;

  constructor(private readonly folder: string) {}

  /** Throws while there is still no room. */
  check(): void {
    this.isFull &&= isFull(this.folder);
    if (this.isFull) throw new DiskFull();
  }

  /** Why a write really failed. Whoever runs the machine reads of a full disk once. */
  reasonFor(error: unknown): unknown {
    if (!isFull(this.folder)) return error;
    if (!this.isFull)
      console.error(
        `\n  The disk with ${this.folder} is full: nothing is saved until there is room. What was saved is safe.\n`,
      );
    this.isFull = true;
    return new DiskFull();
  }
}
