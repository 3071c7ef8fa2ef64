import { ByteReader } from './bytes';
import { StreamClock } from './clock';
import { encodeCommand, encodeHello, encodePing, Kind, readCommand, readWelcome } from './messages';
import { StreamView, type StreamViewOptions } from './stream-view';
import type { Connect, Transport } from './transport';
import type { Value } from './values';

const PING_EVERY = 5000;
/** So long a server that can be reached takes at most for an answer, in milliseconds. */
const ANSWERS = 1000;
/** A busy page reads what has come in that time. */
const READING = 300;

export interface NetworkClientOptions {
  connect: Connect;
  /** Milliseconds on any clock that never jumps. */
  now(): number;
  stream: StreamViewOptions;
  /** The line dropped or never came up. The client doesn't try again by itself. */
  onLost(): void;
}

/**
 * The page's half of the network. `Sends` and `Hears` map command names to payloads. Only names on the
 * server's list travel; others are logged and dropped.
 */
export class NetworkClient<Sends extends object = Record<string, Value>, Hears extends object = Sends> {
  readonly stream: StreamView;
  /** Milliseconds there and back, measured every few seconds. */
  latency = 0;
  private transport: Transport | undefined;
  private commands: string[] = [];
  private readonly handlers = new Map<string, (payload: never) => void>();
  private clock: StreamClock;
  private pingedAt = 0;
  private answered = true;

  constructor(private readonly options: NetworkClientOptions) {
    this.stream = new StreamView(options.stream);
    this.clock = new StreamClock(options.now);
  }

  get connected(): boolean {
    return this.commands.length > 0;
  }

  /** The server's time, as far as its messages tell. */
  get time(): number {
    return this.clock.time;
  }

  /** Connects and calls back once the server's list of commands is here. `token` says who calls when no cookie does. */
  start(address: string, ready: () => void, token = ''): void {
    this.stop();
    const transport = this.options.connect(address, {
      opened: () => transport.send(encodeHello(token)),
      received: (message) => this.transport === transport && this.receive(message, ready),
      closed: () => this.transport === transport && this.lose(),
    });
    this.transport = transport;
  }

  /** Ends the connection on purpose; nobody is told that it was lost. */
  stop(): void {
    const transport = this.transport;
    this.transport = undefined;
    this.commands = [];
    this.stream.clear();
    transport?.close();
  }

  /** Takes the command from now on; a name has one handler, the last. */
  define<K extends keyof Hears & string>(name: K, handler: (payload: Hears[K]) => void): void {
    if (this.connected && !this.commands.includes(name)) return refuse(name);
    this.handlers.set(name, handler);
  }

  send<K extends keyof Sends & string>(
    name: K,
    ...payload: undefined extends Sends[K] ? [Sends[K]?] : [Sends[K]]
  ): void {
    const index = this.commands.indexOf(name);
    if (index < 0) return refuse(name);
    this.transport?.send(encodeCommand(index, payload[0] as Value));
  }

  /** The network was away: a line that was cut doesn't know it, and counts as lost unless it answers soon. */
  doubt(): void {
    const { transport } = this;
    if (!transport) return;
    this.answered = false;
    transport.send(encodePing(this.options.now()));
    const judge = () => this.answered || this.transport !== transport || this.lose();
    setTimeout(() => setTimeout(judge, READING), ANSWERS);
  }

  /** Call it once a frame: moves what is streamed and measures the line. */
  update(): void {
    if (!this.connected) return;
    this.stream.update(this.clock.time);
    const now = this.options.now();
    if (now - this.pingedAt < PING_EVERY) return;
    this.pingedAt = now;
    this.transport?.send(encodePing(now));
  }

  private lose(): void {
    this.stop();
    this.options.onLost();
  }

  private receive(message: Uint8Array, ready: () => void): void {
    this.answered = true;
    const reader = new ByteReader(message);
    try {
      this.take(reader, ready);
    } catch (error) {
      // After a stream message that cannot be read, every later one would be wrong as well.
      console.error('The game server sent something that cannot be read.', error);
      this.lose();
    }
  }

  private take(reader: ByteReader, ready: () => void): void {
    const kind = reader.byte() as Kind;
    switch (kind) {
      case Kind.Welcome:
        this.welcome(reader);
        return attempt('start', ready);
      case Kind.Command:
        return this.handle(reader);
      case Kind.Pong:
        this.latency = this.options.now() - reader.double();
        return this.clock.hear(reader.double(), this.latency);
      case Kind.StreamAll:
        return this.clock.hear(this.stream.readAll(reader));
      case Kind.StreamChanges:
        return this.clock.hear(this.stream.readChanges(reader));
      default:
    }
  }

  private welcome(reader: ByteReader): void {
    const { time, timeScale, commands } = readWelcome(reader);
    this.clock = new StreamClock(this.options.now, timeScale);
    this.clock.hear(time);
    this.pingedAt = -Infinity;
    this.commands = commands;
    for (const name of this.handlers.keys()) if (!commands.includes(name)) refuse(name);
  }

  private handle(reader: ByteReader): void {
    const { name, payload } = readCommand(reader, this.commands);
    attempt(name, () => this.handlers.get(name)?.(payload as never));
  }
}

/** What fails in the page's own code is no fault of the connection, which goes on. */
function attempt(name: string, handle: () => void): void {
  try {
    handle();
  } catch (error) {
    console.error(`Handling "${name}" failed.`, error);
  }
}

function refuse(name: string): void {
  console.error(`The game server has no command "${name}".`);
}
