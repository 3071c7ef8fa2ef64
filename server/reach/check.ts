/*
 * Asks for a slow answer by the address that people use, and turns what goes wrong on the way into
 * sentences for whoever runs the machine. A failed fetch or an answer without success ends the
 * look with a single fault. Otherwise the answer's text and a web socket are tried side by side,
 * and their faults are gathered. An empty list means that nothing was found.
 */
import { once } from 'node:events';
import { WebSocket } from 'ws';
import { LONGEST_SILENCE, REACHED, type Reached } from './answer';

const AGAIN = 12 * 3600_000;
const PATIENCE = 15_000;

/** Looks from time to time whether people still reach the platform, and says what is in their way. */
export function watchReach(address: string): void {
  const look = () =>
    void whatIsInTheWay(address).then((faults) => {
      for (const fault of faults) console.warn(`\n  ${address}: ${fault}\n`);
    });
  // The proxy may be about to start too.
  setTimeout(look, 5000).unref();
  // Looks after five seconds and then every twelve hours. Neither timer keeps the process alive,
  // thanks to `unref`.
  setInterval(look, AGAIN).unref();
}

/** Asks the platform by the address that people use. Each fault is a sentence that names its cure. */
export async function whatIsInTheWay(address: string, silence = LONGEST_SILENCE): Promise<string[]> {
  let answer: Response;
  try {
    answer = await fetch(`${address}${REACHED}?silence=${silence}`);
  } catch (error) {
    // Node's fetch rejects with a general error; the code that tells the cases apart sits in its
    // `cause`.
    return [whyNot((error as Error).cause as NodeJS.ErrnoException, address)];
  }
  if (!answer.ok || !answer.body)
    return [
      `The proxy answers ${answer.status} by itself. Let it pass everything on to the platform’s port.`,
    ];
  // Together they take as long as the slower one: with 24 s of silence and a handshake of at most
  // 15 s, about 24 s instead of 39.
  const [faults, socket] = await Promise.all([whatCameThrough(answer, address), opensSockets(address)]);
  return socket
    ? faults
    : [
        ...faults,
        'The proxy lets no web sockets through. Let it pass on the headers Upgrade and Connection.',
      ];
}

async function whatCameThrough(answer: Response, address: string): Promise<string[]> {
  const faults: string[] = [];
  // `host` keeps an unusual port such as 8443 and drops 443 under https, just as the Host header
  // does.
  const { host, protocol } = new URL(address);
  const begun = performance.now();
  const seconds = () => Math.round((performance.now() - begun) / 1000);
  let text = '';
  try {
    for await (const piece of answer.body as AsyncIterable<Uint8Array>) text += Buffer.from(piece).toString();
  } catch {
    // What arrived tells enough.
  }
  // The full stop is written last, after the silence, so a text without it was cut short.
  if (!text.endsWith('.'))
    faults.push(
      `The proxy cuts answers off after ${seconds()} s, so pages ask again all the time. Let it wait for at least 60 s (nginx: proxy_read_timeout).`,
    );
  // With no text at all this parses an empty line, gets undefined, and both header checks are
  // skipped.
  const reached = parse(text.split('\n')[0]!);
  if (reached && reached.host !== host)
    faults.push(
      `The proxy asks for ${reached.host}, so nobody can sign in. Let it pass on the header Host as it came (nginx: proxy_set_header Host $http_host).`,
    );
  if (reached && protocol === 'https:' && reached.proto !== 'https')
    faults.push(
      'The proxy doesn’t say that people come by https. Let it set the header X-Forwarded-Proto (nginx: proxy_set_header X-Forwarded-Proto $scheme).',
    );
  return faults;
}

async function opensSockets(address: string): Promise<boolean> {
  // Replacing the first “http” turns https into wss and http into ws. A handshake that takes too
  // long raises an error, which makes `once` reject.
  const socket = new WebSocket(`${address.replace('http', 'ws')}/.ws?v=5`, { handshakeTimeout: PATIENCE });
  try {
    await once(socket, 'open');
    return true;
  } catch {
    return false;
  } finally {
    socket.terminate();
  }
}

const reasons: Record<string, string> = {
  CERT_HAS_EXPIRED:
    'The certificate has run out, and browsers let nobody in. Renew it; Caddy does so by itself as long as ports 80 and 443 are open to the world: “journalctl -u caddy” says what holds it up.',
  ERR_TLS_CERT_ALTNAME_INVALID: 'The certificate is for another name. Get one for this one.',
  ENOTFOUND: 'The name leads nowhere yet. Enter this machine’s address where the name is administered.',
};

/**
 * Tries the family of unknown authorities first, such as DEPTH_ZERO_SELF_SIGNED_CERT, then the
 * exact codes, then the general answer.
 */
function whyNot({ code = '', message }: NodeJS.ErrnoException, address: string): string {
  if (/SELF_SIGNED|UNABLE_TO|ISSUER/.test(code))
    return 'The certificate’s authority is not one that everybody knows. Get one from a public authority, or give yours to all who come (and to this server with NODE_EXTRA_CA_CERTS).';
  return (
    reasons[code] ??
    `Nothing answers there (${code || message}). Start the proxy, and open port ${new URL(address).port || 443}. Where only this machine can’t see itself from outside, all is well.`
  );
}

function parse(line: string): Reached | undefined {
  try {
    return JSON.parse(line) as Reached;
  } catch {
    return undefined;
  }
}
