/**
 * A thread that speaks HTTP with browsers and passes on what they ask. In a full room that is most of the work
 * behind a document, and the thread in which everything is decided has better things to do.
 */
import { createServer } from 'node:http';
import { setImmediate } from 'node:timers';
import { parentPort, workerData } from 'node:worker_threads';
import { gzip } from 'node:zlib';

/** Requests that wait for their answer, by number. */
const open = new Map();
let asked = 0;

/** Messages between threads cost more than what is in them: all of one turn travel together. */
let told = [];
function tell(message) {
  if (!told.length)
    setImmediate(() => {
      parentPort.postMessage(told);
      told = [];
    });
  told.push(message);
}

/** What a page asks for first is much; later it hears of changes, many times a second, and packing would cost more. */
const WORTH_PACKING = 8_000;
const OPENING = 6;
const answers = new Map();

function isOpening(url) {
  const session = /[?&]SID=([^&]+)/.exec(url)?.[1];
  if (!session) return false;
  if (answers.size > 5000) answers.clear();
  const count = (answers.get(session) ?? 0) + 1;
  answers.set(session, count);
  return count <= OPENING;
}

function send(response, status, headers, body) {
  const { url, headers: asked } = response.req;
  const packs =
    body?.length > WORTH_PACKING && /\bgzip\b/.test(asked['accept-encoding'] ?? '') && isOpening(url);
  if (!packs) return response.writeHead(status, headers).end(body);
  // A copy: nobody may change what is being packed, and this memory is everybody's.
  gzip(typeof body === 'string' ? body : Buffer.from(body), { level: 4 }, (error, packed) => {
    if (error) response.writeHead(status, headers).end(body);
    else response.writeHead(status, { ...headers, 'Content-Encoding': 'gzip' }).end(packed);
  });
}

function take(request, response) {
  const id = ++asked;
  response.setHeader('X-Content-Type-Options', 'nosniff');
  const chunks = [];
  let size = 0;
  request.on('error', () => response.destroy());
  request.on('data', (chunk) => {
    size += chunk.length;
    if (size <= workerData.largest) chunks.push(chunk);
  });
  request.on('end', () => {
    if (size > workerData.largest) return response.writeHead(413).end();
    open.set(id, response);
    const { method, url, headers } = request;
    const { origin, host, authorization, 'access-control-request-headers': wished } = headers;
    const text = chunks.length === 1 ? chunks[0].toString() : Buffer.concat(chunks).toString();
    tell([id, method, url, { origin, host, authorization, 'access-control-request-headers': wished }, text]);
  });
  // Nobody waits any more.
  response.on('close', () => open.delete(id) && tell([id]));
}

parentPort.on('message', (message) => {
  if (message.listen !== undefined) return listen(message);
  for (const [id, status, headers, body] of message) {
    const response = open.get(id);
    if (!response) continue;
    open.delete(id);
    if (status) send(response, status, headers, body);
    else response.destroy();
  }
});

function listen({ listen: port, host }) {
  const server = createServer(take);
  server.keepAliveTimeout = workerData.keptOpen;
  server.once('error', ({ code }) => parentPort.postMessage({ port, refused: code ?? 'unknown' }));
  server.listen(port, host, () => parentPort.postMessage({ port: server.address().port }));
}
