import { execFileSync, spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { WebSocket } from 'ws';
import { restOf } from '../../src/catalogue';
import type { Json } from '../contracts';
import { decodeFields, encodeFields } from './wire';

/** Documents are on the hosted store's emulator then, and what is refused directly is tried at the door. */
export const isHosted = process.env.BACKEND === 'emulator';

const main = fileURLToPath(new URL(isHosted ? '../hosted/testing/main.ts' : '../main.ts', import.meta.url));
const password = 'demo-1234';
const database = 'projects/virtual-worlds/databases/(default)';

export interface Answer<T = unknown> {
  status: number;
  body: T;
}

/** Somebody with a session: a demo account or a guest. */
export interface Person {
  uid: string;
  idToken: string;
  refreshToken: string;
}

/** The whole platform with its demo world, in a process of its own: what ends or stalls it is seen from outside. */
export class Town {
  origin = '';
  gameServer = '';
  /** What the server wrote to its error output since the last look. */
  errors: string[] = [];
  private server: ChildProcess | undefined;
  private port = '0';
  private readonly people = new Map<string, Promise<Person>>();

  private constructor(
    readonly folder: string,
    private readonly program: string,
    private readonly headers: Record<string, string> = {},
  ) {}

  static async open(folder?: string, program = main): Promise<Town> {
    const town = new Town(folder ?? (await mkdtemp(join(tmpdir(), 'hostile-'))), program);
    await town.start();
    return town;
  }

  /** One that runs already, as it is reached from a machine with that address. */
  static async at(origin: string, machine: string): Promise<Town> {
    const town = new Town('', main, { 'X-Forwarded-For': machine });
    await town.meet(origin);
    return town;
  }

  private async start(): Promise<void> {
    const env = {
      ...process.env,
      HOST: '127.0.0.1',
      PORT: this.port,
      DOCUMENT_PORTS: '0',
      DATA_DIR: this.folder,
      DEMO_PASSWORD: password,
      // What the hosted store refuses would hide what ours takes.
      ...(this.program !== main && { HOSTED_INDEXES: '' }),
    };
    const server = spawn(process.execPath, ['--import', 'tsx', this.program], { env });
    this.server = server;
    createInterface(server.stderr).on('line', (line) => this.errors.push(line));
    const address = new Promise<string | undefined>((resolve) => {
      createInterface(server.stdout).on('line', (line) => {
        const found = /running:\s+(http:\S+)/.exec(line)?.[1];
        if (found) resolve(found);
      });
      server.once('exit', () => resolve(undefined));
    });
    const found = await address;
    if (!found) throw new Error(`The platform did not start.\n${this.errors.join('\n')}`);
    this.port = new URL(found).port;
    await this.meet(`http://127.0.0.1:${this.port}`);
  }

  private async meet(origin: string): Promise<void> {
    this.origin = origin;
    this.gameServer = (await this.ask<{ gameServer: string }>('/config.json')).body.gameServer;
  }

  get running(): boolean {
    return this.server?.exitCode === null && this.server.signalCode === null;
  }

  /** Megabytes that the server holds. */
  get memory(): number {
    return Number(execFileSync('ps', ['-o', 'rss=', '-p', String(this.server!.pid)])) / 1024;
  }

  /** Nobody reads what the server writes any more, and it has something to say: its process for rooms has ended. */
  async deafen(): Promise<void> {
    const { pid, stdout, stderr } = this.server!;
    stdout!.destroy();
    stderr!.destroy();
    const beside = execFileSync('ps', ['-o', 'pid=', '--ppid', String(pid)]).toString();
    for (const child of beside.trim().split(/\s+/)) process.kill(Number(child), 'SIGKILL');
    await pause(500);
  }

  /** As after a power cut: nothing is said farewell to. */
  async restart(): Promise<void> {
    await this.end('SIGKILL');
    await this.start();
  }

  async close(): Promise<void> {
    await this.end('SIGTERM');
    await rm(this.folder, { recursive: true, force: true });
  }

  private async end(signal: NodeJS.Signals): Promise<void> {
    if (!this.running) return;
    const gone = once(this.server!, 'exit');
    this.server!.kill(signal);
    await gone;
  }

  /** Asks the web server; a `body` makes it a POST, in JSON unless it is bytes or a form. */
  async ask<T = unknown>(
    path: string,
    { as, body, ...options }: { as?: Person; body?: unknown } & Omit<RequestInit, 'body'> = {},
  ): Promise<Answer<T>> {
    const plain = body === undefined || body instanceof FormData || body instanceof Uint8Array;
    const answer = await knock(this.origin + path, {
      method: body === undefined ? 'GET' : 'POST',
      ...options,
      headers: {
        ...this.headers,
        ...(as && { Authorization: `Bearer ${as.idToken}` }),
        ...(options.headers as Record<string, string> | undefined),
      },
      ...(body !== undefined && { body: plain ? (body as FormData) : JSON.stringify(body) }),
    });
    const text = await answer.text();
    let parsed: unknown = text;
    if (answer.headers.get('content-type')?.includes('json')) parsed = JSON.parse(text);
    return { status: answer.status, body: parsed as T };
  }

  /** One of the demo world's people, signed in once: `helena` runs the default world, `noah` is new here. */
  person(uid: string): Promise<Person> {
    let person = this.people.get(uid);
    if (!person) this.people.set(uid, (person = this.signIn(`${uid}@mundareu.example`, password)));
    return person;
  }

  async signIn(email: string, secret: string): Promise<Person> {
    const path = '/identitytoolkit.googleapis.com/v1/accounts:signInWithPassword';
    return this.session(path, { email, password: secret, returnSecureToken: true });
  }

  async guest(): Promise<Person> {
    const { body } = await this.ask<{ token: string }>('/functions/main/guestSession', { body: {} });
    const path = '/identitytoolkit.googleapis.com/v1/accounts:signInWithCustomToken';
    return this.session(path, { token: body.token, returnSecureToken: true });
  }

  private async session(path: string, body: object): Promise<Person> {
    const answer = await this.ask<Person & { localId: string }>(path, { body });
    if (answer.status !== 200) throw new Error(`Nobody signed in: ${JSON.stringify(answer.body)}`);
    const { localId: uid, idToken, refreshToken } = answer.body;
    return { uid, idToken, refreshToken };
  }

  /** The same person for another hour. */
  async renewed({ uid, refreshToken }: Person): Promise<Person> {
    const form = new URLSearchParams({ grant_type: 'refresh_token', refresh_token: refreshToken });
    const { body } = await this.ask<{ id_token: string }>('/securetoken.googleapis.com/v1/token', {
      body: Buffer.from(form.toString()),
    });
    return { uid, idToken: body.id_token, refreshToken };
  }

  /** Writes documents as one step, in the store's own words. */
  async commit(as: Person, writes: object[]): Promise<Answer> {
    const answer = await this.ask(`/v1/${database}/documents:commit`, { as, body: { writes } });
    return isHosted && answer.status === 403 ? this.ask('/door', { as, body: { writes } }) : answer;
  }

  /** Replaces a document, or only the fields of `mask`. */
  write(as: Person, path: string, fields: Record<string, unknown>, mask?: string[]): Promise<Answer> {
    const update = { name: nameOf(path), fields: encodeFields(fields) };
    return this.commit(as, [{ update, ...(mask && { updateMask: { fieldPaths: mask } }) }]);
  }

  remove(as: Person, path: string): Promise<Answer> {
    return this.commit(as, [{ delete: nameOf(path) }]);
  }

  /** The document as that person may see it; undefined when it is missing. */
  async read(as: Person, path: string): Promise<Record<string, unknown> | undefined> {
    const shown = await this.stored(as, path);
    const rest = isHosted && shown && restOf(path);
    return rest ? { ...shown, ...(await this.stored(as, rest).catch(() => undefined)) } : shown;
  }

  private async stored(as: Person, path: string): Promise<Record<string, unknown> | undefined> {
    const address = `/v1/${database}/documents:batchGet`;
    const { status, body } = await this.ask<{ found?: { fields: object } }[]>(address, {
      as,
      body: { documents: [nameOf(path)] },
    });
    if (status !== 200) throw new Error(JSON.stringify(body));
    const found = body[0]?.found;
    return found && decodeFields(found.fields ?? {});
  }

  /** Asks a cloud function of the main project. */
  call<T = Record<string, unknown>>(as: Person, name: string, body: object): Promise<Answer<T>> {
    return this.ask<T>(`/functions/main/${name}`, { as, body });
  }

  /** Opens a page in a room, as others there see it. */
  async enter(as: Person, room: string): Promise<RealtimeLine> {
    const line = await this.realtime(as);
    const page = `attendance/${room}/${as.uid}/page`;
    await line.ask('o', { p: page, d: false });
    await line.ask('p', { p: page, d: true });
    return line;
  }

  /** A bare connection to the realtime store, without the client's own manners. */
  async realtime(as?: Person): Promise<RealtimeLine> {
    const socket = new WebSocket(`${this.origin.replace('http', 'ws')}/.ws?v=5&ns=virtual-worlds`, {
      headers: this.headers,
    });
    const line = new RealtimeLine(
      socket,
      async (realtime) => isHosted && (await this.ask('/door', { as, body: { realtime } })).status === 200,
    );
    await once(socket, 'open');
    if (as) await line.ask('auth', { cred: as.idToken });
    return line;
  }
}

/**
 * Hundreds knock at once, and the platform lets in one after the other: whoever has waited too long knocks again. So does
 * whoever finds a door that was open for their last question just closed, as browsers do.
 */
async function knock(address: string, options: RequestInit): Promise<Response> {
  for (;;)
    try {
      return await fetch(address, options);
    } catch (error) {
      const { cause } = error as { cause?: { code?: string; socket?: { bytesRead?: number } } };
      const wasOpen = cause?.code === 'UND_ERR_SOCKET' && cause.socket?.bytesRead;
      if (cause?.code !== 'UND_ERR_CONNECT_TIMEOUT' && !wasOpen) throw error;
    }
}

/** A document's full name, as writes want it. */
export const nameOf = (path: string) => `${database}/documents/${path}`;

export class RealtimeLine {
  /** What the server said unasked. */
  readonly heard: { a: string; b: Record<string, unknown> }[] = [];
  private readonly waiting = new Map<
    number,
    { answered: (answer: { s: string; d: Json }) => void; closed: (error: Error) => void }
  >();
  private count = 0;

  constructor(
    readonly socket: WebSocket,
    private readonly door: (wish: object) => Promise<boolean>,
  ) {
    socket.on('message', (data) => {
      const { t, d } = JSON.parse(String(data)) as { t: string; d: { r?: number; a: string; b: never } };
      if (t !== 'd') return;
      if (d.r === undefined) this.heard.push(d);
      else this.waiting.get(d.r)?.answered(d.b);
      this.waiting.delete(d.r!);
    });
    socket.on('error', () => undefined);
    socket.on('close', () => {
      for (const { closed } of this.waiting.values()) closed(new Error('The connection was closed.'));
      this.waiting.clear();
    });
  }

  /** Actions: `p` puts, `m` merges, `g` gets, `q` listens, `o` and `om` leave something for the farewell. */
  async ask(
    a: string,
    b: { p?: string; d?: unknown; [name: string]: unknown },
  ): Promise<{ s: string; d: Json }> {
    const answer = await this.send(a, b);
    const how = { p: 'set', m: 'change' }[a];
    const isLetIn = how && answer.s === 'permission_denied' && (await this.door({ path: b.p, [how]: b.d }));
    return isLetIn ? { s: 'ok', d: null } : answer;
  }

  private send(a: string, b: object): Promise<{ s: string; d: Json }> {
    const r = ++this.count;
    return new Promise((answered, closed) => {
      this.waiting.set(r, { answered, closed });
      this.socket.send(JSON.stringify({ t: 'd', d: { r, a, b } }));
    });
  }

  close(): void {
    this.socket.terminate();
  }
}
