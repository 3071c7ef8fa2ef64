import { ByteReader, WireError } from './bytes';
import {
  encodeCommand,
  encodePong,
  encodeWelcome,
  Kind,
  readCommand,
  readHello,
  WIRE_VERSION,
} from './messages';
import type { Transport } from './transport';
import type { Value } from './values';

export interface PeerOptions {
  transport: Transport;
  /** Every command there is; the page is told the list and sends places in it. */
  commands: readonly string[];
  now(): number;
  /** The page has said who it is: `welcome` it, now or later, or close the line. */
  greeted(token: string): void;
  /** May come before the welcome. */
  command(name: string, payload: Value): void;
}

/**
 * The server's half of one connection. The page speaks first; nothing it sends counts before its greeting.
 * `receive` throws a {@link WireError} on nonsense: whoever owns the socket decides how much of it to bear.
 */
export class Peer {
  admitted = false;
  private greeted = false;

  constructor(private readonly options: PeerOptions) {}

  receive(message: Uint8Array): void {
    const reader = new ByteReader(message);
    const kind = reader.byte() as Kind;
    if (kind === Kind.Hello && !this.greeted) this.greet(reader);
    else if (!this.greeted) throw new WireError('a command came before the greeting');
    else if (kind === Kind.Ping) this.transport.send(encodePong(reader.double(), this.options.now()));
    else if (kind === Kind.Command) {
      const { name, payload } = readCommand(reader, this.options.commands);
      this.options.command(name, payload);
    } else throw new WireError('a page does not send such messages');
  }

  send(name: string, payload?: Value): void {
    const index = this.options.commands.indexOf(name);
    if (index < 0) throw new Error(`There is no command "${name}".`);
    this.transport.send(encodeCommand(index, payload));
  }

  /** Lets the page in. */
  welcome(): void {
    this.admitted = true;
    const { commands, now } = this.options;
    this.transport.send(encodeWelcome({ time: now(), timeScale: 1, commands: [...commands] }));
  }

  get transport(): Transport {
    return this.options.transport;
  }

  private greet(reader: ByteReader): void {
    const { version, token } = readHello(reader);
    // A page from before a release: cut off, it begins anew as the present one.
    if (version !== WIRE_VERSION) return this.transport.close();
    this.greeted = true;
    this.options.greeted(token);
  }
}
