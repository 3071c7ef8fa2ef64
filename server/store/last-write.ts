import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const fileIn = (folder: string) => join(folder, 'last-write');

/** The number of the database's last step when a server ended that keeps all that this one keeps. */
export function lastWriteIn(folder: string): number | undefined {
  try {
    return Number(readFileSync(fileIn(folder), 'utf8'));
  } catch {
    return undefined;
  }
}

export function noteLastWrite(folder: string, step: number): void {
  writeFileSync(fileIn(folder), `${step}\n`);
}
