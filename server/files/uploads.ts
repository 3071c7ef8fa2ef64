import { randomUUID } from 'node:crypto';
import { createWriteStream } from 'node:fs';
import { rm } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { pipeline } from 'node:stream/promises';
import type { Caller } from '../contracts';
import { MOST } from '../fairness/many';
import { maySend, type Payer } from '../fairness/quota';
import { HttpFault, machineOf, originOf, parseObject, readBody, sendJson, piecesOf } from '../web/http';
import type { FileRules } from '../rules/files';
import { receiveAtOnce } from './one-request';
import type { FileRecords, MayReplace, StoredFile } from './records';

/** The client gives an upload up after ten minutes without an answer. */
const patience = 15 * 60_000;
/** Uploads that one person has under way at the same time. */
const mostOpen = 50;
/** After so many bytes of a file it is looked again whether the disk has room. */
const LOOK_EVERY = 8 * 2 ** 20;

type Uploader = Payer & { caller: Caller };

/** A file that arrives in several requests. */
interface Upload {
  path: string;
  caller: Caller;
  about: Record<string, unknown>;
  arrival: string;
  received: number;
  /** When something last came of it. */
  heard: number;
  finished?: StoredFile;
}

const tooLarge = () => new HttpFault(413, 'The file is too large.');

const textIn = (about: Record<string, unknown>, field: string) =>
  typeof about[field] === 'string' ? about[field] : undefined;

/** What an uploader may say about a file. */
export function describe(about: Record<string, unknown>) {
  const cacheControl = textIn(about, 'cacheControl');
  const custom = Object.entries((about.metadata as object | null) ?? {}).map(([name, value]) => [
    name,
    String(value),
  ]);
  return {
    // A header that cannot be sent would make the file unreadable.
    ...(cacheControl && /^[\w\s=,-]{1,200}$/.test(cacheControl) && { cacheControl }),
    ...(custom.length && { custom: Object.fromEntries(custom) as Record<string, string> }),
  };
}

/** Takes files in: small ones whole, large ones piece by piece so that a lost connection costs one piece. */
export class Uploads {
  private readonly open = new Map<string, Upload>();

  constructor(
    private readonly records: FileRecords,
    private readonly rules: Pick<FileRules, 'largest'>,
  ) {}

  async whole(
    request: IncomingMessage,
    path: string,
    caller: Caller,
    mayReplace: MayReplace,
  ): Promise<StoredFile> {
    await this.forgetOld();
    const arrival = await this.records.newArrival();
    try {
      const payer = { caller, machine: machineOf(request) };
      const { about, size, ...part } = await receiveAtOnce(request, arrival, this.checkFor(payer));
      // Others of theirs may have arrived meanwhile.
      if (size > this.room(payer)) throw tooLarge();
      const type = textIn(about, 'contentType') ?? part.type ?? 'application/octet-stream';
      const file = { ...describe(about), size, type, owner: caller.uid };
      return await this.records.keep(path, arrival, file, mayReplace, payer);
    } catch (error) {
      await rm(arrival, { force: true });
      throw error;
    }
  }

  /** Most that somebody's next file may weigh. */
  private room(payer: Uploader): number {
    return Math.min(this.rules.largest(payer.caller), this.records.roomFor(payer));
  }

  /** Throws when so much of the caller's file has arrived that it is too much for them, their machine or the disk. */
  private checkFor(payer: Uploader, before?: Upload): (size: number) => void {
    const begun = [...this.open.values()].filter(
      (other) => other !== before && !other.finished && other.caller.uid === payer.caller.uid,
    );
    const room = this.room(payer) - begun.reduce((sum, { received }) => sum + received, 0);
    let counted = before?.received ?? 0;
    let looked = -Infinity;
    return (size) => {
      const more = Math.max(0, size - counted);
      if (size > room || !maySend(payer, more)) throw tooLarge();
      counted += more;
      if (before) before.heard = Date.now();
      if (size < looked + LOOK_EVERY) return;
      this.records.checkRoom(0);
      looked = size;
    };
  }

  async begin(
    request: IncomingMessage,
    response: ServerResponse,
    url: URL,
    path: string,
    caller: Caller,
  ): Promise<void> {
    const size = Number(request.headers['x-goog-upload-header-content-length'] ?? 0);
    if (size > this.room({ caller, machine: machineOf(request) })) throw tooLarge();
    this.records.checkRoom(size);
    const body = await readBody(request, MOST.label);
    await this.forgetOld();
    const underWay = [...this.open.values()].filter((upload) => upload.caller.uid === caller.uid);
    if (underWay.filter(({ finished }) => !finished).length >= mostOpen)
      throw new HttpFault(429, 'Too many uploads at once.');
    const id = randomUUID();
    const about: Record<string, unknown> = {
      contentType: request.headers['x-goog-upload-header-content-type'],
      ...(body.length > 0 && parseObject(body)),
    };
    const arrival = await this.records.newArrival();
    this.open.set(id, { path, caller, about, arrival, received: 0, heard: Date.now() });
    response.setHeader('X-Goog-Upload-Status', 'active');
    response.setHeader(
      'X-Goog-Upload-URL',
      `${originOf(request)}${url.pathname}?name=${encodeURIComponent(path)}&upload_id=${id}`,
    );
    sendJson(response, {});
  }

  /** Answers the finished file, or nothing while more is to come. The id is the uploader's secret. */
  async proceed(
    id: string,
    command: string,
    request: IncomingMessage,
    response: ServerResponse,
    mayReplace: (upload: Pick<Upload, 'path' | 'caller'>) => MayReplace,
  ): Promise<StoredFile | undefined> {
    const upload = this.open.get(id);
    if (!upload) throw new HttpFault(404, 'This upload is not known.');
    const payer = { caller: upload.caller, machine: machineOf(request) };
    if (command.includes('upload') && !upload.finished)
      await receive(upload, request, this.checkFor(payer, upload));
    if (command.includes('finalize') && !upload.finished) {
      const { path, about, arrival, received, caller } = upload;
      const type = textIn(about, 'contentType') ?? 'application/octet-stream';
      const file = { ...describe(about), size: received, type, owner: caller.uid };
      upload.finished = await this.records.keep(path, arrival, file, mayReplace(upload), payer);
    }
    response.setHeader('X-Goog-Upload-Status', upload.finished ? 'final' : 'active');
    response.setHeader('X-Goog-Upload-Size-Received', String(upload.received));
    return upload.finished;
  }

  async cancel(id: string): Promise<void> {
    const upload = this.open.get(id);
    this.open.delete(id);
    if (upload) await rm(upload.arrival, { force: true });
  }

  private async forgetOld(): Promise<void> {
    for (const [id, { heard }] of this.open) if (Date.now() - heard > patience) await this.cancel(id);
  }
}

/**
 * Writes one piece. It counts only when it came whole: else it is sent again from where the last one ended. One whose
 * answer was lost comes again as well, from where it began.
 */
async function receive(
  upload: Upload,
  request: IncomingMessage,
  check: (size: number) => void,
): Promise<void> {
  const offset = Number(request.headers['x-goog-upload-offset'] ?? upload.received);
  if (!(offset >= 0 && offset <= upload.received))
    throw new HttpFault(400, 'The piece begins after the last one ended.');
  let size = 0;
  await pipeline(
    piecesOf(request),
    async function* (pieces: AsyncIterable<Buffer>) {
      for await (const piece of pieces) {
        size += piece.length;
        check(offset + size);
        yield piece;
      }
    },
    createWriteStream(upload.arrival, { flags: 'r+', start: offset }),
  );
  upload.received = Math.max(upload.received, offset + size);
}
