/**
 * A thread that speaks HTTP with browsers and passes on what they ask. In a full room that is most of the work
 * behind a document, and the thread in which everything is decided has better things to do.
 */
import { createServer } from 'node:http';
import { parentPort, workerData } from 'node:worker_threads';
import { inBatches } from './batch.mjs';
import { PackedAnswer, pack } from './packed.mjs';

/** The headers that matter where it is decided. */
const PASSED_ON = ['origin', 'host', 'authorization', 'access-control-request-headers', 'x-forwarded-for'];

/** Requests that wait for their answer or for the rest of it, by number. */
const open = new Map();
let asked = 0;

const tell = inBatches((told) => parentPort.postMessage(told));

/** Live queries tell much at first, and to a crowd much all the time. */
const isPacked = ({ method, url, headers }) =>
  method === 'GET' && url.includes('/Listen/') && /\bdeflate\b/.test(headers['accept-encoding'] ?? '');

/** Sends a piece of an answer, or its end. `packedOnce` knows pieces that others get too. */
function send({ response, packed }, [, more, body, status, headers], packedOnce) {
  if (!response.headersSent)
    response.writeHead(status, packed ? { ...headers, 'Content-Encoding': 'deflate' } : headers);
  if (!packed) return void (more ? response.write(body) : response.end(body));
  const piece = packedOnce.get(body) ?? pack(body ?? '');
  if (typeof body === 'object') packedOnce.set(body, piece);
  const bytes = packed.add(piece);
  if (more) response.write(bytes);
  else response.end(Buffer.concat([bytes, packed.end()]));
}

function take(request, response) {
  response.setHeader('X-Content-Type-Options', 'nosniff');
  // Nothing to read: most requests only fetch.
  if (request.method === 'GET') return passOn(request, response, '');
  const chunks = [];
  let size = 0;
  request.on('error', () => response.destroy());
  request.on('data', (chunk) => {
    size += chunk.length;
    if (size <= workerData.largest) chunks.push(chunk);
  });
  request.on('end', () => {
    if (size > workerData.largest) return response.writeHead(413).end();
    passOn(request, response, chunks.length === 1 ? chunks[0].toString() : Buffer.concat(chunks).toString());
  });
}

function passOn(request, response, text) {
  const { method, url, headers } = request;
  const id = ++asked;
  open.set(id, { response, packed: isPacked(request) ? new PackedAnswer() : undefined });
  const known = Object.fromEntries(PASSED_ON.map((name) => [name, headers[name]]));
  tell([id, method, url, known, text, request.socket.remoteAddress]);
  // Nobody waits any more.
  response.on('close', () => open.delete(id) && tell([id]));
}

parentPort.on('message', (message) => {
  if (message.listen !== undefined) return listen(message);
  const packedOnce = new Map();
  for (const answered of message) {
    const [id, more, body, status] = answered;
    const answer = open.get(id);
    if (!answer) continue;
    answer.isHeavy ||= (body?.length ?? 0) >= workerData.heavy;
    // Heavy ones are told of when they have been taken.
    if (!more && !answer.isHeavy) open.delete(id);
    if (status === 0) answer.response.destroy();
    else send(answer, answered, packedOnce);
  }
});

function listen({ listen: port, host }) {
  const server = createServer(take);
  server.keepAliveTimeout = workerData.keptOpen;
  // Who takes nothing of what is sent to them for so long is gone.
  server.timeout = 2 * workerData.keptOpen;
  server.once('error', ({ code }) => parentPort.postMessage({ port, refused: code ?? 'unknown' }));
  server.listen(port, host, () => parentPort.postMessage({ port: server.address().port }));
}
