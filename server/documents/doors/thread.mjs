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
const CROWD = 4;
const answers = new Map();

function isOpening(url) {
  const session = /[?&]SID=([^&]+)/.exec(url)?.[1];
  if (!session) return false;
  if (answers.size > 5000) answers.clear();
  const count = (answers.get(session) ?? 0) + 1;
  answers.set(session, count);
  return count <= OPENING;
}

const acceptsPacked = ({ req }) => /\bgzip\b/.test(req.headers['accept-encoding'] ?? '');

/** Sends one body, to as many as get it alike. To a crowd it goes packed: once the work, for each a tenth of the bytes. */
function send(answers, body) {
  const long = body?.length > WORTH_PACKING;
  const packing = long ? answers.filter(({ response }) => acceptsPacked(response)) : [];
  const chosen =
    packing.length < CROWD ? packing.filter(({ response }) => isOpening(response.req.url)) : packing;
  const plain = ({ response, status, headers }) => response.writeHead(status, headers).end(body);
  for (const answer of answers) if (!chosen.includes(answer)) plain(answer);
  if (!chosen.length) return;
  // A copy: nobody may change what is being packed, and this memory is everybody's.
  const copy = typeof body === 'string' ? body : Buffer.from(body);
  gzip(copy, { level: packing.length < CROWD ? 4 : 1 }, (error, packed) => {
    if (error) return chosen.forEach(plain);
    for (const { response, status, headers } of chosen)
      response.writeHead(status, { ...headers, 'Content-Encoding': 'gzip' }).end(packed);
  });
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

function passOn({ method, url, headers }, response, text) {
  const id = ++asked;
  open.set(id, response);
  const { origin, host, authorization, 'access-control-request-headers': wished } = headers;
  tell([id, method, url, { origin, host, authorization, 'access-control-request-headers': wished }, text]);
  // Nobody waits any more.
  response.on('close', () => open.delete(id) && tell([id]));
}

parentPort.on('message', (message) => {
  if (message.listen !== undefined) return listen(message);
  /** By what they get: long bodies that go to many came as one. */
  const alike = new Map();
  for (const [id, status, headers, body] of message) {
    const response = open.get(id);
    if (!response) continue;
    open.delete(id);
    if (!status) response.destroy();
    else if (typeof body !== 'object') send([{ response, status, headers }], body);
    else if (alike.has(body)) alike.get(body).push({ response, status, headers });
    else alike.set(body, [{ response, status, headers }]);
  }
  for (const [body, answers] of alike) send(answers, body);
});

function listen({ listen: port, host }) {
  const server = createServer(take);
  server.keepAliveTimeout = workerData.keptOpen;
  server.once('error', ({ code }) => parentPort.postMessage({ port, refused: code ?? 'unknown' }));
  server.listen(port, host, () => parentPort.postMessage({ port: server.address().port }));
}
