import type { Fields, FieldValue, Json } from '../contracts';
import { storageRoot } from '../files';
import { claimWhatStands } from '../rules/documents/claims';
import { hostedRoot } from './files';
import type { Project } from './project';

/** A file on this machine, and how it is kept there. */
export interface Brought {
  path: string;
  from: string;
  type: string;
  /** What is known of it besides; `everybody` lets people download it without its token. */
  about: Record<string, string>;
  cacheControl?: string;
}

export interface World {
  documents: Iterable<[path: string, fields: Fields]>;
  realtime: Iterable<[path: string, value: Json]>;
  files: Iterable<Brought>;
}

/** So many are under way at a time. */
const abreast = 50;

/** Brings a world to a hosted project. What is there under the same names is replaced, so it may begin again. */
export async function bring({ documents, realtime, storage }: Project, world: World): Promise<void> {
  const bucket = storage.bucket();
  const root = hostedRoot(bucket.name);
  await each(world.files, async ({ path, from, type: contentType, about, cacheControl }) => {
    const metadata = { contentType, metadata: about, ...(cacheControl && { cacheControl }) };
    await bucket.upload(from, { destination: path, metadata });
  });
  await each(world.documents, ([path, fields]) => documents.set(path, readdressed(fields, root) as Fields));
  await each(world.realtime, ([path, value]) => realtime.set(path, readdressed(value, root) as Json));
  await claimWhatStands(documents);
}

async function each<T>(all: Iterable<T>, work: (one: T) => Promise<void>): Promise<void> {
  const rest = all[Symbol.iterator]();
  const worker = async () => {
    for (let next = rest.next(); !next.done; next = rest.next()) await work(next.value);
  };
  await Promise.all(Array.from({ length: abreast }, worker));
}

/** Files that records name on this site are in the project's storage now. */
export function readdressed(value: FieldValue, root: string): FieldValue {
  if (typeof value === 'string') return value.replaceAll(storageRoot, root);
  if (Array.isArray(value)) return value.map((one) => readdressed(one, root));
  // Dates, bytes and points have no addresses.
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype)
    return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, one]) => [name, readdressed(one as FieldValue, root)]),
  );
}
