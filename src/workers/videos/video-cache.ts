import type { RoomRecord } from '../../model/room';

const CACHE = 'video-cache';

/** Videos that were fetched anew since the worker started: one that plays is asked for many times. */
const renewed = new Set<string>();

/** Stores the videos of a room's panoramas, so that they start at once. */
export async function cacheVideos({
  backgroundPhoto = [],
}: Pick<RoomRecord, 'backgroundPhoto'>): Promise<void> {
  const videos = backgroundPhoto.flatMap(({ video }) => video || []);
  const cache = await caches.open(CACHE);
  await cache.addAll(videos);
}

/** Only files are ever stored. Everything else, such as the backend's open lines, goes its own way. */
export function isFile({ method, url }: Pick<Request, 'method' | 'url'>): boolean {
  return method === 'GET' && /\.\w+$/.test(new URL(url).pathname);
}

/** The file from a cache of the site, else from the network. */
export async function fileFor(request: Request): Promise<Response> {
  const stored = await caches.match(request.url);
  if (!stored) return fetch(request);
  const range = request.headers.get('range');
  return range ? partOf(stored, range) : stored;
}

/** Stores a video that is played, or replaces an older copy. */
export async function renew({ url }: Pick<Request, 'url'>): Promise<void> {
  if (!url.includes('.mp4') || renewed.has(url)) return;
  renewed.add(url);
  const cache = await caches.open(CACHE);
  await cache.add(url);
}

/** Players ask for a video piece by piece, and some play nothing when they get it whole. */
export async function partOf(whole: Response, range: string): Promise<Response> {
  const file = await whole.blob();
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(range) ?? [];
  if (!from && !to) return new Response(file, { headers: whole.headers });
  const start = from ? Number(from) : Math.max(0, file.size - Number(to));
  const end = from && to ? Math.min(Number(to) + 1, file.size) : file.size;
  if (start >= end)
    return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${file.size}` } });
  return new Response(file.slice(start, end), {
    status: 206,
    headers: {
      'Accept-Ranges': 'bytes',
      'Content-Length': String(end - start),
      'Content-Range': `bytes ${start}-${end - 1}/${file.size}`,
      'Content-Type': whole.headers.get('Content-Type') ?? '',
    },
  });
}
