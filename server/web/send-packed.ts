/*
 * Chooses between a compressed copy, kept in memory by one `Packed` for all requests, and the
 * plain way through `sendFile`, which also handles ranges.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { isPackable } from './content-types';
import { Packed, encodingFor } from './packing';
import { isKnown, sendFile, type FileAnswer } from './send-file';

const packed = new Packed();
const smallest = 1_400;
const largest = 32 * 2 ** 20;

/** Sends a file compressed where that makes it smaller and the browser can read it. */
export async function sendPacked(
  request: IncomingMessage,
  response: ServerResponse,
  file: FileAnswer,
): Promise<void> {
  const packs =
    isPackable(file.headers['Content-Type'] ?? '') && file.size >= smallest && file.size <= largest;
  if (!packs) return sendFile(request, response, file);

  // The plain answer carries it too, or a shared cache could hand one browser's encoding to
  // another.
  const headers = { ...file.headers, Vary: 'Accept-Encoding' };
  // A range counts bytes of the uncompressed file.
  const encoding = request.headers.range ? undefined : encodingFor(request.headers['accept-encoding']);
  if (!encoding) return sendFile(request, response, { ...file, headers });

  // Each encoding needs its own tag: `"a-b"` loses its closing quote and becomes `"a-b-br"`.
  const etag = `${file.etag.slice(0, -1)}-${encoding}"`;
  if (isKnown(request, etag)) {
    response.writeHead(304, { ...headers, ETag: etag }).end();
    return;
  }
  const bytes = await packed.get(file.path, file.etag, encoding);
  response.writeHead(200, {
    ...headers,
    ETag: etag,
    'Content-Encoding': encoding,
    'Content-Length': bytes.length,
  });
  response.end(request.method === 'HEAD' ? undefined : bytes);
}
