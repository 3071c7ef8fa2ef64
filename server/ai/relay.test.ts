/*
 * Puts the relay between a caller and a service that refuses everything, both on free ports of
 * this machine. Since the service repeats the key it was sent, a relay that passed its body on
 * would give the key away. As nothing is ever answered with success, the tests tell by the status
 * who refused: 401 comes from the service, 400 and 429 from the relay.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import type { Platform } from '../contracts';
import { dispatch } from '../web/server';
import { serveAi } from './relay';

/** A service that repeats what it was asked with, as some do when they refuse it. */
const service = createServer((request, response) => {
  const said = JSON.stringify({ error: `Wrong key: ${request.headers.authorization}` });
  response.writeHead(401, { 'Content-Type': 'application/json' }).end(said);
}).listen(0, '127.0.0.1');
// The port is known only once the server listens, and the relay needs it in its settings.
await once(service, 'listening');
const address = `http://127.0.0.1:${(service.address() as AddressInfo).port}`;
/**
 * The key serves as the uid, and a negative number makes a guest: '-1' is one, while 'ana' is not
 * a number and so is none.
 */
const accounts = { ownerOfServiceKey: (key: string) => ({ uid: key, guest: Number(key) < 0 }) };
const relay = createServer(
  dispatch([serveAi({ settings: { ai: { address, key: 'secret' } }, accounts } as unknown as Platform)]),
).listen(0, '127.0.0.1');
await once(relay, 'listening');
afterAll(() => void [service, relay].forEach((server) => server.close().closeAllConnections()));

// What the service answers is for whoever runs the platform.
beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue());

async function ask(as: string, messages: unknown = [{ role: 'user', content: 'Oi' }]) {
  const answer = await fetch(
    `http://127.0.0.1:${(relay.address() as AddressInfo).port}/ai/v1/chat/completions`,
    { method: 'POST', headers: { Authorization: `Bearer ${as}` }, body: JSON.stringify({ messages }) },
  );
  return { status: answer.status, text: await answer.text() };
}

test('the service’s refusal is told in our words, and its key stays here', async () => {
  const { status, text } = await ask('ana');
  expect([status, text.includes('secret')]).toEqual([401, false]);
  // Content that is not plain text is turned down before the service is asked, or this would be
  // 401 too.
  expect((await ask('ana', [{ role: 'user', content: [{ type: 'image_url' }] }])).status).toBe(400);
});

test('guests of one address share what they may ask, however many they are', async () => {
  const statuses = await Promise.all(Array.from({ length: 130 }, (_, n) => ask(String(-1 - n))));
  // 130 guests ask once each, so none reaches a limit of their own; the address may ask 120 times,
  // which leaves 10 refused.
  expect(statuses.filter(({ status }) => status === 429)).toHaveLength(10);
});
