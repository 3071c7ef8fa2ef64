/*
 * Checks fetching by address against a small local server, and the rule for which addresses count
 * as outside. The server listens on loopback, which outsideFile refuses by default, so the
 * fetching test passes its own permissive check.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, it, test } from 'vitest';
import { isOutside, outsideFile } from './outside-file';

const server = createServer((request, response) => {
  if (request.url === '/moved') response.writeHead(302, { location: '/picture' }).end();
  else if (request.url === '/round') response.writeHead(302, { location: '/round' }).end();
  else response.writeHead(200, { 'content-type': 'image/png' }).end('png');
});
let home: string;
beforeAll(async () => {
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));
  // The name localhost, unlike a bare number, takes the check through the name lookup.
  home = `http://localhost:${(server.address() as AddressInfo).port}`;
});
afterAll(() => void server.close());

test('a file is fetched, through a few redirects', async () => {
  const { bytes, contentType } = await outsideFile(`${home}/moved`, () => true);
  expect([Buffer.from(bytes).toString(), contentType]).toEqual(['png', 'image/png']);
  // Three redirects are followed; the fourth 302 is reported as the answer.
  await expect(outsideFile(`${home}/round`, () => true)).rejects.toThrow('302');
});

test('neither a name, a number nor another scheme reaches this machine', async () => {
  for (const address of [
    home,
    home.replace('localhost', '127.0.0.1'),
    home.replace('localhost', '2130706433'),
  ]) {
    await expect(outsideFile(address)).rejects.toThrow('not open to the world');
  }
  await expect(outsideFile('file:///etc/passwd')).rejects.toThrow('http');
});

it.each([
  ['93.184.216.34', true],
  ['10.1.2.3', false],
  ['169.254.169.254', false],
  ['172.31.0.1', false],
  ['2606:2800:220:1::1', true],
  ['::1', false],
  ['::ffff:127.0.0.1', false],
  ['fd00::1', false],
  ['fe80::1', false],
])('%s lies outside: %s', (address, outside) => {
  expect(isOutside(address)).toBe(outside);
});
