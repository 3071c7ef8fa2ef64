import type { IncomingMessage } from 'node:http';
import { checkCount } from '../fairness/many';
import { isTimeUp, turnOf } from '../fairness/turns';
import { HttpFault, upTo } from '../web/http';

export interface Form {
  fields: Map<string, string>;
  files: Map<string, Blob>;
}

interface Part {
  name: string | undefined;
  /** Of a file. */
  type: string | undefined;
  pieces: (Buffer | Blob)[];
  size: number;
}

const line = Buffer.from('\r\n');
const gap = Buffer.from('\r\n\r\n');

/** Takes a form with files in it apart. It may come in any pieces: nothing is ever copied as a whole. */
class FormReader {
  private readonly form: Form = { fields: new Map(), files: new Map() };
  private readonly mark: Buffer;
  /** What can't be told yet: half a mark, or half of what stands over a part. The first mark begins a line, too. */
  private rest = line;
  private state: 'head' | 'content' | 'ended' = 'content';
  private part: Part | undefined;
  private parts = 0;

  constructor(contentType = '') {
    const boundary = /boundary="?([^";]+)"?/i.exec(contentType)?.[1];
    if (!boundary) throw new HttpFault(400, 'The request names no boundary.');
    this.mark = Buffer.from(`\r\n--${boundary}`);
  }

  take(...pieces: Buffer[]): void {
    this.rest = Buffer.concat([this.rest, ...pieces]);
    while (this.state === 'head' ? this.readHead() : this.state === 'content' && this.readContent());
  }

  end(): Form {
    if (this.state !== 'ended') throw new HttpFault(400, 'The request ends too early.');
    return this.form;
  }

  /** False when more has to come first. */
  private readContent(): boolean {
    const end = this.rest.indexOf(this.mark);
    const known = end === -1 ? Math.max(0, this.rest.length - this.mark.length) : end;
    if (this.part && known) add(this.part, this.rest.subarray(0, known));
    if (end === -1) this.rest = this.rest.subarray(known);
    else this.passMark(end);
    return end !== -1;
  }

  private readHead(): boolean {
    if (this.rest.length < 2) return false;
    if (this.rest.subarray(0, 2).toString() === '--') this.state = 'ended';
    if (this.state === 'ended') return false;
    const [end, next] = [this.rest.indexOf(gap), this.rest.indexOf(this.mark)];
    const hasNone = next !== -1 && (end === -1 || next < end);
    if (!hasNone) checkCount('label', end === -1 ? this.rest.length : end);
    if (hasNone) this.passMark(next);
    else if (end !== -1) {
      this.part = partUnder(this.rest.subarray(0, end).toString());
      this.rest = this.rest.subarray(end + gap.length);
      this.state = 'content';
    }
    return hasNone || end !== -1;
  }

  private passMark(at: number): void {
    if (this.part) this.keep(this.part);
    this.part = undefined;
    this.rest = this.rest.subarray(at + this.mark.length);
    this.state = 'head';
    // The last mark begins no part.
    checkCount('parts', this.parts++);
  }

  private keep({ name, type, pieces }: Part): void {
    if (name === undefined) return;
    if (type === undefined) this.form.fields.set(name, Buffer.concat(pieces as Buffer[]).toString());
    else this.form.files.set(name, new Blob(pieces as Blob[], { type }));
  }
}

function partUnder(head: string): Part {
  const valueOf = (name: string) => new RegExp(`^${name}:(.*)$`, 'im').exec(head)?.[1]!.trim();
  const disposition = valueOf('content-disposition') ?? '';
  const isFile = /filename="([^"]*)"/.test(disposition);
  return {
    name: /[; ]name="([^"]*)"/.exec(disposition)?.[1],
    type: isFile ? (valueOf('content-type') ?? 'application/octet-stream') : undefined,
    pieces: [],
    size: 0,
  };
}

function add(part: Part, bytes: Buffer): void {
  part.size += bytes.length;
  if (part.type === undefined) checkCount('label', part.size);
  part.pieces.push(part.type === undefined ? bytes : new Blob([bytes as Uint8Array<ArrayBuffer>]));
}

/** Reads a form that is there as a whole. */
export function readForm(body: Buffer, contentType: string | undefined): Form {
  const reader = new FormReader(contentType);
  reader.take(body);
  return reader.end();
}

/** Fewer bytes wait until more have come. */
const BITE = 65_536;

/** Takes in a form with large files while it comes, in the line of whoever sends it. */
export async function receiveForm(request: IncomingMessage, limit: number, whose: string): Promise<Form> {
  const reader = new FormReader(request.headers['content-type']);
  let bite: Buffer[] = [];
  let size = 0;
  for await (const piece of upTo(limit, request)) {
    size += piece.length;
    bite.push(piece);
    if (size < BITE) continue;
    reader.take(...bite);
    [bite, size] = [[], 0];
    if (isTimeUp()) await turnOf(whose);
  }
  reader.take(...bite);
  return reader.end();
}
