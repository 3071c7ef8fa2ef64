import { statfsSync } from 'node:fs';

/** Thrown when a write found no room. What was stored before is whole. People's pages show the message. */
export class DiskFull extends Error {
  constructor() {
    super('The disk is full: nothing can be saved until there is room.');
  }
}

const leastRoom = 4 * 1024 * 1024;

/** Asked after a failed write: the database's own reasons differ by where in a page the room ended. */
export function isFull(folder: string): boolean {
  const { bavail, bsize } = statfsSync(folder);
  return bavail * bsize < leastRoom;
}

/** Files end before the disk does: records, which are small, still find room then. */
const KEPT_FREE = 0.1;

/** Throws when a file of that size would leave too little room for everything else. */
export function checkRoom(folder: string, size: number): void {
  const { bavail, bsize, blocks } = statfsSync(folder);
  if (bavail * bsize - size < KEPT_FREE * blocks * bsize) throw new DiskFull();
}
