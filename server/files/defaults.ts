import { stat } from 'node:fs/promises';
import { join } from 'node:path';

export interface DefaultFile {
  place: string;
  size: number;
  changed: number;
}

/** The files that every world starts with: they answer as long as nobody stored another under their path. */
export async function defaultFile(folder: string, path: string): Promise<DefaultFile | undefined> {
  const place = join(folder, path);
  const found = await stat(place).catch(() => undefined);
  return found?.isFile() ? { place, size: found.size, changed: found.mtimeMs } : undefined;
}
