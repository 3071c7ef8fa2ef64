import { readdir, stat } from 'node:fs/promises';
import { dirname, join, relative } from 'node:path';
import { ROOT } from './kit/files';
import { quickAssets } from './quick';

const MEGABYTE = 1_000_000;
/** Everybody who clones the repository waits for `stored`, and everybody who comes for the first time for `firstVisit`. */
const LIMITS = { stored: 40 * MEGABYTE, firstVisit: 6 * MEGABYTE };

/** What somebody loads who opens the front page, enters the plaza and meets the others there. */
const FIRST_VISIT = [
  /^public\/site\//,
  /^public\/cell\//,
  /^public\/people\//,
  /^public\/rooms\/plaza\/(room(-lean)?\.glb|place\.json|thumbnail(\.jpg|-lean\.webp))$/,
  /^public\/items\/.*\.glb$/,
  /^public\/(sounds|game|game-ui)\//,
  /^storage\/avatars\/(people\/.*-low\.glb|baseAvatar\/model\.glb|animations\/clips\.glb)$/,
];

async function sizes(): Promise<Map<string, number>> {
  const folder = join(ROOT, 'assets');
  const entries = await readdir(folder, { recursive: true, withFileTypes: true });
  const files = entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name));
  const found = await Promise.all(
    files.map(async (file) => [relative(folder, file), (await stat(file)).size] as const),
  );
  return new Map(found.sort(([a], [b]) => (a < b ? -1 : 1)));
}

const kilobytes = (bytes: number) => `${Math.ceil(bytes / 1000).toLocaleString('en')} kB`.padStart(11);

function totals(files: Map<string, number>): Record<keyof typeof LIMITS, number> {
  const sum = (counts: (path: string) => boolean) =>
    [...files].reduce((total, [path, size]) => total + (counts(path) ? size : 0), 0);
  return {
    stored: sum((path) => !quickAssets.has(path)),
    firstVisit: sum((path) => FIRST_VISIT.some((rule) => rule.test(path))),
  };
}

/** What weighs more than it may, and by how many bytes. */
export async function tooHeavy(): Promise<Partial<Record<keyof typeof LIMITS, number>>> {
  const found = Object.entries(totals(await sizes())) as [keyof typeof LIMITS, number][];
  return Object.fromEntries(
    found.flatMap(([name, total]) => (total > LIMITS[name] ? [[name, total - LIMITS[name]]] : [])),
  );
}

/** Prints what each folder weighs, and complains when people would have to load too much. */
export async function reportSizes(): Promise<void> {
  const files = await sizes();
  const folders = new Map<string, number>();
  for (const [path, size] of files) {
    if (quickAssets.has(path)) continue;
    const folder = dirname(path).split('/').slice(0, 3).join('/');
    folders.set(folder, (folders.get(folder) ?? 0) + size);
  }
  for (const [folder, size] of folders) console.log(kilobytes(size), ` ${folder}`);
  const { stored, firstVisit } = totals(files);
  console.log(`${kilobytes(stored)}  everything that is stored (at most${kilobytes(LIMITS.stored)})`);
  console.log(`${kilobytes(firstVisit)}  a first visit (at most${kilobytes(LIMITS.firstVisit)})`);
  if (Object.keys(await tooHeavy()).length) {
    console.error('The assets have grown too large.');
    process.exitCode = 1;
  }
}
