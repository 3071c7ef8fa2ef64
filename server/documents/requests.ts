import type { IncomingMessage, ServerResponse } from 'node:http';
import { invalid } from './errors';

/** The largest request: a group of writes may hold several documents of a megabyte. */
const largest = 11_000_000;

export function readText(request: IncomingMessage): Promise<string> {
  return new Promise((resolve, reject) => {
    const chunks: Buffer[] = [];
    let size = 0;
    request.on('data', (chunk: Buffer) => {
      size += chunk.length;
      if (size <= largest) chunks.push(chunk);
      else reject(invalid('The request is too large.'));
    });
    request.on('end', () => resolve(Buffer.concat(chunks).toString()));
    request.on('error', reject);
  });
}

export function parse(text: string): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(text);
    if (typeof value === 'object' && value !== null && !Array.isArray(value))
      return value as Record<string, unknown>;
  } catch {
    // Told below, with the other wrong forms.
  }
  throw invalid('The request is no JSON object.');
}

/**
 * Pages ask on several ports of their own host, since a browser opens only six connections to one address;
 * to the browser each port is another site. Real other sites get no permission.
 */
export function allowOwnHost(request: IncomingMessage, response: ServerResponse): void {
  const { origin, host } = request.headers;
  if (!origin || !host || !URL.canParse(origin)) return;
  if (new URL(origin).hostname !== new URL(`http://${host}`).hostname) return;
  response.setHeader('Access-Control-Allow-Origin', origin);
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Access-Control-Expose-Headers', 'X-HTTP-Session-Id');
  response.setHeader('Vary', 'Origin');
}

/** Answers the browser's question whether it may send a request with headers of its own. */
export function answerPreflight(request: IncomingMessage, response: ServerResponse): void {
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST');
  response.setHeader('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '');
  response.setHeader('Access-Control-Max-Age', '7200');
  response.writeHead(204).end();
}
