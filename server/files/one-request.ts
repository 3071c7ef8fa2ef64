import { open } from 'node:fs/promises';
import type { IncomingMessage } from 'node:http';
import { checkCount } from '../fairness/many';
import { HttpFault, parseObject, piecesOf } from '../web/http';

/** A file that came in one request, its bytes on disk already. */
export interface Received {
  about: Record<string, unknown>;
  size: number;
  type: string | undefined;
}

const gap = Buffer.from('\r\n\r\n');

/** Takes in a file behind its description. The bytes go to the disk as they come: none of them wait in memory. */
export async function receiveAtOnce(
  request: IncomingMessage,
  place: string,
  /** Throws when that many bytes are too much. */
  check: (size: number) => void,
): Promise<Received> {
  const boundary = /boundary="?([^";]+)"?/i.exec(request.headers['content-type'] ?? '')?.[1];
  if (!boundary) throw new HttpFault(400, 'The request names no boundary.');
  const end = Buffer.from(`\r\n--${boundary}--`);
  const file = await open(place, 'w');
  let head = Buffer.alloc(0);
  let received: Received | undefined;
  let size = 0;
  // The last bytes may be the end mark, or a part of it.
  let tail = Buffer.alloc(0);
  try {
    for await (let piece of piecesOf(request)) {
      if (!received) {
        head = Buffer.concat([head, piece]);
        const start = contentStart(head);
        checkCount('label', start === -1 ? head.length : start);
        if (start === -1) continue;
        received = { ...readHead(head.subarray(0, start), boundary), size: 0 };
        piece = head.subarray(start);
      }
      tail = Buffer.concat([tail, piece]);
      const ready = tail.subarray(0, Math.max(0, tail.length - end.length - 2));
      size += ready.length;
      check(size);
      await file.appendFile(ready);
      tail = Buffer.from(tail.subarray(ready.length));
    }
    const mark = tail.indexOf(end);
    if (!received || mark === -1) throw new HttpFault(400, 'The request ends too early.');
    await file.appendFile(tail.subarray(0, mark));
    return { ...received, size: size + mark };
  } finally {
    await file.close();
  }
}

/** Where the second part's content begins: behind its own head, and that of the first part. */
function contentStart(head: Buffer): number {
  const first = head.indexOf(gap);
  const second = first === -1 ? -1 : head.indexOf(gap, first + gap.length);
  return second === -1 ? -1 : second + gap.length;
}

function readHead(head: Buffer, boundary: string): Omit<Received, 'size'> {
  const text = head.toString();
  const start = text.indexOf('\r\n\r\n') + 4;
  const end = text.indexOf(`\r\n--${boundary}`, start);
  if (end === -1) throw new HttpFault(400, 'The request holds no file.');
  return {
    about: parseObject(Buffer.from(text.slice(start, end))),
    type: /^content-type: *(.+)$/im.exec(text.slice(end))?.[1]?.trim(),
  };
}
