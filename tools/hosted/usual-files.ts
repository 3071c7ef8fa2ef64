/*
 * Lists the files below assets/storage, in subfolders too, as entries ready to be brought to a
 * hosted project.
 */
import { readdirSync } from 'node:fs';
import { join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Brought } from '../../server/hosted/bring';
import { contentTypeOf } from '../../server/web/content-types';

/**
 * Resolved from this module, so the command may be started in any folder.
 */
const folder = fileURLToPath(new URL('../../assets/storage', import.meta.url));

/** The files that every world starts with. Pages download them without a token. */
export const usualFiles = (): Brought[] =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => {
      const from = join(entry.parentPath, entry.name);
      // assets/storage/avatars/a.png gets the path avatars/a.png.
      const path = relative(folder, from);
      return {
        path,
        from,
        type: contentTypeOf(path),
        about: { everybody: 'yes' },
        cacheControl: 'public, max-age=3600',
      };
    });
