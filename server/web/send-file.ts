import { open } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { pipeline } from 'node:stream/promises';
import { HttpFault } from './http';

export interface FileAnswer {
  path: string;
  size: number;
  etag: string;
  headers: Record<string, string>;
}

/** Sends a file or the part of it that the browser asks for, or says that its copy is still good. */
export async function sendFile(
  request: IncomingMessage,
  response: ServerResponse,
  file: FileAnswer,
): Promise<void> {
  if (request.method !== 'GET' && request.method !== 'HEAD') throw new HttpFault(405, 'Use GET.');
  const headers: Record<string, string | number> = {
    ...file.headers,
    ETag: file.etag,
    'Accept-Ranges': 'bytes',
  };
  if (isKnown(request, file.etag)) {
    response.writeHead(304, headers).end();
    return;
  }
  const range = rangeOf(request, file);
  if (range === 'none') {
    response.writeHead(416, { 'Content-Range': `bytes */${file.size}` }).end();
    return;
  }
  const { start, end } = range ?? { start: 0, end: file.size - 1 };
  headers['Content-Length'] = end - start + 1;
  if (range) headers['Content-Range'] = `bytes ${start}-${end}/${file.size}`;
  const bytes = await openFile(file.path);
  response.writeHead(range ? 206 : 200, headers);
  if (request.method === 'HEAD' || end < start) {
    response.end();
    await bytes.close();
    return;
  }
  // A browser that leaves a film half-way is no fault.
  await pipeline(bytes.createReadStream({ start, end }), response).catch((error: NodeJS.ErrnoException) => {
    if (error.code !== 'ERR_STREAM_PREMATURE_CLOSE') throw error;
  });
}

/** Files may be lost beside a server that knows of them, as in a copy that was made by hand. */
const openFile = (path: string) =>
  open(path).catch((error: NodeJS.ErrnoException) => {
    if (error.code !== 'ENOENT') throw error;
    console.error(`A file that should be there is gone: ${path}`);
    throw new HttpFault(404, 'Not Found.');
  });

export function isKnown(request: IncomingMessage, etag: string): boolean {
  const known = request.headers['if-none-match'];
  return known !== undefined && known.split(',').some((one) => one.trim().replace(/^W\//, '') === etag);
}

/** One range in bytes. Several at once are answered with the whole file, which the protocol allows. */
function rangeOf(request: IncomingMessage, { size, etag }: FileAnswer) {
  const condition = request.headers['if-range'];
  const match = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '');
  if (!match || (condition !== undefined && condition !== etag)) return undefined;
  const [, from, to] = match;
  if (!from && !to) return undefined;
  const start = from ? Number(from) : Math.max(0, size - Number(to));
  const end = from && to ? Math.min(Number(to), size - 1) : size - 1;
  return start > end || start >= size ? 'none' : { start, end };
}
