import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';

const TOKEN = { tokenType: 'Old', value: 'a1b2', expiresIn: 60 };

/** A request as it arrived. */
export interface Heard {
  method: string;
  url: string;
  authorization?: string;
  type?: string;
  body: string;
}

/** Plays the older interface for tests, on a port of its own: one account, and an echo for whoever has its token. */
export async function openStandIn(username: string, password: string) {
  const server = createServer((request, response) => {
    void read(request).then((heard) => {
      const { pathname, searchParams } = new URL(heard.url, 'http://here');
      const answer = (status: number, body: unknown) =>
        response.writeHead(status).end(typeof body === 'string' ? body : JSON.stringify(body));
      if (pathname === '/old/oauth/token')
        return searchParams.get('username') === `email_${username}${password}`
          ? answer(200, TOKEN)
          : answer(401, 'nobody');
      if (pathname === '/old/users') return answer(200, { id: 7, ...JSON.parse(heard.body) });
      const status = /^\/old\/status\/(\d+)$/.exec(pathname)?.[1];
      if (status) return answer(Number(status), '');
      return answer(200, pathname === '/old/broken' ? '<p>Hello' : heard);
    });
  });
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));
  const { port } = server.address() as AddressInfo;
  return { apiHost: `http://127.0.0.1:${port}/old`, close: () => server.close() };
}

async function read(request: IncomingMessage): Promise<Heard> {
  const pieces: Buffer[] = [];
  for await (const piece of request) pieces.push(piece as Buffer);
  const { method = '', url = '', headers } = request;
  return {
    method,
    url,
    authorization: headers.authorization,
    type: headers['content-type'],
    body: Buffer.concat(pieces).toString(),
  };
}
