import { readdir, stat } from 'node:fs/promises';
import { dirname, join, relative } from 'node:path';
import { ROOT } from './kit/files';

const MEGABYTE = 1_000_000;
const LIMITS = { all: 40 * MEGABYTE, firstVisit: 6 * MEGABYTE };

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
const sum = (values: Iterable<number>) => [...values].reduce((total, value) => total + value, 0);

/** Prints what each folder weighs, and complains when people would have to load too much. */
export async function reportSizes(): Promise<void> {
  const files = await sizes();
  const folders = new Map<string, number>();
  for (const [path, size] of files) {
    const folder = dirname(path).split('/').slice(0, 3).join('/');
    folders.set(folder, (folders.get(folder) ?? 0) + size);
  }
  for (const [folder, size] of folders) console.log(kilobytes(size), ` ${folder}`);
  const totals = {
    all: sum(files.values()),
    firstVisit: sum(
      [...files].filter(([path]) => FIRST_VISIT.some((rule) => rule.test(path))).map(([, size]) => size),
    ),
  };
  console.log(`${kilobytes(totals.all)}  everything (at most${kilobytes(LIMITS.all)})`);
  console.log(`${kilobytes(totals.firstVisit)}  a first visit (at most${kilobytes(LIMITS.firstVisit)})`);
  if (totals.all > LIMITS.all || totals.firstVisit > LIMITS.firstVisit) {
    console.error('The assets have grown too large.');
    process.exitCode = 1;
  }
}
