/*
 * Lets worker threads do the talking with browsers while requests are still handled in this
 * thread. A thread reports each request under a number; `take` wraps it in a `PassedOn`, gives
 * that to the handler and sends the pieces of the answer back under the same number. Requests stay
 * in `waiting` until their answer is finished or the thread reports them closed. When a thread
 * ends unasked, its door starts another and opens the same ports again.
 */
import type { IncomingHttpHeaders } from 'node:http';
import { Worker } from 'node:worker_threads';
import { HEAVY } from '../../fairness/budget';
import { keptOpen, PortFault } from '../../web/server';
import { inBatches } from './batch.mjs';
import { largest, type Answering, type Asked } from '../requests';

export type Handle = (request: Asked, response: Answering, url: URL) => boolean;

/**
 * The number alone means that the request is over on the thread's side; the longer form brings a
 * new one.
 */
type Told =
  | [id: number]
  | [id: number, method: string, url: string, headers: IncomingHttpHeaders, text: string, from?: string];
/** A piece of an answer, or the last one. The first brings the head along; status 0 breaks the connection. */
type Answered = [id: number, more: boolean, body?: Body, status?: number, headers?: Record<string, string>];
type Body = string | Uint8Array;
type Opened = { port: number; refused?: string };

/** Threads that speak with browsers on the ports for documents. */
export class Doors {
  private readonly doors: Door[];
  private next = 0;

  constructor(count: number, handle: Handle) {
    this.doors = Array.from({ length: count }, () => new Door(handle));
  }

  /** Ports are dealt out among the threads. Throws a {@link PortFault} when one is taken. */
  listen(port: number, host: string): Promise<number> {
    // Goes round the threads: with two of them the first, third and fifth port lie with the first.
    return this.doors[this.next++ % this.doors.length]!.listen(port, host);
  }

  async close(): Promise<void> {
    await Promise.all(this.doors.map((door) => door.close()));
  }
}

class Door {
  private worker!: Worker;
  private readonly waiting = new Map<number, PassedOn>();
  private answer!: (answered: Answered) => void;
  private readonly opened: { port: number; host: string }[] = [];
  /**
   * There is room for one resolver, so a port must be answered before the same door is asked for
   * the next.
   */
  private opening: ((answer: Opened) => void) | undefined;
  private closing = false;

  constructor(private readonly handle: Handle) {
    this.start();
  }

  async listen(port: number, host: string): Promise<number> {
    const answer = await this.open(port, host);
    if (answer.refused) throw new PortFault(`Port ${port} cannot be used (${answer.refused}).`);
    // Keeps the port that was really opened, not the 0 that may have been asked for, so that a new
    // thread comes back at the same address.
    this.opened.push({ port: answer.port, host });
    return answer.port;
  }

  async close(): Promise<void> {
    // Set before the thread ends, as its exit calls `reopen`, which would otherwise start a new
    // one.
    this.closing = true;
    await this.worker.terminate();
  }

  private open(port: number, host: string): Promise<Opened> {
    this.worker.postMessage({ listen: port, host });
    return new Promise((resolve) => (this.opening = resolve));
  }

  private start(): void {
    // Nothing of the process's own start, such as loaders, belongs in there.
    const options = { execArgv: [], workerData: { largest, keptOpen, heavy: HEAVY } };
    // Batches leave a little later. The constant holds them to the thread that asked, even if
    // `this.worker` is another by then.
    const worker = new Worker(new URL('./thread.mjs', import.meta.url), options);
    this.worker = worker;
    // A piece that goes to many is copied once.
    this.answer = inBatches((answers) => worker.postMessage(answers));
    this.worker.on('message', (message: Opened | Told[]) => {
      if (Array.isArray(message)) for (const told of message) this.take(told);
      else this.opening?.(message);
    });
    this.worker.on('error', (error) => console.error('A thread for documents failed:', error));
    this.worker.on('exit', () => void this.reopen());
  }

  /** Clients ask again what was on its way. */
  private async reopen(): Promise<void> {
    // Handlers learn that nobody listens any more, and whatever they still write is dropped. The
    // new thread starts with an empty map.
    for (const response of this.waiting.values()) response.closed();
    this.waiting.clear();
    if (this.closing) return;
    this.start();
    for (const { port, host } of this.opened) await this.open(port, host);
  }

  private take(told: Told): void {
    const [id, method, address, headers, text, remoteAddress] = told;
    if (method === undefined) {
      this.waiting.get(id)?.closed();
      return void this.waiting.delete(id);
    }
    const response = new PassedOn((more, ...rest) => {
      // Of a heavy one the door tells when it has been taken.
      if (!more && !response.isHeavy) this.waiting.delete(id);
      this.answer([id, more, ...rest]);
    });
    this.waiting.set(id, response);
    try {
      // Leading slashes are cut, so "//v1/x" and "/v1/x" both give the path "/v1/x".
      const url = new URL(`http://localhost/${address!.replace(/^\/+/, '')}`);
      const request = { method, headers: headers!, text: text!, socket: { remoteAddress } };
      // The handler returns false for an address it doesn't know. One that returns true may answer
      // long afterwards through `response`.
      if (!this.handle(request, response, url)) response.writeHead(404).end();
    } catch (error) {
      console.error('A request failed:', error);
      // The head may be out already, so the connection is broken instead of sending an error
      // status.
      response.destroy();
    }
  }
}

/** The answer to a request that lies with a door. */
class PassedOn implements Answering {
  headersSent = false;
  isHeavy = false;
  destroyed = false;
  private over = false;
  private status = 200;
  private readonly headers: Record<string, string> = {};
  private readonly ended: (() => void)[] = [];

  constructor(
    private readonly send: (
      more: boolean,
      body?: Body,
      status?: number,
      headers?: Record<string, string>,
    ) => void,
  ) {}

  setHeader(name: string, value: string): void {
    this.headers[name] = value;
  }

  writeHead(status: number, headers: Record<string, string> = {}): this {
    this.status = status;
    Object.assign(this.headers, headers);
    return this;
  }

  /**
   * A part leaves with the next batch, so its bytes mustn't be changed after this call.
   */
  write(part: Body): void {
    this.pass(true, part);
  }

  end(body?: Body): void {
    this.pass(false, body);
  }

  destroy(): void {
    // After the last piece there is nothing left to break, and a second call sends nothing.
    if (!this.over) this.send(false, undefined, 0);
    this.over = true;
  }

  once(_event: 'close', listener: () => void): void {
    this.ended.push(listener);
  }

  closed(): void {
    // `over` stops further pieces, and `destroyed` tells the handler why. Listeners run after both
    // are set.
    this.over = this.destroyed = true;
    for (const end of this.ended) end();
  }

  private pass(more: boolean, body: Body | undefined): void {
    if (this.over) return;
    // One large piece makes the whole answer heavy for good, so it stays in `waiting` after its
    // last piece until the thread reports back.
    this.isHeavy ||= (body?.length ?? 0) >= HEAVY;
    // Status and headers travel once: `write('a')` and `end('b')` send (true, 'a', 200, headers)
    // and then (false, 'b').
    if (this.headersSent) this.send(more, body);
    else this.send(more, body, this.status, this.headers);
    this.headersSent = true;
    this.over = !more;
  }
}
