/*
 * Cuts a body that is wholly in memory at its boundary marks, then each part at its first blank
 * line. The bodies are views into the same buffer, not copies. A body without its closing mark is
 * refused with a 400.
 */
import { checkCount } from '../fairness/many';
import { HttpFault } from '../web/http';

export interface Part {
  headers: Map<string, string>;
  body: Buffer;
}

const crlf = '\r\n';

/** Takes a multipart body apart: a form with files, or a file behind its description. */
export function readParts(body: Buffer, contentType: string | undefined): Part[] {
  const boundary = /boundary="?([^";]+)"?/i.exec(contentType ?? '')?.[1];
  if (!boundary) throw new HttpFault(400, 'The request names no boundary.');
  const mark = `--${boundary}`;
  const parts: Part[] = [];
  let start = body.indexOf(mark);
  while (start !== -1) {
    start += mark.length;
    if (body.subarray(start, start + 2).toString() === '--') return parts;
    // The line break before a mark belongs to the mark, so it is searched for along with it and
    // stays out of the content.
    const end = body.indexOf(crlf + mark, start);
    if (end === -1) break;
    checkCount('parts', parts.push(readPart(body.subarray(start + crlf.length, end))));
    // Skips only that line break, so start points at the next mark again.
    start = end + crlf.length;
  }
  throw new HttpFault(400, 'The request ends too early.');
}

function readPart(bytes: Buffer): Part {
  const gap = bytes.indexOf(crlf + crlf);
  if (gap === -1) return { headers: new Map(), body: bytes };
  checkCount('label', gap);
  const headers = new Map<string, string>();
  for (const line of bytes.subarray(0, gap).toString().split(crlf)) {
    const colon = line.indexOf(':');
    headers.set(line.slice(0, colon).trim().toLowerCase(), line.slice(colon + 1).trim());
  }
  return { headers, body: bytes.subarray(gap + 2 * crlf.length) };
}
