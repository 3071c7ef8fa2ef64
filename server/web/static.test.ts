/*
 * Runs `serveStatic` behind `dispatch` on a real local server, over a temporary folder that is
 * filled before the tests and removed after them. The tests share that one server and only read
 * from it, so their order doesn't matter.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, request, type Server } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { brotliDecompressSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { dispatch, listen } from './server';
import { serveStatic } from './static';

const folder = mkdtempSync(join(tmpdir(), 'static-'));
/**
 * 22 bytes 200 times make 4,400, above the 1,400 below which `sendPacked` leaves a file
 * uncompressed.
 */
const script = 'console.log("built");\n'.repeat(200);
let server: Server;
let port: number;

beforeAll(async () => {
  const files = {
    'secret.txt': 'secret',
    'shell/shell.html': 'the shell',
    'shell/main-ABCD1234.js': script,
    'shell/roleta.html': 'an older page',
    'pages/roleta.html': 'the wheel',
    'pages/index.html': 'what the platform is',
    'assets/sound.wav': 'wave',
  };
  for (const [path, content] of Object.entries(files)) {
    // The `..` takes the file's name off again, which leaves the folder to create.
    mkdirSync(join(folder, path, '..'), { recursive: true });
    writeFileSync(join(folder, path), content);
  }
  // Two mounts share `/` and the first hit wins, so `/roleta.html` has to come from `pages` and
  // not from `shell`. `secret.txt` lies above all three.
  const mounts = [
    { address: '/assets/', folder: join(folder, 'assets') },
    { address: '/', folder: join(folder, 'pages') },
    { address: '/', folder: join(folder, 'shell') },
  ];
  server = createServer(dispatch([serveStatic(mounts, join(folder, 'shell/shell.html'))]));
  // Port 0 lets the system pick a free one, which `listen` returns.
  port = await listen(server, 0, '127.0.0.1');
});

afterAll(() => {
  server.closeAllConnections();
  server.close();
  rmSync(folder, { recursive: true });
});

/** Without the clean-up that `fetch` does to an address. */
function ask(path: string, headers = {}) {
  return new Promise<{ status: number; headers: Record<string, unknown>; body: Buffer }>(
    (resolve, reject) => {
      request({ port, path, headers }, (answer) => {
        const chunks: Buffer[] = [];
        answer.on('data', (chunk: Buffer) => chunks.push(chunk));
        answer.on('end', () =>
          resolve({ status: answer.statusCode!, headers: answer.headers, body: Buffer.concat(chunks) }),
        );
      })
        .on('error', reject)
        .end();
    },
  );
}

// `%2f` is decoded only after the address is parsed, so those `..` reach `findFile`, which skips
// paths outside a mount. `/%zz` can't be decoded at all.
test.each([
  ['/', 200, 'the shell'],
  ['/gameevent/1592880902713?room=2', 200, 'the shell'],
  ['/no-such-screen/3', 200, 'the shell'],
  ['/login/acme.com', 200, 'the shell'],
  ['/no-such-page.html', 200, 'the shell'],
  ['/index.html', 200, 'what the platform is'],
  ['/roleta.html', 200, 'the wheel'],
  ['/assets/sound.wav', 200, 'wave'],
  ['/assets/missing', 404, '{"error":"Not Found."}'],
  ['/missing.js', 404, '{"error":"Not Found."}'],
  ['/functions/main/unknown', 404, '{"error":"Not Found."}'],
  ['/../secret.txt', 404, '{"error":"Not Found."}'],
  ['/assets/..%2f..%2fsecret.txt', 404, '{"error":"Not Found."}'],
  ['/%zz', 400, '{"error":"The address is malformed."}'],
  ['//evil.example/x.js', 404, '{"error":"Not Found."}'],
])('%s answers %i', async (path, status, body) => {
  const answer = await ask(path);
  expect([answer.status, answer.body.toString()]).toEqual([status, body]);
});

test('an id that ends like a file is a screen to whoever opens it, and no file to a page', async () => {
  const opened = await ask('/login/atelier.md', { Accept: 'text/html,*/*;q=0.8' });
  expect([opened.status, opened.body.toString()]).toEqual([200, 'the shell']);
  // Without `text/html` in Accept, the ending `.md` counts as a file's, and no such file exists.
  expect((await ask('/login/atelier.md', { Accept: '*/*' })).status).toBe(404);
});

test('a built script comes compressed, is kept for good and is not sent twice', async () => {
  // Brotli is chosen although gzip comes first in the list.
  const first = await ask('/main-ABCD1234.js', { 'Accept-Encoding': 'gzip, br' });
  expect(first.headers['cache-control']).toContain('immutable');
  expect(brotliDecompressSync(first.body).toString()).toBe(script);
  // The tag ends in `-br`, so the second request must accept the same encoding for it to match.
  const again = await ask('/main-ABCD1234.js', {
    'Accept-Encoding': 'gzip, br',
    'If-None-Match': first.headers.etag,
  });
  expect([again.status, again.body.length]).toEqual([304, 0]);
});
