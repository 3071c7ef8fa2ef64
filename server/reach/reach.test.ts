/*
 * Runs the look against real servers on this machine: one plain platform that answers and takes
 * web sockets, and before it a new https proxy for each case, with at most one bad habit. The
 * platform must listen before a request is passed on, since proxies read its port from a shared
 * variable. Every server is gathered in one list and closed at the end.
 */
import { readFileSync } from 'node:fs';
import { createServer, request as ask, type IncomingHttpHeaders } from 'node:http';
import { createServer as createSecure } from 'node:https';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { WebSocketServer } from 'ws';
import { dispatch, listen } from '../web/server';
import { serveReached } from './answer';
import { whatIsInTheWay } from './check';

/** A certificate of 2020 with its key. */
const pair = readFileSync(new URL('testing/expired.pem', import.meta.url));
const platform = createServer(dispatch([serveReached]));
const sockets = new WebSocketServer({ server: platform });
/**
 * Each proxy adds itself here, so the clean-up reaches servers that were started inside a test.
 */
const open: { close(): unknown; closeAllConnections(): void }[] = [platform];
let port = 0;

beforeAll(async () => {
  port = await listen(platform, 0, '127.0.0.1');
  // What is wrong with the certificate has a test of its own.
  vi.stubEnv('NODE_TLS_REJECT_UNAUTHORIZED', '0');
});
afterAll(() => {
  vi.unstubAllEnvs();
  sockets.close();
  for (const server of open) {
    // Connections that are kept alive would otherwise hold up the closing.
    server.closeAllConnections();
    server.close();
  }
});

interface Manners {
  /** Changes what the platform is told. */
  tell?(headers: IncomingHttpHeaders): void;
  /** Milliseconds after which answers are cut off. */
  patience?: number;
  /**
   * Unless this is false, web sockets are passed on.
   */
  upgrades?: boolean;
}

/** A proxy with a certificate. Answers where it is reached. */
async function proxy({ tell, patience, upgrades = true }: Manners): Promise<string> {
  // Sets the header first and lets `tell` change things afterwards, so that a case can take it
  // away again. The Host header stays as it came unless `tell` replaces it.
  const pass = (headers: IncomingHttpHeaders, path?: string) => {
    headers['x-forwarded-proto'] = 'https';
    tell?.(headers);
    return ask({ port, path, headers });
  };
  const server = createSecure({ cert: pair, key: pair }, (request, response) => {
    pass(request.headers, request.url)
      .on('response', (answer) => answer.pipe(response.writeHead(answer.statusCode!)))
      .end();
    // Cut after 300 ms, an answer with a second of silence never gets to its full stop.
    if (patience) setTimeout(() => response.destroy(), patience);
  });
  server.on('upgrade', (request, socket) => {
    if (!upgrades) return void socket.end('HTTP/1.1 400 Bad Request\r\n\r\n');
    pass(request.headers, request.url)
      .on('upgrade', ({ headers }, inner) => {
        // An upgrade comes with a bare socket and no response object, so the 101 is written by
        // hand. The platform's headers must go along: the client checks Sec-WebSocket-Accept among
        // them.
        const lines = Object.entries(headers).map(([name, value]) => `${name}: ${String(value)}\r\n`);
        socket.write(`HTTP/1.1 101 Switching Protocols\r\n${lines.join('')}\r\n`);
        inner.pipe(socket).pipe(inner);
        // The look terminates its socket abruptly, and an error event that nobody listens to would
        // end the test run.
        for (const end of [inner, socket]) end.on('error', () => undefined);
      })
      .end();
  });
  open.push(server);
  await new Promise<void>((resolve) => server.listen(0, resolve));
  return `https://localhost:${(server.address() as AddressInfo).port}`;
}

/**
 * Name, manners, and a piece of each cure that is expected; an empty list stands for no fault.
 */
const cases: [string, Manners, string[]][] = [
  ['does all it should', {}, []],
  [
    'forgets X-Forwarded-Proto',
    { tell: (headers) => delete headers['x-forwarded-proto'] },
    ['X-Forwarded-Proto $scheme'],
  ],
  ['asks for itself', { tell: (headers) => (headers.host = '127.0.0.1:8000') }, ['Host $http_host']],
  ['cuts long answers off', { patience: 300 }, ['proxy_read_timeout']],
  ['knows no web sockets', { upgrades: false }, ['Upgrade and Connection']],
];

test.each(cases)('of a proxy that %s is told what it needs', async (_name, manners, cures) => {
  const faults = await whatIsInTheWay(await proxy(manners), 1);
  // Compares the whole list, so a second, unexpected fault fails the case too.
  expect(faults).toEqual(cures.map((cure) => expect.stringContaining(cure)));
});

test('a certificate that ran out and a proxy that is away are told apart', async () => {
  const address = await proxy({});
  // Certificates count again from here on. This proxy has a port of its own, so no connection from
  // an earlier case can be used again.
  vi.stubEnv('NODE_TLS_REJECT_UNAUTHORIZED', '1');
  expect(await whatIsInTheWay(address)).toEqual([expect.stringContaining('has run out')]);
  // A refused connection has no entry among the known reasons and gets the general answer.
  expect(await whatIsInTheWay('https://localhost:2')).toEqual([expect.stringContaining('Start the proxy')]);
});
