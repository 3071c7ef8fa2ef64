import type { IncomingHttpHeaders } from 'node:http';
import { Worker } from 'node:worker_threads';
import { keptOpen, PortFault } from '../../web/server';
import { largest, type Answering, type Asked } from '../requests';

export type Handle = (request: Asked, response: Answering, url: URL) => boolean;

type Told =
  [id: number] | [id: number, method: string, url: string, headers: IncomingHttpHeaders, text: string];
type Answered = [id: number, status: number, headers: Record<string, string>, body?: string | Uint8Array];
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
    return this.doors[this.next++ % this.doors.length]!.listen(port, host);
  }

  async close(): Promise<void> {
    await Promise.all(this.doors.map((door) => door.close()));
  }
}

class Door {
  private worker!: Worker;
  private readonly waiting = new Map<number, PassedOn>();
  private answers: Answered[] = [];
  private readonly opened: { port: number; host: string }[] = [];
  private opening: ((answer: Opened) => void) | undefined;
  private closing = false;

  constructor(private readonly handle: Handle) {
    this.start();
  }

  async listen(port: number, host: string): Promise<number> {
    const answer = await this.open(port, host);
    if (answer.refused) throw new PortFault(`Port ${port} cannot be used (${answer.refused}).`);
    this.opened.push({ port: answer.port, host });
    return answer.port;
  }

  async close(): Promise<void> {
    this.closing = true;
    await this.worker.terminate();
  }

  private open(port: number, host: string): Promise<Opened> {
    this.worker.postMessage({ listen: port, host });
    return new Promise((resolve) => (this.opening = resolve));
  }

  private start(): void {
    // Nothing of the process's own start, such as loaders, belongs in there.
    const options = { execArgv: [], workerData: { largest, keptOpen } };
    this.worker = new Worker(new URL('./thread.mjs', import.meta.url), options);
    this.worker.on('message', (message: Opened | Told[]) => {
      if (Array.isArray(message)) for (const told of message) this.take(told);
      else this.opening?.(message);
    });
    this.worker.on('error', (error) => console.error('A thread for documents failed:', error));
    this.worker.on('exit', () => void this.reopen());
  }

  /** Clients ask again what was on its way. */
  private async reopen(): Promise<void> {
    for (const response of this.waiting.values()) response.closed();
    this.waiting.clear();
    this.answers = [];
    if (this.closing) return;
    this.start();
    for (const { port, host } of this.opened) await this.open(port, host);
  }

  private take(told: Told): void {
    const [id, method, address, headers, text] = told;
    if (method === undefined) {
      this.waiting.get(id)?.closed();
      return void this.waiting.delete(id);
    }
    const response = new PassedOn((status, answer, body) => {
      this.waiting.delete(id);
      this.answer([id, status, answer, body]);
    });
    this.waiting.set(id, response);
    try {
      const url = new URL(`http://localhost/${address!.replace(/^\/+/, '')}`);
      if (!this.handle({ method, headers: headers!, text: text! }, response, url))
        response.writeHead(404).end();
    } catch (error) {
      console.error('A request failed:', error);
      response.destroy();
    }
  }

  /** All answers of one turn travel together; one that goes to many is copied once. */
  private answer(answered: Answered): void {
    if (!this.answers.length)
      setImmediate(() => {
        if (this.answers.length) this.worker.postMessage(this.answers);
        this.answers = [];
      });
    this.answers.push(answered);
  }
}

/** The answer to a request that lies with a door. */
class PassedOn implements Answering {
  headersSent = false;
  private status = 200;
  private readonly headers: Record<string, string> = {};
  private ended: (() => void) | undefined;

  constructor(
    private readonly send: (
      status: number,
      headers: Record<string, string>,
      body?: string | Uint8Array,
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

  end(body?: string | Uint8Array): void {
    if (this.headersSent) return;
    this.headersSent = true;
    this.send(this.status, this.headers, body);
  }

  destroy(): void {
    if (!this.headersSent) this.send(0, this.headers);
    this.headersSent = true;
  }

  once(_event: 'close', listener: () => void): void {
    this.ended = listener;
  }

  closed(): void {
    this.headersSent = true;
    this.ended?.();
  }
}
