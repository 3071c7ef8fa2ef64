import { ByteReader, ByteWriter, WireError } from './bytes';
import { readValue, writeValue, type Value } from './values';

/** Raised whenever the bytes change their meaning, so that an old page is told to reload instead of misreading. */
export const WIRE_VERSION = 2;

/** The first byte of every message. */
export const enum Kind {
  /** Page to server, first of all: wire version and an identity token (may be empty). */
  Hello,
  /** Server to page, the answer: the clock and the list of commands. */
  Welcome,
  Command,
  /** Page to server: the page's time. */
  Ping,
  /** Server to page: the page's time again, and the server's. */
  Pong,
  /** Server to page: everything that is streamed, from nothing. */
  StreamAll,
  /** Server to page: what changed since the last stream message. */
  StreamChanges,
}

export interface Hello {
  version: number;
  token: string;
}

export interface Welcome {
  /** The server's time in milliseconds. */
  time: number;
  /** How fast the server's time runs against the clock on the wall. */
  timeScale: number;
  /** A command travels as its place in this list. */
  commands: string[];
}

const writer = new ByteWriter();
const begin = (kind: Kind): ByteWriter => writer.reset().byte(kind);

export const encodeHello = (token: string) => begin(Kind.Hello).count(WIRE_VERSION).text(token).take();

export function encodeWelcome({ time, timeScale, commands }: Welcome): Uint8Array<ArrayBuffer> {
  begin(Kind.Welcome).double(time).float(timeScale).count(commands.length);
  for (const name of commands) writer.text(name);
  return writer.take();
}

export function encodeCommand(index: number, payload: Value): Uint8Array<ArrayBuffer> {
  writeValue(begin(Kind.Command).count(index), payload);
  return writer.take();
}

export const encodePing = (pageTime: number) => begin(Kind.Ping).double(pageTime).take();
export const encodePong = (pageTime: number, serverTime: number) =>
  begin(Kind.Pong).double(pageTime).double(serverTime).take();

export function readHello(reader: ByteReader): Hello {
  const version = reader.count();
  return { version, token: version === WIRE_VERSION ? reader.text() : '' };
}

export function readWelcome(reader: ByteReader): Welcome {
  const time = reader.double();
  const timeScale = reader.float();
  const commands = Array.from({ length: Math.min(reader.count(), reader.left) }, () => reader.text());
  return { time, timeScale, commands };
}

export function readCommand(
  reader: ByteReader,
  commands: readonly string[],
): { name: string; payload: Value } {
  const name = commands[reader.count()];
  if (name === undefined) throw new WireError('there is no such command');
  return { name, payload: readValue(reader) };
}
