import { cpSync, existsSync, readdirSync, rmSync, statSync, utimesSync } from 'node:fs';
import { join } from 'node:path';

/** Their names change with their content, so those of many builds can lie side by side. */
const isPart = (name) => /-[\w-]{8}\.(js|css)$/.test(name);
const DAY = 24 * 3_600_000;

const filesIn = (folder) =>
  existsSync(folder)
    ? readdirSync(folder, { recursive: true }).filter((name) => statSync(join(folder, name)).isFile())
    : [];

/**
 * Pages that are open while a new build takes the place of theirs go on asking for its parts. These stay for a day;
 * whoever comes later is asked to reload.
 */
export function keepParts(build, earlier, now = Date.now()) {
  for (const name of filesIn(earlier))
    if (now - statSync(join(earlier, name)).mtimeMs > DAY) rmSync(join(earlier, name));
  for (const name of filesIn(build).filter(isPart)) {
    cpSync(join(build, name), join(earlier, name));
    utimesSync(join(earlier, name), now / 1000, now / 1000);
  }
}
