import { randomBytes } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * The key by which the backend knows its game servers: the setting, or the data folder's own, made at its first
 * start. Only the owner of the folder may read it.
 */
export function roomsKeyOf({ roomsKey, dataDir }: { roomsKey?: string; dataDir: string }): string {
  if (roomsKey) return roomsKey;
  const file = join(dataDir, 'rooms.key');
  try {
    const known = readFileSync(file, 'utf8').trim();
    if (known) return known;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
  }
  const key = randomBytes(32).toString('base64url');
  writeFileSync(file, `${key}\n`, { mode: 0o600 });
  return key;
}
