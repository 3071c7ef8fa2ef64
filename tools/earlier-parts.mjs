import { cpSync, existsSync, readdirSync, rmSync, statSync, utimesSync } from 'node:fs';
import { join } from 'node:path';

/** Their names change with their content, so those of many builds can lie side by side. */
const isPart = (name) => /-[\w-]{8}\.(js|css)$/.test(name);
const DAY = 24 * 3_600_000;
/** So many replaced builds are kept: whoever builds all day long would fill the disk. */
const MOST = 20;

const filesIn = (folder) =>
  existsSync(folder)
    ? readdirSync(folder, { recursive: true }).filter((name) => statSync(join(folder, name)).isFile())
    : [];

/**
 * Pages that are open while a new build takes the place of theirs go on asking for its parts. These stay for a day at most;
 * whoever comes later is asked to reload.
 */
export function keepParts(build, earlier, now = Date.now()) {
  const kept = filesIn(earlier).map((name) => [name, statSync(join(earlier, name)).mtimeMs]);
  // All parts of one build bear the same time.
  const times = [...new Set(kept.map(([, time]) => time))].sort((a, b) => b - a);
  const oldest = Math.max(now - DAY, times[MOST - 2] ?? 0);
  for (const [name, time] of kept) if (time < oldest) rmSync(join(earlier, name));
  for (const name of filesIn(build).filter(isPart)) {
    cpSync(join(build, name), join(earlier, name));
    utimesSync(join(earlier, name), now / 1000, now / 1000);
  }
}
