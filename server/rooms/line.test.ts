/*
 * Tests `Line` over a real loopback connection, because its direct writes go to the system's file
 * descriptor, past the stream. Before each test a server and a page are joined, and both ends of
 * their connection are kept in shared variables.
 */
import { once } from 'node:events';
import { closeSync, mkdtempSync, openSync, rmSync, statSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Duplex } from 'node:stream';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { frameOf, Line } from './line';

/**
 * Needs the four-byte header, as 50,000 lies between 126 and 65,535; each frame is 50,004 bytes
 * long.
 */
const FRAME = 50_000;
/** More than a connection holds while nobody reads. */
const MUCH = 16 * 1024 * 1024;

let server: Server;
let page: WebSocket;
let line: Line;
let socket: WebSocket;
let stream: Duplex;
/** The connection's, as the system counts open files. */
let number: number;

beforeEach(async () => {
  server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const sockets = new WebSocketServer({ noServer: true, perMessageDeflate: false });
  const connected = new Promise<void>((resolve) =>
    server.on('upgrade', (request, taken: Duplex, head) =>
      sockets.handleUpgrade(request, taken, head, (opened) => {
        [socket, stream] = [opened, taken];
        number = (taken as unknown as { _handle: { fd: number } })._handle.fd;
        line = new Line(socket, stream, { received: () => undefined, closed: () => undefined });
        resolve();
      }),
    ),
  );
  page = new WebSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}`);
  await Promise.all([connected, once(page, 'open')]);
});
afterEach(() => {
  page.terminate();
  server.close();
});

test('a page that stopped reading for a while gets every message whole and in its order', async () => {
  const got: number[] = [];
  // A message that was cut or joined wrongly has another length and becomes NaN, which no expected
  // number equals.
  page.on('message', (data: Buffer) => got.push(data.length === FRAME ? data.readUInt32BE() : NaN));
  page.pause();
  let sent = 0;
  const send = () => {
    const message = Buffer.alloc(FRAME);
    message.writeUInt32BE(sent++);
    line.sendFrame(frameOf(message));
  };
  while (line.waiting < MUCH) {
    send();
    // The library's own messages go between them.
    if (sent % 10 === 0) socket.ping();
  }
  page.resume();
  while (line.waiting > 0) await once(page, 'message');
  // With the queue empty again this one can take the direct way, and must still arrive last.
  send();
  while (got.length < sent) await once(page, 'message');
  expect(got).toEqual(Array.from({ length: sent }, (_, at) => at));
});

test('what is sent after a connection broke reaches nobody who got its number from the system', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'line-'));
  stream.destroy();
  // The system hands out the lowest free number, so one of these files gets the one the connection
  // had.
  const numbers = Array.from({ length: 50 }, () => openSync(join(folder, 'another'), 'a'));
  try {
    expect(numbers).toContain(number);
    // Nothing was awaited since `destroy`, so the socket library still calls the connection open;
    // it is the stream's own `destroyed` that keeps the frame out of the file.
    line.sendFrame(frameOf(Buffer.alloc(FRAME)));
    expect(statSync(join(folder, 'another')).size).toBe(0);
  } finally {
    numbers.forEach(closeSync);
    rmSync(folder, { recursive: true });
  }
});
